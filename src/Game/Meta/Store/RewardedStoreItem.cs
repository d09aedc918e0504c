// The gift in the store for watching a video, with a countdown between two gifts.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Meta.Store;

/// <summary>
/// Switches a store card between a button that plays a video and a countdown until the next one.
/// Refresh reads the remaining cooldown and sets both, on activation and whenever the timer runs
/// out. A video completed for this place opens the reward menu with Product, which has to be set
/// before the offer is used.
/// </summary>
public sealed class RewardedStoreItem : OrvelBehaviour
{
    private readonly StoreCard _card;
    private readonly SceneObject _clock;
    private readonly Timer _wait;

    private RewardedStoreItem(StoreCard card)
    {
        _card = card;
        // Reads Product only when asked, as it is still null while this constructor runs.
        card.Button.Require<BaseRewardedVideoBtn>().Offer = () => Product.Value;
        _clock = card.Object.Add(Make.Well(264, 92).Named("Rest").Right(24, 4).With(
            Make.Icon("clock", 56).Left(14), Make.Text("", 42, weight: 800).At(34, 0).Out(out Label rest)));
        // At zero, Refresh asks for the cooldown again instead of assuming that it's over, and
        // restarts the timer if time remains.
        _wait = new Timer(timer => rest.Text = DateUtils.ToCountdown(timer.CurrentTime), _ => Refresh());
    }

    public ProductItem Product
    {
        get;
        set
        {
            field = value;
            _card.Title.Text = LocalizationUtils.Gem + " " + Text("STORE.GEMS", StringUtils.ToDotNumber(value.Value));
        }
    } = null!;

    public static SceneObject Build(float width)
    {
        var card = new StoreCard(Make.Button(Text("STORE.FREE"), Look.Gold, width: 264, height: 92, icon: "video").Named("Free")
            .With(new BaseRewardedVideoBtn { AdPlace = AdPlaces.store_rewarded_video }));
        card.Arrange("Store/present", 0xFF7A52F5, width);
        return card.Object.Named("FreeGems").With(new RewardedStoreItem(card));
    }

    protected override void OnActivated()
    {
        ListenWhileActive<RewardedVideoCompleteEvent>(OnVideoCompleted);
        Refresh();
    }

    /// <summary>
    /// Nothing is lost by stopping, since the next activation reads the cooldown anew.
    /// </summary>
    protected override void OnDeactivated() => _wait.Stop();

    private void Refresh()
    {
        long rest = ReVedudu.Instance.GetRemainingCooldown(nameof(AdPlaces.store_rewarded_video));
        _card.Button.Active = rest <= 0;
        _clock.Active = rest > 0;
        _card.Detail.Text = Text(rest > 0 ? "STORE.VIDEO_SOON" : "STORE.VIDEO");
        // Stops first, so that a refresh during a countdown doesn't leave the old one running, or
        // any when no time remains.
        _wait.Stop();
        if (rest > 0)
            _wait.Start(rest);
    }

    private void OnVideoCompleted(RewardedVideoCompleteEvent video)
    {
        // Videos watched elsewhere, such as in InsufficientBalanceMenu, raise the same event and
        // must not pay out this gift; failed ones and missing arguments are dropped too.
        if (video.Args is not { IsSuccess: true, Place: nameof(AdPlaces.store_rewarded_video) })
            return;
        var reward = new RewardArgs([Product], adRewards: null, EconomyPlace.Rewarded);
        reward.Open(MenuType.RewardCollect, reward, closeCurrentMenu: true);
    }
}
