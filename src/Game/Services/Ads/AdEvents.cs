// Event arguments with the results of loading and showing ads.
namespace Orvel.Services.Ads;

/// <summary>
/// Base of the three load results; each ad kind has its own derived type, so a handler can tell
/// them apart by type. Only the status is required. AdmobMediator passes nothing else for
/// interstitials and rewarded videos, so handlers must expect null in the other properties even
/// after a success.
/// </summary>
public class AdLoadCompleteArgs(
    StatusCode status, string? adUnitId = null, string? adFormat = null, string? networkName = null, string? creativeIdentifier = null) : EventArgs
{
    public StatusCode Status => status;
    public string? AdUnitId => adUnitId;
    public string? AdFormat => adFormat;
    public string? NetworkName => networkName;
    public string? CreativeIdentifier => creativeIdentifier;
    public bool IsSuccess => status == StatusCode.Success;

    /// <summary>
    /// Leaves out CreativeIdentifier, and a null prints as nothing: a bare success gives
    /// "Status:Success AdUnitId: AdFormat: NetworkName:".
    /// </summary>
    public override string ToString() => $"Status:{Status} AdUnitId:{AdUnitId} AdFormat:{AdFormat} NetworkName:{NetworkName}";
}

public sealed class BannerLoadCompleteArgs(
    StatusCode status, string? adUnitId = null, string? adFormat = null, string? networkName = null, string? creativeIdentifier = null)
    : AdLoadCompleteArgs(status, adUnitId, adFormat, networkName, creativeIdentifier);

public sealed class InterstitialLoadCompleteArgs(
    StatusCode status, string? adUnitId = null, string? adFormat = null, string? networkName = null, string? creativeIdentifier = null)
    : AdLoadCompleteArgs(status, adUnitId, adFormat, networkName, creativeIdentifier);

public sealed class RewardedVideoLoadCompleteArgs(
    StatusCode status, string? adUnitId = null, string? adFormat = null, string? networkName = null, string? creativeIdentifier = null)
    : AdLoadCompleteArgs(status, adUnitId, adFormat, networkName, creativeIdentifier);

/// <summary>
/// Hiding ends a banner's showing, so it shares the base of the full-screen results. Both mediators
/// pass Success here.
/// </summary>
public sealed class BannerHideArgs(StatusCode status, string place) : AdShowCompleteArgs(status, place);

public sealed class InterstitialShowCompleteArgs(StatusCode status, string place) : AdShowCompleteArgs(status, place);

/// <summary>
/// Has no status, because it tells only that an ad went on screen; how the showing ended follows in
/// separate arguments.
/// </summary>
public class AdDisplayArgs(string place) : EventArgs
{
    public string Place => place;
}

public sealed class BannerDisplayArgs(string place) : AdDisplayArgs(place);

public sealed class InterstitialDisplayArgs(string place) : AdDisplayArgs(place);

public sealed class RewardedVideoDisplayArgs(string place) : AdDisplayArgs(place);

/// <summary>The revenue from showing one ad.</summary>
public sealed class AdPaidArgs(AD_UNIT_TYPES type) : EventArgs
{
    public string? AdPlatform { get; init; }
    public string? AdSource { get; init; }
    public string? AdUnitName { get; init; }
    public string? Placement { get; init; }
    /// <summary>
    /// Worked out once from the constructor argument, so an initializer can't change it. NATIVE and
    /// undefined numbers fall through to "unknown".
    /// </summary>
    public string AdFormat { get; } = type switch
    {
        AD_UNIT_TYPES.BANNER => "BANNER",
        AD_UNIT_TYPES.INTERSTITIAL => "INTER",
        AD_UNIT_TYPES.REWARDED_VIDEO => "REWARDED",
        _ => "unknown",
    };

    public double Value { get; init; }

    public string? Currency { get; init; }
    public string? Precision { get; init; }
}
