// Serves the ads of the ad network. A rewarded video ends with exactly one result, put together from several notices.
using Orvel.Platform;

namespace Orvel.Services.Ads;

public sealed class MaxMediator : AbstractMediator
{
    private readonly AdNetwork _network = AdNetwork.Current;

    // A kind whose show failed must be loaded anew, whatever the network says of it.
    private readonly HashSet<AD_UNIT_TYPES> _needsLoad = [];

    private bool _isBannerCreated, _isConsentReady, _lastRewardedShowCompleted = true;
    private StatusCode _lastRewardedShowResult;

    public MaxMediator()
    {
        _network.Screen ??= new SampleAdScreen();
        _network.Started += success =>
        {
            _isConsentReady = true;
            FireInit(success);
        };
        _network.Loaded += ad => FireLoadComplete(TypeOf(ad), StatusCode.Success, ad.UnitId, ad.NetworkName, ad.CreativeId);
        _network.LoadFailed += (ad, error) =>
        {
            _isBannerCreated &= ad.Kind != AdKind.Banner;
            FireLoadComplete(TypeOf(ad), (StatusCode)error, ad.UnitId, ad.NetworkName, ad.CreativeId);
        };
        _network.Displayed += OnDisplayed;
        _network.Rewarded += _ => _lastRewardedShowResult = _lastRewardedShowCompleted ? _lastRewardedShowResult : StatusCode.Success;
        _network.DisplayFailed += OnDisplayFailed;
        _network.Hidden += ad => Complete(ad, StatusCode.Success);
        _network.Clicked += ad => FireBannerClicked(ad.UnitId);
        _network.Paid += ad => FireAdPaid(new AdPaidArgs(TypeOf(ad))
        {
            AdPlatform = "ApplovinMax",
            AdSource = ad.NetworkName,
            AdUnitName = ad.UnitId,
            Placement = ad.Placement,
            Value = ad.Revenue,
            Currency = "USD",
            Precision = "estimated",
        });
    }

    public override bool IsInited => _network.IsStarted;

    public override bool IsConsentReady => _isConsentReady;

    public override void Init(string?[] adUnitIds, bool hasUserConsent) => _network.Start();

    public override bool IsLoaded(AD_UNIT_TYPES type) => !_needsLoad.Contains(type) && _network.IsReady(KindOf(type));

    public override void LoadAd(string? adUnitId, AD_UNIT_TYPES type)
    {
        // The network refreshes a banner by itself for as long as there is one.
        if (type == AD_UNIT_TYPES.BANNER && _isBannerCreated)
            return;
        _isBannerCreated |= type == AD_UNIT_TYPES.BANNER;
        _needsLoad.Remove(type);
        SetLoading(type);
        _network.Load(KindOf(type), adUnitId ?? "");
    }

    public override void ShowAd(string? adUnitId, AD_UNIT_TYPES type, string placement)
    {
        if (type == AD_UNIT_TYPES.REWARDED_VIDEO)
            (_lastRewardedShowCompleted, _lastRewardedShowResult) = (false, StatusCode.UnknownError);
        _network.Show(KindOf(type), adUnitId ?? "", placement);
        if (type == AD_UNIT_TYPES.BANNER)
            FireDisplay(type, placement);
    }

    public override void HideBanner(string placement)
    {
        _network.HideBanner();
        _isBannerCreated = false;
        FireBannerHide(placement);
    }

    private static AdKind KindOf(AD_UNIT_TYPES type) => (AdKind)type;

    private static AD_UNIT_TYPES TypeOf(SampleAd ad) => (AD_UNIT_TYPES)ad.Kind;

    private void OnDisplayed(SampleAd ad)
    {
        // Until the reward is earned, closing the video counts as skipping it.
        if (ad.Kind == AdKind.Rewarded && _lastRewardedShowResult == StatusCode.UnknownError)
            _lastRewardedShowResult = StatusCode.UserSkipped;
        FireDisplay(TypeOf(ad), ad.Placement);
    }

    private void OnDisplayFailed(SampleAd ad, int error)
    {
        _needsLoad.Add(TypeOf(ad));
        _lastRewardedShowResult = (StatusCode)error;
        Complete(ad, (StatusCode)error);
    }

    private void Complete(SampleAd ad, StatusCode interstitialStatus)
    {
        if (ad.Kind == AdKind.Interstitial)
        {
            FireShowComplete(AD_UNIT_TYPES.INTERSTITIAL, interstitialStatus, ad.Placement);
        }
        else if (!_lastRewardedShowCompleted)
        {
            _lastRewardedShowCompleted = true;
            FireShowComplete(AD_UNIT_TYPES.REWARDED_VIDEO, _lastRewardedShowResult, ad.Placement);
        }
    }
}
