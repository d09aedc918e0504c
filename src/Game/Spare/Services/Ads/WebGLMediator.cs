// An ad mediator that does nothing: it never becomes initialized, so the game never asks it for ads.
namespace Orvel.Services.Ads;

/// <summary>
/// Answers each query with a constant and leaves each command empty, so calls in any order change
/// nothing. A load is never followed by a loaded answer, so callers must not wait for one.
/// </summary>
public sealed class WebGLMediator : AbstractMediator
{
    public override bool IsInited => false;
    /// <summary>
    /// True even before Init, since no consent is collected here; code that waits only for consent
    /// can go on.
    /// </summary>
    public override bool IsConsentReady => true;

    public override void Init(string?[] adUnitIds, bool hasUserConsent) { }
    public override void OpenDebugPanel() { }
    public override bool IsBannerLoaded(string? adUnitId) => false;
    public override void LoadBanner(string? adUnitId) { }
    public override void ShowBanner(string? adUnitId, string placement) { }
    public override void HideBanner(string? adUnitId, string placement) { }
    public override bool IsRewardedLoaded(string? adUnitId) => false;
    public override void LoadRewarded(string? adUnitId) { }
    public override void ShowRewarded(string? adUnitId, string placement) { }
    public override bool IsInterstitialLoaded(string? adUnitId) => false;
    public override void LoadInterstitial(string? adUnitId) { }
    public override void ShowInterstitial(string? adUnitId, string placement) { }
}
