// A reward waiting to be collected, which is paid only once.
using Orvel.Ui;
using Orvel.Ui.Effects;

namespace Orvel.Play.Popups;

/// <param name="adRewards">Replaces `rewards` after a video; null if no video is offered.</param>
/// <param name="collectReward">If set, receives the collected amount in place of the player's account.</param>
public class RewardArgs(
    IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards,
    EconomyPlace place, Action<long>? collectReward = null)
{
    /// <summary>Raised when the reward is collected, in its popup or automatically if the popup couldn't open.</summary>
    public event Action? Collected;

    private long _owedGems;
    private List<ProductItem> _given = [];

    public IReadOnlyList<ProductItem> Rewards => rewards;
    public IReadOnlyList<ProductItem>? AdRewards => adRewards;
    public EconomyPlace Place => place;
    public Action<long>? CollectReward => collectReward;

    /// <summary>True if the reward is paid without a video; false after a loss, when only a video returns something.</summary>
    public bool PaysPlainReward { get; internal set; } = true;

    /// <summary>Gems that the player paid for the round; 0 for a gift or a free round.</summary>
    public long Stake { get; init; }

    /// <summary>The bet that the win was calculated from, also for a free round, where <see cref="Stake"/> is 0.</summary>
    public long Bet { get; init; }

    /// <summary>The multiplier shown beside the amount; 0 for none.</summary>
    public float Multiplier { get; init; }

    /// <summary>True if the player gets back no more than the stake, which isn't celebrated.</summary>
    public bool ReturnsOnlyStake => PaysPlainReward && Amount <= Stake;

    /// <summary>Product type of the first reward; <see cref="Amount"/> and <see cref="AdAmount"/> count only this type.</summary>
    public ProductType Type => rewards is [var first, ..] ? first.ProductType : ProductType.Gem;

    public long Amount => Count(rewards, Type);
    public long AdAmount => Count(adRewards ?? [], Type);
    public bool IsCollected { get; private set; }

    /// <summary>Saves the reward in the account, in case the game closes before it is collected.</summary>
    public void Hold()
    {
        if (IsCollected || _owedGems > 0 || _given.Count > 0 || !PaysPlainReward || collectReward != null)
            return;
        _owedGems = Count(rewards, ProductType.Gem);
        OwedGems.Change(_owedGems);
        // Only gems can be paid after a program crash, so give other products now.
        _given = [.. rewards.Where(static reward => reward.ProductType != ProductType.Gem)];
        if (_given.Count > 0)
            new GemPurchasedEvent(_given, place).Raise();
    }

    /// <summary>Opens the popup that pays the reward, or pays at once if it can't open.</summary>
    public void Open(MenuType menu, object argument, bool closeCurrentMenu = false)
    {
        Hold();
        MenuManager.Navigate(menu, argument, closeCurrentMenu);
        CollectUnlessShownAsync(menu, argument).Forget("a reward without its popup");
    }

    /// <summary>Pays the reward, or the one for watching a video; false if already collected.</summary>
    public bool Collect(bool isRewarded)
    {
        if (IsCollected)
            return false;
        IsCollected = true;
        Guard.Raise(Collected, "a collected reward");
        OwedGems.Change(-_owedGems);
        if (!isRewarded && !PaysPlainReward)
            return true;
        if (collectReward != null)
        {
            collectReward(isRewarded ? AdAmount : Amount);
            return true;
        }
        IEnumerable<ProductItem> due = isRewarded ? adRewards ?? [] : rewards;
        IEnumerable<ProductItem> alreadyGiven = _given.Select(static item => new ProductItem(item.ProductType, -item.Value));
        new GemPurchasedEvent(due.Concat(alreadyGiven).SumByType(), place).Raise();
        return true;
    }

    /// <summary>Animates gems flying to the balance; does nothing for other products, which the balance doesn't show.</summary>
    public void Fly(SceneObject from)
    {
        if (Type == ProductType.Gem)
            WinShow.FlyGems(from);
    }

    private static long Count(IReadOnlyList<ProductItem> items, ProductType type) =>
        items.Sum(item => item.ProductType == type ? item.Value : 0);

    private async Task CollectUnlessShownAsync(MenuType menu, object argument)
    {
        await Frame.Until(static () => !MenuManager.Service.IsNavigating);
        if (MenuManager.Service.GetMenu(menu) is not { IsShowing: true } popup || popup.LatestParams != argument)
            Collect(false);
    }
}
