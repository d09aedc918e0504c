// Shows ads of a network that loads one only when this class asks for it.
using Orvel.Platform;

namespace Orvel.Services.Ads;

/// <summary>
/// Passes the network's notices on as events of AbstractMediator. Interstitial results go straight
/// through, while a rewarded video collects its result over several notices and reports it once,
/// when it closes or fails.
/// </summary>
public sealed class MaxMediator : AbstractMediator
{
    private readonly AdNetwork _network = AdNetwork.Current;

    private bool _isConsentReady, _isBannerLoaded, _isBannerCreated;

    // Set after an ad failed to show, because its replacement must then be loaded explicitly.
    private bool _isNeedForceLoadInterstitial, _isNeedForceLoadRewarded;

    /// <summary>
    /// Starts each showing as UnknownError, becomes UserSkipped on display and Success on the
    /// reward. A video closed early thus ends as UserSkipped, and one that fails ends with the
    /// network's error.
    /// </summary>
    private StatusCode _lastRewardedShowResult;
    /// <summary>
    /// True while no video awaits a result, so a stray notice before the first showing reports
    /// nothing.
    /// </summary>
    private bool _lastRewardedShowCompleted = true;

    public MaxMediator()
    {
        _network.Screen ??= new SampleAdScreen();
        _network.Started += OnStarted;
        _network.Loaded += ad => OnLoadEnded(ad, StatusCode.Success);
        // The error is cast without translation, so the network's numbers must be those of
        // StatusCode.
        _network.LoadFailed += (ad, error) => OnLoadEnded(ad, (StatusCode)error);
        _network.Displayed += OnDisplayed;
        _network.DisplayFailed += OnDisplayFailed;
        _network.Rewarded += OnRewarded;
        _network.Hidden += OnHidden;
        _network.Clicked += ad => FireBannerClicked(ad.UnitId ?? "");
        _network.Paid += ad => FireAdPaid("ApplovinMax", ad);
    }

    public override bool IsInited => _network.IsStarted;
    public override bool IsConsentReady => _isConsentReady;

    public override void Init(string?[] adUnitIds, bool hasUserConsent)
    {
        // Set before Start, so that the network already knows the player's choice when it starts.
        _network.HasUserConsent = hasUserConsent;
        _network.Start(adUnitIds);
    }

    public override void OpenDebugPanel() => _network.ShowDebugger();

    #region Banner

    public override bool IsBannerLoaded(string? adUnitId) => _isBannerLoaded;

    // Creates the banner once; the network then loads and refreshes it on its own.
    public override void LoadBanner(string? adUnitId)
    {
        if (_isBannerCreated)
            return;
        // Reached only when no banner exists, so a repeated call can't put a loaded banner back to
        // Loading.
        StateByAdUnitType[AD_UNIT_TYPES.BANNER] = AdStates.Loading;
        _isBannerLoaded = false;
        _isBannerCreated = true;
        _network.CreateBanner(adUnitId);
    }

    public override void ShowBanner(string? adUnitId, string placement)
    {
        _network.ShowBanner();
        FireBannerOnDisplay(new BannerDisplayArgs(placement));
    }

    public override void HideBanner(string? adUnitId, string placement)
    {
        _network.DestroyBanner();
        // Clearing _isBannerCreated lets the next LoadBanner create a banner again after this one
        // was destroyed.
        _isBannerLoaded = _isBannerCreated = false;
        FireBannerOnHide(new BannerHideArgs(StatusCode.Success, placement));
    }

    #endregion

    #region Interstitial

    /// <summary>
    /// After a failed showing this stays false, whatever the network says, until LoadInterstitial
    /// is called. A caller that checks first is thereby led to request a new ad.
    /// </summary>
    public override bool IsInterstitialLoaded(string? adUnitId) => !_isNeedForceLoadInterstitial && _network.IsReady(AdKind.Interstitial, adUnitId);

    public override void LoadInterstitial(string? adUnitId)
    {
        // Cleared when the load is requested, not when it ends; from here on the network's IsReady
        // alone decides.
        _isNeedForceLoadInterstitial = false;
        StateByAdUnitType[AD_UNIT_TYPES.INTERSTITIAL] = AdStates.Loading;
        _network.Load(AdKind.Interstitial, adUnitId);
    }

    /// <summary>
    /// Doesn't check readiness; the result comes later through OnHidden or OnDisplayFailed.
    /// </summary>
    public override void ShowInterstitial(string? adUnitId, string placement) => _network.Show(AdKind.Interstitial, adUnitId, placement);

    #endregion

    #region Rewarded video

    public override bool IsRewardedLoaded(string? adUnitId) => !_isNeedForceLoadRewarded && _network.IsReady(AdKind.Rewarded, adUnitId);

    public override void LoadRewarded(string? adUnitId)
    {
        _isNeedForceLoadRewarded = false;
        StateByAdUnitType[AD_UNIT_TYPES.REWARDED_VIDEO] = AdStates.Loading;
        _network.Load(AdKind.Rewarded, adUnitId);
    }

    public override void ShowRewarded(string? adUnitId, string placement)
    {
        // Both fields are set before Show, so that notices arriving during the call already belong
        // to this video. OnDisplayed relies on UnknownError to know that no result has come yet.
        _lastRewardedShowCompleted = false;
        _lastRewardedShowResult = StatusCode.UnknownError;
        _network.Show(AdKind.Rewarded, adUnitId, placement);
    }

    private void OnRewarded(SampleAd ad)
    {
        // A reward that comes after the result was reported changes nothing.
        if (!_lastRewardedShowCompleted)
            _lastRewardedShowResult = StatusCode.Success;
    }

    // Reports only one result for each rewarded video, though the network may send several notices.
    private void CompleteLastOperation(string placement)
    {
        if (_lastRewardedShowCompleted)
            return;
        // Set before the event, so that a handler may start another video without having its fresh
        // state overwritten here.
        _lastRewardedShowCompleted = true;
        FireOnShowRewardedComplete(new RewardedVideoShowCompleteArgs(_lastRewardedShowResult, placement));
    }

    #endregion

    #region Network callbacks

    private void OnStarted(bool success)
    {
        // Set even if the start failed; the success value goes only to FireInit.
        _isConsentReady = true;
        FireInit(success);
    }

    /// <summary>
    /// Reports the end of each load without checking the state, unlike AdmobMediator, so handlers
    /// also hear of banner refreshes they didn't request.
    /// </summary>
    private void OnLoadEnded(SampleAd ad, StatusCode status)
    {
        switch (ad.Kind)
        {
            case AdKind.Banner:
                // Once a banner has loaded, a failed refresh doesn't mark it as missing.
                _isBannerLoaded |= status == StatusCode.Success;
                FireBannerOnLoadComplete(new BannerLoadCompleteArgs(status, ad.UnitId, ad.Format, ad.NetworkName, ad.CreativeId));
                break;
            case AdKind.Interstitial:
                FireInterstitialLoadComplete(new InterstitialLoadCompleteArgs(status, ad.UnitId, ad.Format, ad.NetworkName, ad.CreativeId));
                break;
            case AdKind.Rewarded:
                FireOnLoadRewardedComplete(new RewardedVideoLoadCompleteArgs(status, ad.UnitId, ad.Format, ad.NetworkName, ad.CreativeId));
                break;
        }
    }

    /// <summary>
    /// Replaces only UnknownError, so a Success or an error that arrived before this notice is
    /// kept.
    /// </summary>
    private void OnDisplayed(SampleAd ad)
    {
        if (ad.Kind == AdKind.Interstitial)
        {
            FireInterstitialDisplay(new InterstitialDisplayArgs(ad.Placement));
            return;
        }
        // Assume that the player closes the video early, until they earn the reward.
        if (_lastRewardedShowResult == StatusCode.UnknownError)
            _lastRewardedShowResult = StatusCode.UserSkipped;
        FireOnRewardedDisplay(new RewardedVideoDisplayArgs(ad.Placement));
    }

    private void OnDisplayFailed(SampleAd ad, int error)
    {
        if (ad.Kind == AdKind.Interstitial)
        {
            // Set before the event, so that a handler asking IsInterstitialLoaded at once already
            // gets false.
            _isNeedForceLoadInterstitial = true;
            FireInterstitialShowComplete(new InterstitialShowCompleteArgs((StatusCode)error, ad.Placement));
            return;
        }
        _isNeedForceLoadRewarded = true;
        // Overrides what was collected so far. The result is reported right away, and a Hidden
        // notice that follows for the same video is ignored.
        _lastRewardedShowResult = (StatusCode)error;
        CompleteLastOperation(ad.Placement);
    }

    private void OnHidden(SampleAd ad)
    {
        // An interstitial has no reward to miss, so closing it is a success however early it
        // happens.
        if (ad.Kind == AdKind.Interstitial)
            FireInterstitialShowComplete(new InterstitialShowCompleteArgs(StatusCode.Success, ad.Placement));
        else
            CompleteLastOperation(ad.Placement);
    }

    #endregion
}
