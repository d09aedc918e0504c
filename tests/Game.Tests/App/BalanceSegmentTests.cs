// Rewards and offers that depend on the player's balance.
using Orvel.App.Models;

namespace Orvel.Game.Tests.App;

/// <summary>
/// Changes the balance and the stored chest index through events and asks the models what they then
/// offer. The runtime is started for each test and disposed after it, so balances don't carry over.
/// </summary>
public sealed class BalanceSegmentTests : IDisposable
{
    private readonly Runtime _runtime = Runtime.Start();

    public BalanceSegmentTests() => GameManager.Instance.Account.InitializeAccountAsync();

    public void Dispose() => _runtime.Dispose();

    [Fact]
    public void TheChestGivesItsRewardsInOrderAndThenItsLastOneAgain()
    {
        // The second segment sets no minimum and so holds for a balance of 0.
        var chest = new LuckyChestModel { Segments = [new() { MinBalance = 1000, Rewards = [Gems(500)] }, new() { Rewards = [Gems(10), Gems(20)] }] };
        // The index is that of the last reward given: -1 leads to the first, 0 to the second, and
        // 7 lies past the end and repeats the last.
        Assert.Equal([10, 20, 20], new[] { -1, 0, 7 }.Select(last =>
        {
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastLuckyChestIndex, last).Raise();
            return chest.GetReward().Value;
        }));
        new GemPurchasedEvent(1000, EconomyPlace.Play).Raise();
        Assert.Equal(500, chest.GetReward().Value);
    }

    [Fact]
    public void AnOfferKeepsItsSegmentUntilAnotherOneHolds()
    {
        var chain = new EndlessChainModel();
        Assert.Equal((false, null), chain.GetCurrentSegment());
        chain.Segments = [new() { MinBalance = 100 }];
        Assert.False(chain.TryUpdateSegment());
        new GemPurchasedEvent(100, EconomyPlace.Play).Raise();
        // The first call takes up the segment, the second finds it unchanged.
        Assert.Equal([true, false], [chain.TryUpdateSegment(), chain.TryUpdateSegment()]);
        // 99 gems are below the minimum of 100, but no other segment holds, so the offer stays.
        new GemSpentEvent(1, EconomyPlace.Play).Raise();
        Assert.Equal((false, chain.Segments[0]), chain.GetCurrentSegment());

        var daily = new DailyRewardModel { Segments = [new() { Days = [new(), new()] }] };
        Assert.Equal((2, 0), (daily.GetVariantDayCount(), new DailyRewardModel().GetVariantDayCount()));
    }

    private static ProductItem Gems(long amount) => new(ProductType.Gem, amount);
}
