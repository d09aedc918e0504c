// Shows ads of a network that keeps one ready without being asked each time.
using Orvel.Platform;

namespace Orvel.Services.Ads;

public sealed class AdMobConsentService
{
    public bool CanRequestAds => AdNetwork.Current.CanRequestAds;

    /// <summary>Asks the player for consent if necessary, and returns an error message or null.</summary>
    public async Task<string?> GatherConsent()
    {
        // The form is shown only if the update succeeded and ads still can't be requested. A null
        // result therefore means that the update worked, not that the player agreed; CanRequestAds
        // tells that.
        string? error = await AdNetwork.Current.UpdateConsentAsync();
        if (error == null && !CanRequestAds)
            AdNetwork.Current.ShowConsentForm();
        return error;
    }
}

/// <summary>
/// Turns the network's notices into the events of AbstractMediator. A load sets the state to
/// Loading and OnLoadEnded answers it; a full-screen show is kept in _shown until EndShow reports
/// its one result.
/// </summary>
public sealed class AdmobMediator : AbstractMediator
{
    private readonly AdNetwork _network = AdNetwork.Current;
    private readonly AdMobConsentService _consentService = new();
    /// <summary>
    /// Ads already handed to Preload. They compare by value, so a new SampleAd with the same kind
    /// and unit is found here and not registered twice.
    /// </summary>
    private readonly HashSet<SampleAd> _preloaded = [];
    private bool _hasBannerView, _isBannerLoaded, _isLastRewardGranted;
    /// <summary>
    /// Remembered from ShowBanner, because the Paid handler puts it into the notices for banners.
    /// </summary>
    private string _bannerPlace = "";

    // The full-screen ad whose result hasn't been reported yet.
    private SampleAd? _shown;

    public AdmobMediator()
    {
        // Keeps a screen that is already set.
        _network.Screen ??= new SampleAdScreen();
        _network.Started += FireInit;
        _network.Loaded += ad => OnLoadEnded(ad, StatusCode.Success);
        // Drops the network's own error number, so each failed load reads AdLoadFailed.
        _network.LoadFailed += (ad, _) => OnLoadEnded(ad, StatusCode.AdLoadFailed);
        _network.Displayed += OnOpened;
        _network.DisplayFailed += (ad, _) => EndShow(ad, StatusCode.AdDisplayFailed);
        _network.Rewarded += _ => _isLastRewardGranted = true;
        // An interstitial counts as shown once it closes. A rewarded video needs the Rewarded
        // notice before Hidden; without it the result is UserSkipped.
        _network.Hidden += ad => EndShow(ad, ad.Kind == AdKind.Interstitial || _isLastRewardGranted ? StatusCode.Success : StatusCode.UserSkipped);
        _network.Clicked += ad => FireBannerClicked(ad.UnitId ?? "");
        _network.Paid += ad => FireAdPaid("AdMob", ad.Kind == AdKind.Banner ? ad with { Placement = _bannerPlace } : ad);
    }

    public override bool IsConsentReady => _consentService.CanRequestAds;

    /// <summary>
    /// Uses neither argument: consent comes from the consent service, and unit ids reach the
    /// network with each load. It returns before the start is finished, which the Started notice
    /// reports through FireInit.
    /// </summary>
    public override void Init(string?[] adUnitIds, bool hasUserConsent) => InitAsync().Forget("the start of the ads");

    public override void OpenDebugPanel() => _network.ShowDebugger();

    public override bool IsBannerLoaded(string? adUnitId) => _isBannerLoaded;

    public override void LoadBanner(string? adUnitId)
    {
        // While a banner view exists, further calls change nothing; HideBanner makes a new one
        // possible.
        if (_hasBannerView)
            return;
        StateByAdUnitType[AD_UNIT_TYPES.BANNER] = AdStates.Loading;
        _hasBannerView = true;
        _isBannerLoaded = false;
        _network.CreateBanner(adUnitId);
    }

    public override void ShowBanner(string? adUnitId, string placement)
    {
        _bannerPlace = placement;
        _network.ShowBanner();
        FireBannerOnDisplay(new BannerDisplayArgs(placement));
    }

    public override void HideBanner(string? adUnitId, string placement)
    {
        _network.DestroyBanner();
        // Both flags must be cleared, or the next LoadBanner would return early with no banner
        // left to show.
        _hasBannerView = _isBannerLoaded = false;
        FireBannerOnHide(new BannerHideArgs(StatusCode.Success, placement));
    }

    public override bool IsInterstitialLoaded(string? adUnitId) => _network.IsReady(AdKind.Interstitial, adUnitId);

    public override void LoadInterstitial(string? adUnitId) => Load(new SampleAd(AdKind.Interstitial, adUnitId));

    public override void ShowInterstitial(string? adUnitId, string placement) => Show(new SampleAd(AdKind.Interstitial, adUnitId, placement));

    public override bool IsRewardedLoaded(string? adUnitId) => _network.IsReady(AdKind.Rewarded, adUnitId);

    public override void LoadRewarded(string? adUnitId) => Load(new SampleAd(AdKind.Rewarded, adUnitId));

    public override void ShowRewarded(string? adUnitId, string placement) => Show(new SampleAd(AdKind.Rewarded, adUnitId, placement));

    // Starts the ad network, even without consent: the network decides which ads it may serve.
    private async Task InitAsync()
    {
        // An error is only logged, and the start goes on. Null and an empty message both count as
        // no error.
        if (!IsConsentReady && await _consentService.GatherConsent() is { Length: > 0 } error)
            Log.Error(error);
        _network.Start([]);
    }

    private void Load(SampleAd ad)
    {
        // Must come first, since OnLoadEnded ignores full-screen ads whose state isn't Loading.
        // The cast relies on AdKind and AD_UNIT_TYPES sharing their numbers.
        StateByAdUnitType[(AD_UNIT_TYPES)ad.Kind] = AdStates.Loading;
        if (_preloaded.Add(ad))
            _network.Preload(ad);
        // A repeated request makes no new Preload call, so an ad that is already ready is reported
        // from here. Otherwise the network's Loaded or LoadFailed notice answers the request.
        if (_network.IsReady(ad.Kind, ad.UnitId))
            Frame.Post(() => OnLoadEnded(ad, StatusCode.Success));
    }

    private void Show(SampleAd ad)
    {
        // Set before the readiness check, because EndShow drops an ad that doesn't equal _shown,
        // including one that wasn't ready. The reward flag is cleared so that an earlier video
        // can't pay for this one.
        _shown = ad;
        _isLastRewardGranted = false;
        if (_network.IsReady(ad.Kind, ad.UnitId))
            _network.Show(ad.Kind, ad.UnitId, ad.Placement);
        else
            EndShow(ad, StatusCode.AdNotLoadedYetForShowing);
    }

    private void OnLoadEnded(SampleAd ad, StatusCode status)
    {
        if (ad.Kind == AdKind.Banner)
        {
            // A failed refresh leaves an earlier success in place; only HideBanner or a new
            // LoadBanner clears it.
            _isBannerLoaded |= status == StatusCode.Success;
            FireBannerOnLoadComplete(new BannerLoadCompleteArgs(status, ad.UnitId, "banner", "-", "-"));
            return;
        }
        // Report only the loads that the game requested: the network also reloads ads on its own.
        if (GetAdState((AD_UNIT_TYPES)ad.Kind) != AdStates.Loading)
            return;
        if (ad.Kind == AdKind.Interstitial)
            FireInterstitialLoadComplete(new InterstitialLoadCompleteArgs(status));
        else
            FireOnLoadRewardedComplete(new RewardedVideoLoadCompleteArgs(status));
    }

    private void OnOpened(SampleAd ad)
    {
        if (ad.Kind == AdKind.Interstitial)
            FireInterstitialDisplay(new InterstitialDisplayArgs(ad.Placement));
        else
            FireOnRewardedDisplay(new RewardedVideoDisplayArgs(ad.Placement));
    }

    private void EndShow(SampleAd ad, StatusCode status)
    {
        // Ignores notices for another ad and a second notice for the same showing.
        if (_shown != ad)
            return;
        // Cleared before the event is fired, so a handler that starts the next ad at once doesn't
        // lose its new _shown.
        _shown = null;
        if (ad.Kind == AdKind.Interstitial)
            FireInterstitialShowComplete(new InterstitialShowCompleteArgs(status, ad.Placement));
        else
            FireOnShowRewardedComplete(new RewardedVideoShowCompleteArgs(status, ad.Placement));
    }
}
