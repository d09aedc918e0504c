// What every ad network looks like to the game: three kinds of ads, loaded and shown by unit, and what became of them.
namespace Orvel.Services.Ads;

public abstract class AbstractMediator
{
    private readonly Dictionary<AD_UNIT_TYPES, AdStates> _states = [];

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

    public abstract bool IsInited { get; }
    public abstract bool IsConsentReady { get; }

    public abstract void Init(string?[] adUnitIds, bool hasUserConsent);

    public abstract bool IsLoaded(AD_UNIT_TYPES type);

    /// <summary>The outcome comes as a load-complete event.</summary>
    public abstract void LoadAd(string? adUnitId, AD_UNIT_TYPES type);

    /// <summary>What becomes of it comes as a display and a show-complete event, which name the placement.</summary>
    public abstract void ShowAd(string? adUnitId, AD_UNIT_TYPES type, string placement);

    public abstract void HideBanner(string placement);

    public AdStates GetAdState(AD_UNIT_TYPES type) => _states.GetValueOrDefault(type);

    protected void SetLoading(AD_UNIT_TYPES type) => _states[type] = AdStates.Loading;

    protected void FireInit(bool success) => OnInit?.Invoke(success);

    protected void FireAdPaid(AdPaidArgs args) => OnAdPaid?.Invoke(args);

    protected void FireBannerClicked(string adUnitId) => OnBannerClicked?.Invoke(adUnitId);

    protected void FireBannerHide(string placement)
    {
        _states[AD_UNIT_TYPES.BANNER] = AdStates.None;
        OnBannerHide?.Invoke(new BannerHideArgs(StatusCode.Success, placement));
    }

    protected void FireLoadComplete(AD_UNIT_TYPES type, StatusCode status, string adUnitId, string network, string creative)
    {
        _states[type] = AdStates.None;
        string format = AdPaidArgs.FormatOf(type);
        if (type == AD_UNIT_TYPES.BANNER)
            OnBannerLoadComplete?.Invoke(new BannerLoadCompleteArgs(status, adUnitId, format, network, creative));
        else if (type == AD_UNIT_TYPES.INTERSTITIAL)
            OnInterstitialLoadComplete?.Invoke(new InterstitialLoadCompleteArgs(status, adUnitId, format, network, creative));
        else
            OnRewardedLoadComplete?.Invoke(new RewardedVideoLoadCompleteArgs(status, adUnitId, format, network, creative));
    }

    protected void FireDisplay(AD_UNIT_TYPES type, string placement)
    {
        _states[type] = AdStates.OnScreen;
        if (type == AD_UNIT_TYPES.BANNER)
            OnBannerDisplayEvent?.Invoke(new BannerDisplayArgs(placement));
        else if (type == AD_UNIT_TYPES.INTERSTITIAL)
            OnInterstitialDisplayEvent?.Invoke(new InterstitialDisplayArgs(placement));
        else
            OnRewardedDisplayEvent?.Invoke(new RewardedVideoDisplayArgs(placement));
    }

    protected void FireShowComplete(AD_UNIT_TYPES type, StatusCode status, string placement)
    {
        _states[type] = AdStates.None;
        if (type == AD_UNIT_TYPES.INTERSTITIAL)
            OnInterstitialShowComplete?.Invoke(new InterstitialShowCompleteArgs(status, placement));
        else
            OnRewardedShowComplete?.Invoke(new RewardedVideoShowCompleteArgs(status, placement));
    }
}

public static class ReVeduduFactory
{
    /// <summary>The mediator of the network that the settings name.</summary>
    public static AbstractMediator Create(AD_NETWORKS net) => net switch
    {
        AD_NETWORKS.APPLOVIN_MAX => new MaxMediator(),
        _ => throw new NotImplementedException($"{net} not supporting in current build!"),
    };
}
