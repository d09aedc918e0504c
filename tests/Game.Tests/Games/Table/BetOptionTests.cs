// Bets on a table: which results they win on, and what they pay.
using Orvel.Games.Table;

namespace Orvel.Game.Tests.Games.Table;

/// <summary>
/// Checks which results each kind of bet wins on, and how odds and stacked chips turn into whole
/// gems, by calling the bet classes directly without starting a game.
/// </summary>
public sealed class BetOptionTests
{
    [Fact]
    public void EachKindWinsOnItsOwnResults()
    {
        Assert.Equal([3], Winners(new EqualOptionDetail(3, "")));
        Assert.Equal([1, 2, 3, 4, 5, 6], Winners(new RangeOptionDetail(1, 6)));
        Assert.Equal([-2, 0, 2, 4, 6], Winners(new ParityOptionDetail(true, "")));
        Assert.Equal([1, 3, 5, 7], Winners(new ParityOptionDetail(false, "")));
        Assert.Equal([4, 5], Winners(new SetOptionDetail([4, 4, 5], "")));
        Assert.Equal("1 - 6", new RangeOptionDetail(1, 6).Name);

        // Tries the results from -3 to 7, so negative numbers and zero are covered too.
        static int[] Winners(IBetOptionDetail detail) => [.. Enumerable.Range(-3, 11).Where(detail.HasWon)];
    }

    /// <summary>
    /// Wins are rounded up, so 3.3 pays 4, but the tiny float excess in 8.1f must not turn 810 into
    /// 811. The last stake is one that a float cannot hold exactly.
    /// </summary>
    [Theory]
    [InlineData(8.1f, 100, 810)]
    [InlineData(1.1f, 3, 4)]
    [InlineData(2, 16_777_217, 33_554_434)]
    public void TheOddsPayAsTheyAreWritten(float odds, long bet, long win) =>
        Assert.Equal(win, new BetOption(odds, new EqualOptionDetail(0, "")).GetReward(0, bet));

    [Fact]
    public void AStackIsRoundedUpOnceAndTakenBackLastFirst()
    {
        var option = new BetsWithOption(1.5f, new EqualOptionDetail(3, ""));
        option.PlaceBet(1);
        option.PlaceBet(1);
        option.PlaceBet(5);
        // Seven gems at 1.5 make 10.5, so 11. Rounding each chip alone would give 12.
        Assert.Equal((11, 0), (option.GetReward(3), option.GetReward(2)));
        // The fourth removal finds an empty stack and returns 0.
        Assert.Equal(
            (5, 1, 1, 0),
            (option.RemoveLastBet(), option.RemoveLastBet(), option.RemoveLastBet(), option.RemoveLastBet()));
    }
}
