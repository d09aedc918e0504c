// A reward waiting to be collected. It is paid only once, however often code tries to collect it.
using Orvel.Ui;
using Orvel.Ui.Effects;

namespace Orvel.Play.Popups;

/// <param name="rewards">Paid by the plain collect button.</param>
/// <param name="adRewards">Paid instead after a rewarded video; null offers none.</param>
/// <param name="collectReward">Receives the amount instead of the account.</param>
public class RewardArgs(
    IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards,
    EconomyPlace place, Action<long>? collectReward = null)
{
    /// <summary>Raised when the reward is collected: by its popup, or at once if the popup couldn't open.</summary>
    public event Action? Collected;

    private long _owedGems;
    private List<ProductItem> _given = [];

    public IReadOnlyList<ProductItem> Rewards => rewards;
    public IReadOnlyList<ProductItem>? AdRewards => adRewards;
    public EconomyPlace Place => place;
    public Action<long>? CollectReward => collectReward;

    /// <summary>False after a lost round: the stake is only shown, and only the video pays something back.</summary>
    public bool PaysPlainReward { get; internal set; } = true;

    /// <summary>Gems that the round has cost; 0 for a gift or a free round.</summary>
    public long Stake { get; init; }

    /// <summary>The round's bet, even if the round was free.</summary>
    public long Bet { get; init; }

    /// <summary>The multiplier shown beside the amount; 0 for none.</summary>
    public float Multiplier { get; init; }

    /// <summary>The reward is no more than the stake: it is collected like a win, but not celebrated.</summary>
    public bool ReturnsOnlyStake => PaysPlainReward && Amount <= Stake;

    /// <summary>The product that the amounts count: the first one, if there are several.</summary>
    public ProductType Type => rewards is [var first, ..] ? first.ProductType : ProductType.Gem;

    public long Amount => Count(rewards, Type);
    public long AdAmount => Count(adRewards ?? [], Type);
    public bool IsCollected { get; private set; }

    /// <summary>Reserves the plain reward for the player, even if the program ends before they collect it.</summary>
    public void Hold()
    {
        if (IsCollected || _owedGems > 0 || _given.Count > 0 || !PaysPlainReward || collectReward != null)
            return;
        _owedGems = Count(rewards, ProductType.Gem);
        OwedGems.Change(_owedGems);
        // Only gems can be owed, so other products are given at once.
        _given = [.. rewards.Where(static reward => reward.ProductType != ProductType.Gem)];
        if (_given.Count > 0)
            new GemPurchasedEvent(_given, place).Raise();
    }

    /// <summary>Opens the popup that pays the reward. If it can't open, the plain reward is paid at once.</summary>
    public void Open(MenuType menu, object argument, bool closeCurrentMenu = false)
    {
        Hold();
        MenuManager.Navigate(menu, argument, closeCurrentMenu);
        CollectUnlessShownAsync(menu, argument).Forget("a reward without its popup");
    }

    /// <summary>Pays the plain reward, or the video's. Returns false if it was already collected.</summary>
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

    /// <summary>Lets the gems fly to the balance. Other products have no balance on the screen.</summary>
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
