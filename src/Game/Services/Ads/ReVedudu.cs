// The game's entry point for ads: loads and shows them, and raises events with the results.
namespace Orvel.Services.Ads;

/// <summary>
/// Puts one interface in front of a mediator that is created for the ad network named in the
/// settings. Init stores the settings, subscribes to the mediator and starts it; failed starts are
/// repeated with growing pauses until one succeeds. Loads and shows first pass CanShowAd, which
/// applies the limits in ADSettings, and only then reach the mediator. Refusals and mediator
/// results leave through the same public events, so a listener needs no second path for errors.
/// Init has to come first: until the network has started, loads and shows are answered with
/// NotInitiatedYet.
/// </summary>
public sealed class ReVedudu
{
    /// <summary>
    /// Pauses in seconds before each new start attempt; the last one repeats for all further
    /// attempts.
    /// </summary>
    private static readonly double[] s_retryDelays = [10, 20, 30, 60];

    /// <summary>
    /// Null until Init. Code that writes `_impl!` relies on an earlier IsInit check, on a Success
    /// from CanShowAd, or on running only after Init.
    /// </summary>
    private AbstractMediator? _impl;
    private bool _hasUserConsent;
    /// <summary>
    /// Starts at -1 because RetryAsync increments it before use, so the first retry reads index 0.
    /// </summary>
    private int _retryIndex = -1;

    public static ReVedudu Instance => Runtime.Get<ReVedudu>();

    public event EventHandler<RewardedVideoShowCompleteArgs>? OnRewardedVideoShowCompleteEvent;
    public event EventHandler<RewardedVideoLoadCompleteArgs>? OnRewardedVideoLoadCompleteEvent;
    public event EventHandler<RewardedVideoDisplayArgs>? OnRewardedVideoDisplayEvent;
    public event EventHandler<InterstitialLoadCompleteArgs>? OnInterstitialLoadCompleteEvent;
    public event EventHandler<InterstitialShowCompleteArgs>? OnInterstitialShowCompleteEvent;
    public event EventHandler<InterstitialDisplayArgs>? OnInterstitialDisplayEvent;
    public event EventHandler<BannerLoadCompleteArgs>? OnBannerLoadCompleteEvent;
    public event EventHandler<BannerHideArgs>? OnBannerHideEvent;
    public event EventHandler<AdPaidArgs>? OnAdPaidEvent;
    public event EventHandler<string>? OnBannerClickedEvent;
    public event EventHandler<BannerDisplayArgs>? OnBannerDisplayEvent;

    /// <summary>Raised when the network has started, so that ads can be loaded.</summary>
    public event Action? OnInit;

    public AdSettingsResponseView? ADSettings { get; private set; }

    public bool IsSupported => true;
    public bool IsInit => _impl is { IsInited: true };

    /// <summary>True while the ad network is starting, including all retries.</summary>
    public bool Initializing { get; private set; }

    /// <summary>True while an interstitial or a rewarded video is on screen.</summary>
    public bool IsAnyFullScreenAdOn { get; set; }

    public bool IsAutoLoadEnable => ADSettings is { IsAutoLoadEnable: true };

    public bool IsConsentReady
    {
        // The saved flag alone is enough, so after one successful start this is true in later runs
        // even before a mediator exists.
        get => PrefsUtils.GetValue("isConsentReady", false) || _impl is { IsConsentReady: true };
        set => PrefsUtils.SetValue("isConsentReady", value);
    }

    /// <summary>Starts the ad network, only once per run.</summary>
    public void Init(AdSettingsResponseView adSettings, bool hasUserConsent)
    {
        // A second pass would create another mediator and subscribe to it as well, so the first
        // settings stay in force.
        if (ADSettings != null)
        {
            Log.Warning("Adsettings is already set. Do not call multiple times");
            return;
        }
        _hasUserConsent = hasUserConsent;
        // The throw happens before the assignment, so after a null argument ADSettings is still
        // null and a later Init can go through.
        ADSettings = adSettings ?? throw new ArgumentNullException(nameof(adSettings), "Ad settings can not be NULL");
        // Set before the mediator starts: if the result arrived during its Init call, setting this
        // afterwards would undo the false from HandleInitResult.
        Initializing = true;
        _impl = ReVeduduFactory.Create(adSettings.AdNetwork);
        // Subscribe before starting, or a result reported during the Init call would be lost.
        Relay(_impl);
        _impl.Init(adSettings.GetAdUnitIds(), hasUserConsent);
    }

    #region Loading and showing

    public void LoadBanner(string place) =>
        Load(place, AD_UNIT_TYPES.BANNER, status => Raise(OnBannerLoadCompleteEvent, new BannerLoadCompleteArgs(status)));

    public void LoadInterstitial(string place) =>
        Load(place, AD_UNIT_TYPES.INTERSTITIAL, status => Raise(OnInterstitialLoadCompleteEvent, new InterstitialLoadCompleteArgs(status)));

    public void LoadRewardedVideo(string place) =>
        Load(place, AD_UNIT_TYPES.REWARDED_VIDEO, status => Raise(OnRewardedVideoLoadCompleteEvent, new RewardedVideoLoadCompleteArgs(status)));

    /// <summary>
    /// A banner that can't be shown is reported through the hide event, with the reason as its
    /// status.
    /// </summary>
    public void ShowBanner(string place) =>
        Show(place, AD_UNIT_TYPES.BANNER, status => Raise(OnBannerHideEvent, new BannerHideArgs(status, place)));

    public void ShowInterstitial(string place) =>
        Show(place, AD_UNIT_TYPES.INTERSTITIAL, status => Raise(OnInterstitialShowCompleteEvent, new InterstitialShowCompleteArgs(status, place)));

    public void ShowRewardedVideo(string place) =>
        Show(place, AD_UNIT_TYPES.REWARDED_VIDEO, status => Raise(OnRewardedVideoShowCompleteEvent, new RewardedVideoShowCompleteArgs(status, place)));

    public void HideBanner(string place) => Hide(place, AD_UNIT_TYPES.BANNER);

    /// <summary>Returns Success, or why the place can't show an ad. Without <paramref name="checkFrequency"/>, ignores the minimum time between ads.</summary>
    public StatusCode CanShowAd(string placeName, bool checkFrequency, out AdPlace? adPlace)
    {
        // Stays null for NotInitiatedYet and PlaceNotExist; every later result, refusals included,
        // comes with the place.
        adPlace = null;
        if (!IsInit)
            return StatusCode.NotInitiatedYet;
        adPlace = ADSettings!.GetAdPlace(placeName);
        if (adPlace == null)
            return StatusCode.PlaceNotExist;
        // With a MaxDisplay of 3, counts 0 to 2 pass and 3 is refused; with 0, the place never
        // shows an ad.
        if (adPlace.DisplayCount >= adPlace.MaxDisplay)
            return StatusCode.MaxDisplayCountReached;
        BaseOfAdSettings kind = ADSettings.GetAdSettingsByUnitType(adPlace.AdUnitType);
        if (!kind.Status)
            return StatusCode.AdUnitDisabled;
        // Loading stops here, so an ad can be fetched while the waiting times below are still
        // running.
        if (!checkFrequency)
            return StatusCode.Success;
        if (!adPlace.DoesCooldownReady)
            return StatusCode.AdPlaceCooldownNotReady;
        if (!kind.DoesFrequencyReady)
            return StatusCode.AdUnitFrequencyNotReady;
        return adPlace.DoesFrequencyReady ? StatusCode.Success : StatusCode.AdPlaceFrequencyNotReady;
    }

    /// <param name="onSkipped">Called instead of loading: with Success if an ad is already loaded, otherwise with the reason.</param>
    public void Load(string place, AD_UNIT_TYPES type, Action<StatusCode> onSkipped)
    {
        StatusCode status = CanShowAd(place, checkFrequency: false, out AdPlace? adPlace);
        if (status == StatusCode.Success && adPlace!.AdUnitType != type)
            status = StatusCode.AdUnitTypeMismatch;
        // Success guarantees that both `_impl` and adPlace are set. If an ad of this type is
        // already loading, neither branch acts and onSkipped isn't called; the caller hears only
        // the result of the running load.
        if (status != StatusCode.Success || _impl!.IsLoaded(adPlace!.AdUnitId, type))
            onSkipped(status);
        else if (_impl.GetAdState(type) != AdStates.Loading)
            _impl.LoadAd(adPlace.AdUnitId, type);
    }

    /// <param name="onFailed">Called with the reason if nothing is shown.</param>
    public void Show(string place, AD_UNIT_TYPES type, Action<StatusCode> onFailed)
    {
        StatusCode status = CanShowAd(place, checkFrequency: true, out AdPlace? adPlace);
        if (status == StatusCode.Success)
            status = CheckReadiness(adPlace!, type);
        // Success here only hands the ad to the mediator; how the show went arrives later through
        // the events wired in Relay.
        if (status == StatusCode.Success)
            _impl!.ShowAd(adPlace!.AdUnitId, type, place);
        else
            onFailed(status);
    }

    /// <summary>Hides a banner, the only ad type that can be hidden.</summary>
    public void Hide(string place, AD_UNIT_TYPES type)
    {
        // An unknown place, or a call before Init, does nothing and reports nothing.
        if (type == AD_UNIT_TYPES.BANNER && ADSettings?.GetAdPlace(place) is { } found)
            _impl?.HideBanner(found.AdUnitId, place);
    }

    public bool IsLoaded(string place) => ADSettings?.GetAdPlace(place) is { } found && _impl?.IsLoaded(found.AdUnitId, found.AdUnitType) == true;

    /// <summary>
    /// The state is kept per ad type, so this is also true while another place of the same type is
    /// loading.
    /// </summary>
    public bool IsLoadInProgress(string place) => ADSettings?.GetAdPlace(place) is { } found && _impl?.GetAdState(found.AdUnitType) == AdStates.Loading;

    /// <summary>Milliseconds until the place offers a rewarded video again.</summary>
    public long GetRemainingCooldown(string place) =>
        ADSettings == null ? AdPlace.GetStoredCooldown(place) : ADSettings.GetAdPlace(place)?.RemainingTimeForCooldown ?? 0;

    /// <summary>
    /// Call only after CanShowAd returned Success, because it uses `_impl` unchecked. The first
    /// failed test decides the reported reason.
    /// </summary>
    private StatusCode CheckReadiness(AdPlace adPlace, AD_UNIT_TYPES type)
    {
        if (adPlace.AdUnitType != type)
            return StatusCode.AdUnitTypeMismatch;
        // Banners are exempt, so one may be shown while a full-screen ad is open.
        if (type != AD_UNIT_TYPES.BANNER && IsAnyFullScreenAdOn)
            return StatusCode.FullScreenAdAlreadyOnScreen;
        if (_impl!.GetAdState(type) == AdStates.OnScreen)
            return StatusCode.AdAlreadyScreen;
        return _impl.IsLoaded(adPlace.AdUnitId, type) ? StatusCode.Success : StatusCode.AdNotLoadedYetForShowing;
    }

    #endregion

    #region Mediator events

    /// <summary>
    /// Each lambda reads the public event when it fires, so listeners that subscribe after Init are
    /// reached too.
    /// </summary>
    private void Relay(AbstractMediator mediator)
    {
        // A named method, unlike the lambdas below, so that HandleInitResult can unsubscribe it.
        mediator.OnInit += HandleInitResult;
        mediator.OnInterstitialLoadComplete += args => Raise(OnInterstitialLoadCompleteEvent, args);
        mediator.OnRewardedLoadComplete += args => Raise(OnRewardedVideoLoadCompleteEvent, args);
        mediator.OnBannerLoadComplete += args => Raise(OnBannerLoadCompleteEvent, args);
        mediator.OnBannerHide += args => Raise(OnBannerHideEvent, args);
        mediator.OnBannerDisplayEvent += args => Raise(OnBannerDisplayEvent, args);
        mediator.OnBannerClicked += adUnitId => Raise(OnBannerClickedEvent, adUnitId);
        mediator.OnAdPaid += args => Raise(OnAdPaidEvent, args);
        mediator.OnInterstitialDisplayEvent += args =>
        {
            // Set before raising, so a handler that tries to show another full-screen ad is
            // refused.
            IsAnyFullScreenAdOn = true;
            Raise(OnInterstitialDisplayEvent, args);
        };
        mediator.OnRewardedDisplayEvent += args =>
        {
            IsAnyFullScreenAdOn = true;
            Raise(OnRewardedVideoDisplayEvent, args);
        };
        mediator.OnInterstitialShowComplete += args =>
        {
            // Runs before the listeners, which may request the next ad at once and must find the
            // flag cleared and this show recorded.
            OnFullScreenAdClosed(args);
            Raise(OnInterstitialShowCompleteEvent, args);
        };
        mediator.OnRewardedShowComplete += args =>
        {
            OnFullScreenAdClosed(args);
            Raise(OnRewardedVideoShowCompleteEvent, args);
        };
    }

    // Not for ads that failed to open: this would mark another, still open ad as closed.
    private void OnFullScreenAdClosed(AdShowCompleteArgs args)
    {
        IsAnyFullScreenAdOn = false;
        // Any other status frees the screen but isn't recorded as a show.
        if (args.Status == StatusCode.Success)
            ADSettings!.Showed(args.Place);
    }

    private void HandleInitResult(bool success)
    {
        if (!success)
        {
            RetryAsync().Forget("the start of the ads");
            return;
        }
        // Only the first success counts; a repeated report would otherwise raise OnInit again.
        _impl!.OnInit -= HandleInitResult;
        _retryIndex = -1;
        Initializing = false;
        IsConsentReady = true;
        // Comes last because listeners start loading at once, and ReVeduduHelper.LoadInterstitial
        // checks IsConsentReady first.
        OnInit.FireEventInTryCatch();
    }

    private async Task RetryAsync()
    {
        _retryIndex++;
        // Failures in a row wait 10, 20, 30, 60 and again 60 seconds: on the fifth the index is 4,
        // which Math.Min holds at 3.
        await Frame.DelayReal(s_retryDelays[Math.Min(_retryIndex, s_retryDelays.Length - 1)]);
        // Restarts the same mediator, whose handlers are still attached. The public Init would
        // refuse, as ADSettings is already set.
        _impl!.Init(ADSettings!.GetAdUnitIds(), _hasUserConsent);
    }

    // Calls every handler, even if one throws, so that a watched video is always rewarded.
    private void Raise<T>(EventHandler<T>? handlers, T args) => handlers.FireEventInTryCatch(this, args);

    #endregion
}
