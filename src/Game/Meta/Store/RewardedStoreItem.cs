// The store's row that gives its product for a video.
using Orvel.Play.Popups;
using Orvel.Services.Ads;

namespace Orvel.Meta.Store;

public sealed class RewardedStoreItem(Label productText) : OrvelBehaviour
{
    public required ProductItem Product
    {
        get;
        set
        {
            field = value;
            productText.Text = LocalizationUtils.GetLocalizedString("STORE.GEMS", StringUtils.ToDotNumber(value.Value));
        }
    }

    protected override void OnActivated() => ListenWhileActive<RewardedVideoCompleteEvent>(OnVideoCompleted);

    private void OnVideoCompleted(RewardedVideoCompleteEvent video)
    {
        if (video.Args is not { IsSuccess: true, Place: nameof(AdPlaces.store_rewarded_video) })
            return;
        var reward = new RewardArgs([Product], null, EconomyPlace.Rewarded);
        reward.Open(MenuType.RewardCollect, reward, true);
    }
}
