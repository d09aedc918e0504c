// A reward that waits to be collected. It pays itself, and only once, whoever asks and however often.
using Orvel.Ui;

namespace Orvel.Play.Popups;

/// <param name="rewards">What the plain button pays.</param>
/// <param name="adRewards">What a rewarded video pays instead; null offers none.</param>
/// <param name="collectReward">Gets the amount in place of the account.</param>
public class RewardArgs(IReadOnlyList<ProductItem> rewards, IReadOnlyList<ProductItem>? adRewards, EconomyPlace place, Action<long>? collectReward = null)
{
    private long _held;

    public IReadOnlyList<ProductItem> Rewards => rewards;
    public IReadOnlyList<ProductItem>? AdRewards => adRewards;
    public EconomyPlace Place => place;
    public Action<long>? CollectReward => collectReward;

    /// <summary>False for the stake of a lost round: it is shown, and only the video brings something back.</summary>
    public bool PaysPlainReward { get; internal set; } = true;

    /// <summary>What the round has cost; a gift costs nothing.</summary>
    public long Stake { get; init; }

    /// <summary>The round has brought no more than it cost: that is collected like a win, but not cheered.</summary>
    public bool IsOnlyBack => PaysPlainReward && Amount <= Stake;

    public long Amount => BaseRewardedFeatureMenu.GetRewardValue(rewards);
    public long AdAmount => BaseRewardedFeatureMenu.GetRewardValue(adRewards);
    public bool IsCollected { get; private set; }

    /// <summary>From now on the plain reward is the player's, even if the program breaks off before it is collected.</summary>
    public void Hold()
    {
        if (IsCollected || _held > 0 || !PaysPlainReward || collectReward != null)
            return;
        _held = Amount;
        OwedGems.Change(_held);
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
        OwedGems.Change(-_held);
        if (!isRewarded && !PaysPlainReward)
            return true;
        long amount = isRewarded ? AdAmount : Amount;
        if (collectReward != null)
            collectReward(amount);
        else
            new GemPurchasedEvent(amount, place).Raise();
        return true;
    }

    private async Task CollectUnlessShownAsync(MenuType menu, object argument)
    {
        await Frame.Until(static () => !MenuManager.Service.IsNavigating);
        if (MenuManager.Service.GetMenu(menu) is not { IsShowing: true } popup || popup.LatestParams != argument)
            Collect(false);
    }
}
