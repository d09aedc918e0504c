// The common interface to the ad networks, which load and show the ads.
using Orvel.Platform;

namespace Orvel.Services.Ads;

/// <summary>
/// Subclasses implement loading and showing for each ad type, and report results through the
/// protected Fire methods. These record the new state and raise the events, so callers can work
/// with any network through the same methods and events.
/// </summary>
public abstract class AbstractMediator
{
    /// <summary>
    /// Stays false until FireInit reports success, and a later failure sets it back to false.
    /// </summary>
    private bool _isInited;

    /// <summary>
    /// C# lets only the declaring class raise its events, so subclasses have to go through the Fire
    /// methods.
    /// </summary>
    public event Action<bool>? OnInit;
    public event Action<AdPaidArgs>? OnAdPaid;
    public event Action<string>? OnBannerClicked;
    public event Action<BannerLoadCompleteArgs>? OnBannerLoadComplete;
    public event Action<BannerHideArgs>? OnBannerHide;
    public event Action<BannerDisplayArgs>? OnBannerDisplayEvent;
    public event Action<RewardedVideoLoadCompleteArgs>? OnRewardedLoadComplete;
    public event Action<RewardedVideoShowCompleteArgs>? OnRewardedShowComplete;
    public event Action<RewardedVideoDisplayArgs>? OnRewardedDisplayEvent;
    public event Action<InterstitialLoadCompleteArgs>? OnInterstitialLoadComplete;
    public event Action<InterstitialShowCompleteArgs>? OnInterstitialShowComplete;
    public event Action<InterstitialDisplayArgs>? OnInterstitialDisplayEvent;

    public virtual bool IsInited => _isInited;

    public abstract bool IsConsentReady { get; }

    /// <summary>Subclasses set Loading; the Fire methods set all other states.</summary>
    protected Dictionary<AD_UNIT_TYPES, AdStates> StateByAdUnitType { get; } =
        Enum.GetValues<AD_UNIT_TYPES>().ToDictionary(static type => type, static _ => AdStates.None);

    /// <summary>
    /// Returns no result: a subclass reports the outcome with FireInit, which raises OnInit.
    /// Entries of the array can be null, like the ids passed to the methods below.
    /// </summary>
    public abstract void Init(string?[] adUnitIds, bool hasUserConsent);

    public abstract void OpenDebugPanel();

    #region One method for each ad type

    public abstract bool IsBannerLoaded(string? adUnitId);

    public abstract void LoadBanner(string? adUnitId);

    public abstract void ShowBanner(string? adUnitId, string placement);

    public abstract void HideBanner(string? adUnitId, string placement);

    public abstract bool IsRewardedLoaded(string? adUnitId);

    public abstract void LoadRewarded(string? adUnitId);

    public abstract void ShowRewarded(string? adUnitId, string placement);

    public abstract bool IsInterstitialLoaded(string? adUnitId);

    public abstract void LoadInterstitial(string? adUnitId);

    public abstract void ShowInterstitial(string? adUnitId, string placement);

    #endregion

    #region By ad type

    /// <summary>
    /// A loaded ad reads as None, because the end of loading resets the state; use IsLoaded to
    /// learn whether an ad is ready. An unknown type gives the default state instead of throwing.
    /// </summary>
    public AdStates GetAdState(AD_UNIT_TYPES type) => StateByAdUnitType.GetValueOrDefault(type);

    public bool IsLoaded(string? adUnitId, AD_UNIT_TYPES type) => type switch
    {
        AD_UNIT_TYPES.BANNER => IsBannerLoaded(adUnitId),
        AD_UNIT_TYPES.INTERSTITIAL => IsInterstitialLoaded(adUnitId),
        AD_UNIT_TYPES.REWARDED_VIDEO => IsRewardedLoaded(adUnitId),
        _ => false,
    };

    /// <summary>
    /// Other ad types are ignored without an error. This method doesn't record Loading itself; that
    /// is left to the subclass's method.
    /// </summary>
    public void LoadAd(string? adUnitId, AD_UNIT_TYPES type)
    {
        if (type == AD_UNIT_TYPES.BANNER)
            LoadBanner(adUnitId);
        else if (type == AD_UNIT_TYPES.INTERSTITIAL)
            LoadInterstitial(adUnitId);
        else if (type == AD_UNIT_TYPES.REWARDED_VIDEO)
            LoadRewarded(adUnitId);
    }

    /// <summary>
    /// Doesn't check whether the ad is loaded, so callers should ask IsLoaded first or rely on the
    /// subclass to handle it.
    /// </summary>
    public void ShowAd(string? adUnitId, AD_UNIT_TYPES type, string placement)
    {
        if (type == AD_UNIT_TYPES.BANNER)
            ShowBanner(adUnitId, placement);
        else if (type == AD_UNIT_TYPES.INTERSTITIAL)
            ShowInterstitial(adUnitId, placement);
        else if (type == AD_UNIT_TYPES.REWARDED_VIDEO)
            ShowRewarded(adUnitId, placement);
    }

    #endregion

    #region Results

    /// <summary>
    /// Sets the flag before raising the event, so that a handler that reads IsInited already sees
    /// the result, unless a subclass overrides the property.
    /// </summary>
    protected void FireInit(bool success)
    {
        _isInited = success;
        OnInit?.Invoke(success);
    }

    /// <summary>
    /// The cast doesn't check the number, so the values of Kind must match those of AD_UNIT_TYPES.
    /// The currency is fixed, so Revenue has to be in US dollars. The ad's state stays as it is.
    /// </summary>
    protected void FireAdPaid(string platform, SampleAd ad) => OnAdPaid?.Invoke(new AdPaidArgs((AD_UNIT_TYPES)ad.Kind)
    {
        AdPlatform = platform,
        AdSource = ad.NetworkName,
        AdUnitName = ad.UnitId,
        Placement = ad.Placement,
        Value = ad.Revenue,
        Currency = "USD",
        Precision = ad.RevenuePrecision,
    });

    /// <summary>
    /// A click leaves the banner's state alone, because only hiding it or a finished load ends
    /// OnScreen.
    /// </summary>
    protected void FireBannerClicked(string adUnitId) => OnBannerClicked?.Invoke(adUnitId);

    /// <summary>
    /// Loading is over whether or not it succeeded, so the state returns to None in both cases; the
    /// event passes the args on to its listeners.
    /// </summary>
    protected void FireBannerOnLoadComplete(BannerLoadCompleteArgs args) => Fire(AD_UNIT_TYPES.BANNER, AdStates.None, OnBannerLoadComplete, args);

    protected void FireBannerOnHide(BannerHideArgs args) => Fire(AD_UNIT_TYPES.BANNER, AdStates.None, OnBannerHide, args);

    protected void FireBannerOnDisplay(BannerDisplayArgs args) => Fire(AD_UNIT_TYPES.BANNER, AdStates.OnScreen, OnBannerDisplayEvent, args);

    protected void FireOnLoadRewardedComplete(RewardedVideoLoadCompleteArgs args) =>
        Fire(AD_UNIT_TYPES.REWARDED_VIDEO, AdStates.None, OnRewardedLoadComplete, args);

    /// <summary>
    /// Ends the OnScreen state set by FireOnRewardedDisplay. A subclass must report this for each
    /// ad shown, or the type stays marked as on screen.
    /// </summary>
    protected void FireOnShowRewardedComplete(RewardedVideoShowCompleteArgs args) =>
        Fire(AD_UNIT_TYPES.REWARDED_VIDEO, AdStates.None, OnRewardedShowComplete, args);

    protected void FireOnRewardedDisplay(RewardedVideoDisplayArgs args) => Fire(AD_UNIT_TYPES.REWARDED_VIDEO, AdStates.OnScreen, OnRewardedDisplayEvent, args);

    protected void FireInterstitialLoadComplete(InterstitialLoadCompleteArgs args) =>
        Fire(AD_UNIT_TYPES.INTERSTITIAL, AdStates.None, OnInterstitialLoadComplete, args);

    protected void FireInterstitialShowComplete(InterstitialShowCompleteArgs args) =>
        Fire(AD_UNIT_TYPES.INTERSTITIAL, AdStates.None, OnInterstitialShowComplete, args);

    protected void FireInterstitialDisplay(InterstitialDisplayArgs args) =>
        Fire(AD_UNIT_TYPES.INTERSTITIAL, AdStates.OnScreen, OnInterstitialDisplayEvent, args);

    /// <summary>
    /// The state is set before the callback, because a handler may act on it at once. If a handler
    /// of OnRewardedShowComplete loads the next ad, the subclass sets Loading; writing None
    /// afterwards would erase that. Without listeners the callback is null, but the state is still
    /// recorded.
    /// </summary>
    private void Fire<T>(AD_UNIT_TYPES type, AdStates state, Action<T>? callback, T args)
    {
        StateByAdUnitType[type] = state;
        callback?.Invoke(args);
    }

    #endregion
}

public static class ReVeduduFactory
{
    /// <summary>
    /// Each call creates a separate mediator with its own states and listeners, so keep the one
    /// returned. It still needs Init before use. A network without a case here throws instead of
    /// returning null.
    /// </summary>
    public static AbstractMediator Create(AD_NETWORKS net) => net switch
    {
        AD_NETWORKS.APPLOVIN_MAX => new MaxMediator(),
        AD_NETWORKS.ADMOB => new AdmobMediator(),
        _ => throw new NotImplementedException($"{net} not supporting in current build!"),
    };
}
