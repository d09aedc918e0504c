// The store's row that gives its product for a video.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Meta.Store;

public sealed class RewardedStoreItem(Label productText) : OrvelBehaviour
{
    public ProductItem Product
    {
        get;
        set
        {
            field = value;
            productText.Text = LocalizationUtils.Gem + " " + LocalizationUtils.GetLocalizedString("STORE.GEMS", StringUtils.ToDotNumber(value.Value));
        }
    } = null!;

    public static SceneObject Build(float width)
    {
        var card = new StoreCard(Make.Button(LocalizationUtils.GetLocalizedString("STORE.FREE"), Look.Gold, null, 264, 92, "video").Named("Free")
            .With(new BaseRewardedVideoBtn { AdPlace = AdPlaces.store_rewarded_video }));
        card.Arrange("Store/present", 0xFF7A52F5, width);
        card.Detail.Text = LocalizationUtils.GetLocalizedString("STORE.VIDEO");
        return card.Object.Named("FreeGems").With(new RewardedStoreItem(card.Title));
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
