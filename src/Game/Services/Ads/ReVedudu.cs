// The one object through which the game loads and shows ads at named places, and hears what became of them.
namespace Orvel.Services.Ads;

public sealed class ReVedudu
{
    private static readonly double[] s_retryDelays = [10, 20, 30, 60];

    private AbstractMediator? _impl;
    private bool _hasUserConsent;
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

    /// <summary>Ads can be loaded from now on.</summary>
    public event Action? OnInit;

    public AdSettingsResponseView? ADSettings { get; private set; }

    public bool IsSupported => true;
    public bool IsInit => _impl is { IsInited: true };

    /// <summary>The start goes on, however often it fails.</summary>
    public bool Initializing { get; private set; }

    /// <summary>An interstitial or a rewarded video is on screen.</summary>
    public bool IsAnyFullScreenAdOn { get; set; }

    public bool IsAutoLoadEnable => ADSettings is { IsAutoLoadEnable: true };

    public bool IsConsentReady
    {
        get => PrefsUtils.GetValue("isConsentReady", false) || _impl is { IsConsentReady: true };
        set => PrefsUtils.SetValue("isConsentReady", value);
    }

    /// <summary>Settings are taken once in a run.</summary>
    public void Init(AdSettingsResponseView adSettings, bool hasUserConsent)
    {
        if (ADSettings != null)
        {
            Log.Warning("Adsettings is already set. Do not call multiple times");
            return;
        }
        _hasUserConsent = hasUserConsent;
        ADSettings = adSettings ?? throw new ArgumentNullException(nameof(adSettings), "Ad settings can not be NULL");
        Initializing = true;
        _impl = ReVeduduFactory.Create(adSettings.AdNetwork);
        Relay(_impl);
        _impl.Init(adSettings.GetAdUnitIds(), hasUserConsent);
    }

    #region Loading and showing

    public void LoadBanner(string place) => Load(place, AD_UNIT_TYPES.BANNER, status => Tell(OnBannerLoadCompleteEvent, new BannerLoadCompleteArgs(status)));

    public void LoadInterstitial(string place) => Load(place, AD_UNIT_TYPES.INTERSTITIAL, status => Tell(OnInterstitialLoadCompleteEvent, new InterstitialLoadCompleteArgs(status)));

    public void LoadRewardedVideo(string place) => Load(place, AD_UNIT_TYPES.REWARDED_VIDEO, status => Tell(OnRewardedVideoLoadCompleteEvent, new RewardedVideoLoadCompleteArgs(status)));

    public void ShowBanner(string place) => Show(place, AD_UNIT_TYPES.BANNER, status => Tell(OnBannerHideEvent, new BannerHideArgs(status, place)));

    public void ShowInterstitial(string place) => Show(place, AD_UNIT_TYPES.INTERSTITIAL, status => Tell(OnInterstitialShowCompleteEvent, new InterstitialShowCompleteArgs(status, place)));

    public void ShowRewardedVideo(string place) => Show(place, AD_UNIT_TYPES.REWARDED_VIDEO, status => Tell(OnRewardedVideoShowCompleteEvent, new RewardedVideoShowCompleteArgs(status, place)));

    public void HideBanner(string place) => Hide(place, AD_UNIT_TYPES.BANNER);

    /// <summary>Whether an ad may be loaded at a place or, with the frequencies checked, shown there.</summary>
    public StatusCode CanShowAd(string placeName, bool checkFrequency, out AdPlace? adPlace)
    {
        adPlace = null;
        if (!IsInit)
            return StatusCode.NotInitiatedYet;
        adPlace = ADSettings!.GetAdPlace(placeName);
        if (adPlace == null)
            return StatusCode.PlaceNotExist;
        if (adPlace.DisplayCount >= adPlace.MaxDisplay)
            return StatusCode.MaxDisplayCountReached;
        BaseOfAdSettings kind = ADSettings.GetAdSettingsByUnitType(adPlace.AdUnitType);
        if (!kind.Status)
            return StatusCode.AdUnitDisabled;
        if (!checkFrequency)
            return StatusCode.Success;
        return !adPlace.DoesCooldownReady ? StatusCode.AdPlaceCooldownNotReady
            : !kind.DoesFrequencyReady ? StatusCode.AdUnitFrequencyNotReady
            : !adPlace.DoesFrequencyReady ? StatusCode.AdPlaceFrequencyNotReady
            : StatusCode.Success;
    }

    /// <param name="onFailed">Told at once when nothing is loaded: because of an error, or because there is an ad already.</param>
    public void Load(string place, AD_UNIT_TYPES type, Action<StatusCode> onFailed)
    {
        StatusCode status = CanShowAd(place, checkFrequency: false, out AdPlace? adPlace);
        if (status == StatusCode.Success && adPlace!.AdUnitType != type)
            status = StatusCode.AdUnitTypeMismatch;
        if (status != StatusCode.Success || _impl!.IsLoaded(adPlace!.AdUnitId, type))
            onFailed(status);
        else if (_impl.GetAdState(type) != AdStates.Loading)
            _impl.LoadAd(adPlace.AdUnitId, type);
    }

    /// <param name="onFailed">Told why nothing is shown.</param>
    public void Show(string place, AD_UNIT_TYPES type, Action<StatusCode> onFailed)
    {
        StatusCode status = CanShowAd(place, checkFrequency: true, out AdPlace? adPlace);
        if (status == StatusCode.Success)
        {
            status = adPlace!.AdUnitType != type ? StatusCode.AdUnitTypeMismatch
                : type != AD_UNIT_TYPES.BANNER && IsAnyFullScreenAdOn ? StatusCode.FullScreenAdAlreadyOnScreen
                : _impl!.GetAdState(type) == AdStates.OnScreen ? StatusCode.AdAlreadyScreen
                : !_impl.IsLoaded(adPlace.AdUnitId, type) ? StatusCode.AdNotLoadedYetForShowing
                : StatusCode.Success;
        }
        if (status == StatusCode.Success)
            _impl!.ShowAd(adPlace!.AdUnitId, type, place);
        else
            onFailed(status);
    }

    /// <summary>Only a banner can be hidden.</summary>
    public void Hide(string place, AD_UNIT_TYPES type)
    {
        if (type == AD_UNIT_TYPES.BANNER && ADSettings?.GetAdPlace(place) is { } found)
            _impl?.HideBanner(found.AdUnitId, place);
    }

    public bool IsLoaded(string place) => ADSettings?.GetAdPlace(place) is { } found && _impl?.IsLoaded(found.AdUnitId, found.AdUnitType) == true;

    public bool IsLoadInProgress(string place) => ADSettings?.GetAdPlace(place) is { } found && _impl?.GetAdState(found.AdUnitType) == AdStates.Loading;

    /// <summary>Milliseconds until the place offers a rewarded video again; known before the ads have started.</summary>
    public long GetRemainingCooldown(string place) =>
        ADSettings == null ? AdPlace.GetStoredCooldown(place) : ADSettings.GetAdPlace(place)?.RemainingTimeForCooldown ?? 0;

    #endregion

    #region What the mediator reports

    private void Relay(AbstractMediator mediator)
    {
        mediator.OnInit += HandleInitResult;
        mediator.OnInterstitialLoadComplete += args => Tell(OnInterstitialLoadCompleteEvent, args);
        mediator.OnRewardedLoadComplete += args => Tell(OnRewardedVideoLoadCompleteEvent, args);
        mediator.OnBannerLoadComplete += args => Tell(OnBannerLoadCompleteEvent, args);
        mediator.OnBannerHide += args => Tell(OnBannerHideEvent, args);
        mediator.OnBannerDisplayEvent += args => Tell(OnBannerDisplayEvent, args);
        mediator.OnBannerClicked += adUnitId => Tell(OnBannerClickedEvent, adUnitId);
        mediator.OnAdPaid += args => Tell(OnAdPaidEvent, args);
        mediator.OnInterstitialDisplayEvent += args =>
        {
            IsAnyFullScreenAdOn = true;
            Tell(OnInterstitialDisplayEvent, args);
        };
        mediator.OnRewardedDisplayEvent += args =>
        {
            IsAnyFullScreenAdOn = true;
            Tell(OnRewardedVideoDisplayEvent, args);
        };
        mediator.OnInterstitialShowComplete += args =>
        {
            CloseFullScreenAd(args);
            Tell(OnInterstitialShowCompleteEvent, args);
        };
        mediator.OnRewardedShowComplete += args =>
        {
            CloseFullScreenAd(args);
            Tell(OnRewardedVideoShowCompleteEvent, args);
        };
    }

    // Only the end of an ad that was shown gets here: a refused request leaves the one on screen alone.
    private void CloseFullScreenAd(AdShowCompleteArgs args)
    {
        IsAnyFullScreenAdOn = false;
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
        _impl!.OnInit -= HandleInitResult;
        _retryIndex = -1;
        Initializing = false;
        IsConsentReady = true;
        OnInit.FireEventInTryCatch();
    }

    private async Task RetryAsync()
    {
        _retryIndex++;
        await Frame.DelayReal(s_retryDelays[Math.Min(_retryIndex, s_retryDelays.Length - 1)]);
        _impl!.Init(ADSettings!.GetAdUnitIds(), _hasUserConsent);
    }

    // Who fails doesn't keep the others from hearing that a video was watched.
    private void Tell<T>(EventHandler<T>? handlers, T args) => handlers.FireEventInTryCatch(this, args);

    #endregion
}
