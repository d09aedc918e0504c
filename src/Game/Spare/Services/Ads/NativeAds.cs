// The contents of a loaded native ad, and the settings for native ads.
namespace Orvel.Services.Ads;

public sealed class NativeAdLoadCompleteArgs(StatusCode status) : AdLoadCompleteArgs(status)
{
    public string? CoverImageURL { get; init; }
    public string? IconImageURL { get; init; }
    public string? Title { get; init; }
    public string? SocialContext { get; init; }
    public string? CallToAction { get; init; }
    public Picture? IconImage { get; init; }
    public Picture? CoverImage { get; init; }
}

public sealed class NativeAdSettingsViewModel : BaseOfAdSettings;
