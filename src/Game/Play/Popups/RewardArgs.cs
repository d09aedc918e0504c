// A reward that waits to be collected. It pays itself, and only once, whoever asks and however often.
using Orvel.Ui;
using Orvel.Ui.Effects;

namespace Orvel.Play.Popups;

/// <param name="rewards">What the plain button pays.</param>
/// <param name="adRewards">What a rewarded video pays instead; null offers none.</param>
/// <param name="collectReward">Gets the amount in place of the account.</param>
public class RewardArgs(IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards, EconomyPlace place, Action<long>? collectReward = null)
{
    /// <summary>It is paid, whatever has ended its popup: that goes now, or has never come.</summary>
    public event Action? Collected;

    private long _owedGems;
    private List<ProductItem> _given = [];

    public IReadOnlyList<ProductItem> Rewards => rewards;
    public IReadOnlyList<ProductItem>? AdRewards => adRewards;
    public EconomyPlace Place => place;
    public Action<long>? CollectReward => collectReward;

    /// <summary>False for the stake of a lost round: it is shown, and only the video brings something back.</summary>
    public bool PaysPlainReward { get; internal set; } = true;

    /// <summary>What the round has cost; a gift costs nothing.</summary>
    public long Stake { get; init; }

    /// <summary>What the round was played for, also when a video brought it and it has cost nothing.</summary>
    public long Bet { get; init; }

    /// <summary>What has multiplied the stake; 0 names none.</summary>
    public float Multiplier { get; init; }

    /// <summary>The round has brought no more than it cost: that is collected like a win, but not cheered.</summary>
    public bool IsOnlyBack => PaysPlainReward && Amount <= Stake;

    /// <summary>What the amounts count: the first of several products.</summary>
    public ProductType Type => rewards is [var first, ..] ? first.ProductType : ProductType.Gem;

    public long Amount => Count(rewards, Type);
    public long AdAmount => Count(adRewards ?? [], Type);
    public bool IsCollected { get; private set; }

    /// <summary>From now on the plain reward is the player's, even if the program breaks off before it is collected.</summary>
    public void Hold()
    {
        if (IsCollected || _owedGems > 0 || _given.Count > 0 || !PaysPlainReward || collectReward != null)
            return;
        _owedGems = Count(rewards, ProductType.Gem);
        OwedGems.Change(_owedGems);
        // Only gems can be owed. Any other product is given at once.
        _given = [.. rewards.Where(static one => one.ProductType != ProductType.Gem)];
        if (_given.Count > 0)
            new GemPurchasedEvent(_given, place).Raise();
    }

    /// <summary>Opens the popup that pays it. When that can't come, as when it shows another reward just now, the plain reward is paid at once.</summary>
    public void Open(MenuType menu, object argument, bool closeCurrentMenu = false)
    {
        Hold();
        MenuManager.Navigate(menu, argument, closeCurrentMenu);
        CollectUnlessShownAsync(menu, argument).Forget("a reward without its popup");
    }

    /// <summary>Pays the plain reward or that of the video. False when it was collected before.</summary>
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
        IEnumerable<ProductItem> back = _given.Select(static one => new ProductItem(one.ProductType, -one.Value));
        new GemPurchasedEvent(due.Concat(back).SumByType(), place).Raise();
        return true;
    }

    /// <summary>Its gems fly to the balance. For other products the screen has none.</summary>
    public void Fly(SceneObject from)
    {
        if (Type == ProductType.Gem)
            WinShow.FlyGems(from);
    }

    private static long Count(IReadOnlyList<ProductItem> items, ProductType type) => items.Sum(one => one.ProductType == type ? one.Value : 0);

    private async Task CollectUnlessShownAsync(MenuType menu, object argument)
    {
        await Frame.Until(static () => !MenuManager.Service.IsNavigating);
        if (MenuManager.Service.GetMenu(menu) is not { IsShowing: true } popup || popup.LatestParams != argument)
            Collect(false);
    }
}
