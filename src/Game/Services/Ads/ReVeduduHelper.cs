// Decides when to load and show ads; the class `ReVedudu` then does it.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Services.Analytics;
using Orvel.Ui;

namespace Orvel.Services.Ads;

/// <summary>Defines which devices count as low on memory, because those get their own ad settings.</summary>
public sealed class AdsLowDeviceModel
{
    [JsonProperty("max_ram_mb")] public int MaxRamMB { get; set; }

    public bool IsDeviceLowEnd => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20 <= MaxRamMB;
}

public sealed class ReVeduduHelper : IDisposable
{
    private const string MediationTestKey = "mediation_test", LogTag = "ADS";
    private const string Banner = nameof(AdPlaces.main_lobby_banner), Interstitial = nameof(AdPlaces.main_lobby_interstitial);

    /// <summary>Seconds that a request for a rewarded video waits for the ad network to start.</summary>
    private const double MaxWaitForStart = 4;

    private readonly Timer _adTimer;
    private string? _lastRequestedPlace;
    private long _interstitialFrequency;
    private bool _isEnabled, _isGameFinished, _isAutoAdEnabled, _isBannerOnScreen, _isAttributionChanged;

    public ReVeduduHelper()
    {
        _adTimer = new Timer(0, 0, onTimeOver: _ => TryToShowInterstitial(Interstitial));
        Observer.Instance.Get<AdjustAttributionChangedEvent>().Subscribe(OnAttributionChanged);
    }

    private static ReVedudu Ads => ReVedudu.Instance;

    private static bool HasRemoveAds => GameManager.Instance.Account.HasRemoveAds;

    /// <summary>The ad settings saved on this computer; setting invalid ones throws.</summary>
    private static string AdSettings
    {
        get => PrefsUtils.GetValue(PrefsKeys.ADSettingsKey, "");
        set
        {
            if (!IsValidAdSettings(value, out _))
            {
                Log.Error("Invalid adSettings : " + value);
                throw new InvalidOperationException("Invalid adSettings");
            }
            PrefsUtils.SetValue(PrefsKeys.ADSettingsKey, value);
        }
    }

    /// <summary>Call this only after the account has loaded, or a paying player could see ads.</summary>
    public void Enable()
    {
        _isEnabled = true;
        _isAutoAdEnabled = RemoteConfigManager.GetConfig(RemoteConfigKeys.IsAutoAdEnabled, false);
        Ads.OnInit += OnStarted;
        Ads.OnInterstitialLoadCompleteEvent += OnInterstitialLoadComplete;
        Ads.OnInterstitialShowCompleteEvent += OnInterstitialShowComplete;
        Ads.OnRewardedVideoShowCompleteEvent += OnRewardedVideoShowComplete;
        Ads.OnRewardedVideoLoadCompleteEvent += OnRewardedVideoLoadComplete;
        Ads.OnBannerLoadCompleteEvent += OnBannerLoadComplete;
        Ads.OnBannerDisplayEvent += OnBannerDisplayed;
        RemoteConfigManager.OnConfigChanged += OnConfigChanged;
        Observer.Instance.Get<GameStateChangedEvent>().Subscribe(OnGameStateChanged);
        Observer.Instance.Get<InventoryUpdateEvent>().Subscribe(OnInventoryUpdate);
        Observer.Instance.Get<RewardedVideoRequestedEvent>().Subscribe(OnVideoRequested);
    }

    /// <summary>Fetches the ad settings and saves them for the next start.</summary>
    public async Task LoadAdSettingsAsync()
    {
        if (_isAttributionChanged)
        {
            _isAttributionChanged = false;
            await RemoteConfigManager.ForceFetchAsync();
        }
        AdsLowDeviceModel? lowDevice = await RemoteConfigManager.GetConfigAsync<AdsLowDeviceModel?>(RemoteConfigKeys.AdsLowDeviceModel);
        string key = lowDevice is { IsDeviceLowEnd: true } ? RemoteConfigKeys.AdsConfigLowDevices : RemoteConfigKeys.AdsConfig;
        AdSettings = await RemoteConfigManager.GetConfigAsync(key, defaultVal: "", check: static json => CheckAdSettings(json));
        if (!Ads.IsInit)
            Init();
    }

    /// <summary>Starts the ad network with the saved settings, unless it's already starting.</summary>
    public void Init()
    {
        if (Ads.Initializing)
            return;
        bool isValid = IsValidAdSettings(AdSettings, out AdSettingsResponseView? settings);
        AnalyticFactory.Instance.ReVeduduInitialize(isValid ? "valid" : "invalid_settings");
        if (!isValid)
            return;
        AnalyticFactory.Instance.SetMediationPlatform(GetMediationTestPlatform(AdSettings));
        _interstitialFrequency = settings!.Interstitial.Frequency;
        Ads.Init(settings, true);
    }

    /// <summary>Shows an ad between two rounds; returns false if none is ready or allowed.</summary>
    public bool TryToShowInterstitial(string place)
    {
        if (HasRemoveAds || !_isGameFinished && !_isAutoAdEnabled)
            return false;
        _lastRequestedPlace = place;
        if (!Ads.IsInit)
        {
            Init();
            return false;
        }
        if (!Ads.IsLoaded(place))
        {
            LoadInterstitial(place);
            return false;
        }
        if (MenuManager.Service.CurrentMenu != MenuType.Main || Ads.CanShowAd(place, checkFrequency: true, out _) != StatusCode.Success)
            return false;
        AnalyticFactory.Instance.ShowInterstitial(place);
        _adTimer.Stop();
        Ads.ShowInterstitial(place);
        return true;
    }

    public bool TryToShowBanner()
    {
        if (_isBannerOnScreen)
            return false;
        if (HasRemoveAds)
        {
            AnalyticFactory.Instance.BannerLoadComplete(Banner, "removed_ads");
            return false;
        }
        if (!Ads.IsLoaded(Banner))
        {
            Ads.LoadBanner(Banner);
            return false;
        }
        Ads.ShowBanner(Banner);
        return _isBannerOnScreen;
    }

    public void LoadInterstitial(string place)
    {
        if (Ads.IsInit && Ads.IsConsentReady)
            Ads.LoadInterstitial(place);
    }

    public void StartInterstitialAdTimer()
    {
        _adTimer.Stop();
        if (_isAutoAdEnabled && !HasRemoveAds)
            _adTimer.Start(_interstitialFrequency);
    }

    public static bool IsValidAdSettings(string? json, out AdSettingsResponseView? settings)
    {
        settings = null;
        if (string.IsNullOrEmpty(json))
            return false;
        try
        {
            settings = CheckAdSettings(json);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning("The ad settings can't be read: " + error.Message);
            return false;
        }
    }

    /// <summary>Parses the ad settings, and throws if the ads can't start with them.</summary>
    public static AdSettingsResponseView CheckAdSettings(string json)
    {
        var settings = new AdSettingsResponseView(json);
        if (settings.AdNetwork is not (AD_NETWORKS.APPLOVIN_MAX or AD_NETWORKS.ADMOB))
            throw new InvalidDataException($"this build doesn't support the ad network {settings.AdNetwork}");
        return settings;
    }

    /// <summary>Returns the ad platform under "mediation_test" in the ad settings, for analytics, or null if there's none.</summary>
    public static string? GetMediationTestPlatform(string json) =>
        ObjectUtils.FromJson<Dictionary<string, object?>>(json).TryToGetOrDefault<string?>(MediationTestKey) is { Length: > 0 } platform ? platform : null;

    public void Dispose()
    {
        _adTimer.Dispose();
        Observer.Instance.Get<AdjustAttributionChangedEvent>().Unsubscribe(OnAttributionChanged);
        if (!_isEnabled)
            return;
        Ads.OnInit -= OnStarted;
        Ads.OnInterstitialLoadCompleteEvent -= OnInterstitialLoadComplete;
        Ads.OnInterstitialShowCompleteEvent -= OnInterstitialShowComplete;
        Ads.OnRewardedVideoShowCompleteEvent -= OnRewardedVideoShowComplete;
        Ads.OnRewardedVideoLoadCompleteEvent -= OnRewardedVideoLoadComplete;
        Ads.OnBannerLoadCompleteEvent -= OnBannerLoadComplete;
        Ads.OnBannerDisplayEvent -= OnBannerDisplayed;
        RemoteConfigManager.OnConfigChanged -= OnConfigChanged;
        Observer.Instance.Get<GameStateChangedEvent>().Unsubscribe(OnGameStateChanged);
        Observer.Instance.Get<InventoryUpdateEvent>().Unsubscribe(OnInventoryUpdate);
        Observer.Instance.Get<RewardedVideoRequestedEvent>().Unsubscribe(OnVideoRequested);
    }

    private void OnStarted()
    {
        AnalyticFactory.Instance.ReVeduduInitialize("success");
        TryToShowBanner();
        if (HasRemoveAds)
            return;
        LoadInterstitial(Interstitial);
        StartInterstitialAdTimer();
    }

    private void OnVideoRequested(RewardedVideoRequestedEvent request)
    {
        if (Ads.IsInit)
            return;
        // On the first run, no ad settings are saved yet, and the ad network can't start without them.
        if (AdSettings.Length == 0)
            LoadAdSettingsAsync().Forget("the settings of the ads");
        RefuseUnlessStartedAsync(request.AdPlace).Forget("the wait for the ads");
    }

    // Refuses the video if the ad network starts slowly: it would interrupt the next round.
    private static async Task RefuseUnlessStartedAsync(string place)
    {
        await Frame.DelayReal(MaxWaitForStart);
        // This load fails at once, which unlocks the button and tells the player.
        if (!Ads.IsInit)
            Ads.LoadRewardedVideo(place);
    }

    private void OnBannerLoadComplete(object? sender, BannerLoadCompleteArgs args)
    {
        if (args.IsSuccess)
            TryToShowBanner();
        else
            AnalyticFactory.Instance.BannerLoadComplete(Banner, StringUtils.ToLowerEnglish(args.Status));
    }

    // The banner counts as shown only from here on. If it never appears, the next TryToShowBanner requests it again.
    private void OnBannerDisplayed(object? sender, BannerDisplayArgs args) => _isBannerOnScreen = true;

    private void OnInterstitialLoadComplete(object? sender, InterstitialLoadCompleteArgs args)
    {
        if (!args.IsSuccess)
        {
            AnalyticFactory.Instance.InterstitialShowComplete(StringUtils.ToLowerEnglish(args.Status));
            return;
        }
        Logger.LogInfo($"Ad load completed: {args}", LogTag);
        if (_lastRequestedPlace != null)
            TryToShowInterstitial(_lastRequestedPlace);
    }

    private void OnInterstitialShowComplete(object? sender, InterstitialShowCompleteArgs args)
    {
        AnalyticFactory.Instance.InterstitialShowComplete(StringUtils.ToLowerEnglish(args.Status));
        StartInterstitialAdTimer();
        if (args.Status != StatusCode.Success || _isAutoAdEnabled)
            return;
        // Preload the next ad, so that it can appear without delay. Without a requested place, it isn't shown right after loading.
        _lastRequestedPlace = null;
        LoadInterstitial(args.Place);
    }

    private void OnRewardedVideoLoadComplete(object? sender, RewardedVideoLoadCompleteArgs args)
    {
        if (args.IsSuccess)
            Logger.LogInfo($"Ad load completed: {args}", LogTag);
    }

    private void OnRewardedVideoShowComplete(object? sender, RewardedVideoShowCompleteArgs args)
    {
        AnalyticFactory.Instance.RewardedVideoShowComplete(args.Place, StringUtils.ToLowerEnglish(args.Status));
        new RewardedVideoCompleteEvent(args).Raise();
    }

    private void OnConfigChanged(object? sender, EventArgs args)
    {
        if (RemoteConfigManager.GetConfig(RemoteConfigKeys.IsAutoAdEnabled, false) == _isAutoAdEnabled)
            return;
        _isAutoAdEnabled = !_isAutoAdEnabled;
        if (Ads.IsInit)
            StartInterstitialAdTimer();
    }

    private void OnGameStateChanged(GameStateChangedEvent state)
    {
        if (!_isAutoAdEnabled)
            _isGameFinished = !state.IsRunning;
    }

    private void OnInventoryUpdate(InventoryUpdateEvent update)
    {
        if (!_isBannerOnScreen || !HasRemoveAds)
            return;
        _isBannerOnScreen = false;
        Ads.HideBanner(Banner);
    }

    private void OnAttributionChanged(AdjustAttributionChangedEvent change)
    {
        Observer.Instance.Get<AdjustAttributionChangedEvent>().Unsubscribe(OnAttributionChanged);
        _isAttributionChanged = true;
    }
}
