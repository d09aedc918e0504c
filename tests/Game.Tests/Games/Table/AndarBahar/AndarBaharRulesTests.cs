// No combination of chips beats the house, even if changed during a deal.
using Orvel.Games.Table;
using Orvel.Games.Table.AndarBahar;

namespace Orvel.Game.Tests.Games.Table.AndarBahar;

/// <summary>
/// Checks the odds of the game by calculation, without a screen. Shipped starts the game so that
/// the configuration is loaded, and two tests build new bets from its first segment, place chips
/// and compare the return with fixed bounds. The other tests call the rules with ranges of their
/// own and never start the game.
/// </summary>
public sealed class AndarBaharRulesTests() : RestartableGame(OrvelApp.AndarBahar)
{
    private AndarBaharSegmentModel Shipped
    {
        get
        {
            Start();
            return ((AndarBaharModel)GameConfigs.Instance.MachineModel!).Segments[0];
        }
    }

    /// <summary>
    /// Equal arguments give the even counts of the range, unequal ones the odd counts. For 6 to 10
    /// that is 6, 8, 10 or 7, 9.
    /// </summary>
    [Theory]
    [InlineData(0, 0, new[] { 6, 8, 10 })]
    [InlineData(0, 1, new[] { 7, 9 })]
    [InlineData(1, 1, new[] { 6, 8, 10 })]
    [InlineData(1, 0, new[] { 7, 9 })]
    public void TheCountPutsTheMatchOnTheDrawnSide(int playersSide, int sideDraw, int[] counts) =>
        Assert.Equal(counts, AndarBaharRules.GetCandidates(new RangeBet { Min = 6, Max = 10 }, playersSide, sideDraw));

    [Fact]
    public void NoPatternOfChipsReturnsMoreThanItTakes()
    {
        AndarBaharSegmentModel segment = Shipped;
        // Each bit stands for a spot: 5 (binary 101) covers spots 0 and 2. Zero is left out
        // because it places no chip.
        for (int covered = 1; covered < 256; covered++)
        {
            // With -1, or a spot that is not covered, all chips stay at 10.
            for (int large = -1; large < 8; large++)
            {
                BetsWithOption[] bets = segment.CreateBets();
                foreach (int spot in Enumerable.Range(0, 8).Where(spot => (covered >> spot & 1) == 1))
                    bets[spot].PlaceBet(spot == large ? 5000 : 10);
                Assert.InRange(segment.GetReturn(bets), 0.91, 0.97);
            }
        }
    }

    [Fact]
    public void NoChipOnAStoppedDealReturnsMoreThanItTakes()
    {
        AndarBaharSegmentModel segment = Shipped;
        foreach (double[] chances in (double[][])[segment.GetChances(0), segment.GetChances(1)])
        {
            for (int missed = 1; missed < AndarBaharRules.MaxSideCards; missed++)
            {
                // The second argument is a length, so after 6 missed cards this runs from 7 up to
                // MaxSideCards.
                int[] left = [.. Enumerable.Range(missed + 1, AndarBaharRules.MaxSideCards - missed)];
                foreach (BetsWithOption option in segment.CreateBets().Select(option => AndarBaharRules.Reprice(option, chances, missed)))
                {
                    option.PlaceBet(10);
                    // The payout is weighted by the chance of each remaining count, then divided
                    // by the chance that the deal gets this far and by the chip of 10.
                    double share = left.Sum(count => chances[count] * option.PaysAt(count)) / left.Sum(count => chances[count]) / 10;
                    // A bet that can no longer win may return 0. The tiny margin allows for
                    // rounding in the sums.
                    Assert.InRange(share, left.Any(option.WinsAt) ? 0.85 : 0, 1 + 1e-9);
                }
            }
        }
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(7, 7)]
    [InlineData(36, 50)]
    public void ARangeThatCannotBeDealtToBothSidesIsRefused(int min, int max) =>
        Assert.Throws<InvalidDataException>(new RangeBet { Min = min, Max = max, Probability = 1, Multiplier = 2 }.Check);
}
