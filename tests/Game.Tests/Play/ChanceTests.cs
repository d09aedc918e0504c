// Random results occur exactly as often as configured, even across restarts.
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Checks the draws behind the games' results, and the sums and shuffles used around them. A
/// distribution works as a bag: it holds each index as often as its weight asks, gives every entry
/// out once and is then filled again, so counts over a whole bag are exact and not merely likely.
/// The cached kinds keep the bag and the position in it in PrefsUtils, under a key and the same key
/// with "_index", which is why the constructor launches the game first.
/// </summary>
public sealed class ChanceTests : RestartableGame
{
    public ChanceTests() => Launch();

    /// <summary>
    /// Each count is the weight's share of the samples, rounded with halves going up, so a bag may
    /// differ in size from what was asked: 3 samples at 0.5 each give 1.5, thus 2 and 2, and 0.005
    /// of 100 still gets 1 entry.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1f, 1f, 1f }, 1000, new[] { 333, 333, 333 })]
    [InlineData(new[] { 0.5f, 0.5f }, 3, new[] { 2, 2 })]
    [InlineData(new[] { 0.005f, 0.995f }, 100, new[] { 1, 100 })]
    [InlineData(new[] { 0f, 2f, 6f }, 8, new[] { 0, 2, 6 })]
    public void ABagHoldsEveryValueAsOftenAsItsWeightSays(float[] weights, int samples, int[] expected)
    {
        RandomDistribution bag = DistributorCreation.CreateRandomDistribution(weights, samples);
        // Draws exactly one bag per pass. Equal counts three times over show that each refill
        // starts only when the bag is empty.
        for (int refill = 0; refill < 3; refill++)
            Assert.Equal(expected, Tally(bag, expected.Sum(), weights.Length));
    }

    [Theory]
    [InlineData(new float[0], 10, "Total probabilities must be greater than 0")]
    [InlineData(new[] { 2f, -1f }, 10, "Probabilities must not be negative")]
    [InlineData(new[] { 1f, 1f }, 0, "Sample count resolved to 0; increase numberOfSamples")]
    public void ABagThatCannotBeFilledSaysWhyAtEachDraw(float[] weights, int samples, string message)
    {
        // Creating the bag doesn't throw even with bad weights; the error comes from GetValue, and
        // again at the second draw.
        RandomDistribution bag = DistributorCreation.CreateRandomDistribution(weights, samples);
        for (int draw = 0; draw < 2; draw++)
            Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => bag.GetValue()).Message);
    }

    [Fact]
    public void ARestartGoesOnInTheSameBag()
    {
        float[] weights = [0.7f, 0.3f];
        int[] seen = new int[2];
        // Ten runs of ten draws make one bag of 100. If a launch began a new bag, the counts would
        // only come near 70 and 30.
        for (int run = 0; run < 10; run++)
        {
            CachedRandomDistribution bag = DistributorCreation.CreateCachedRandomDistribution(weights, 100, "bag", 1);
            for (int draw = 0; draw < 10; draw++)
                seen[bag.GetValue()]++;
            Launch();
        }
        Assert.Equal([70, 30], seen);

        // With a different sample count, the random results stored earlier are discarded.
        DistributorCreation.CreateCachedRandomDistribution(weights, 200, "bag", 1);
        // Creation alone clears both keys, before any draw.
        Assert.False(PrefsUtils.HasKey("bag"));
        Assert.False(PrefsUtils.HasKey("bag_index"));
    }

    /// <summary>
    /// The stored text or the position doesn't fit a bag of two values. The last two rows share
    /// their text and differ in position only: 2 is past the end and -1 before the start.
    /// </summary>
    [Theory]
    [InlineData("not base 64!", 0)]
    [InlineData("AAAA", 0)]
    [InlineData("AAAAAAAAAAA=", 0)]
    [InlineData("AAAAAAEAAAA=", 2)]
    [InlineData("AAAAAAEAAAA=", -1)]
    public void ABrokenStoredBagIsFilledAnew(string stored, int position)
    {
        PrefsUtils.Store.SetText("bag", stored);
        PrefsUtils.SetValue("bag_index", position);
        CachedRandomDistribution bag = DistributorCreation.CreateCachedRandomDistribution([1, 1], 2, "bag", 1);
        // The unusable bag is dropped at creation, so the draws after it come from a fresh bag
        // with one of each.
        Assert.False(PrefsUtils.HasKey("bag"));
        Assert.Equal([1, 1], Tally(bag, 2, 2));
    }

    [Fact]
    public void APercentageHitsExactlyThatOftenInAHundred()
    {
        var chance = new CachedPercentDistribution("chance");
        // An int is taken as a percentage and a float as a fraction, so 37 and 0.37f mean the same
        // chance.
        Assert.Equal(37, Enumerable.Range(0, 100).Sum(_ => chance.GetValue(37)));
        Assert.Equal(37, Enumerable.Range(0, 100).Sum(_ => chance.GetValue(0.37f)));
        // Fractions outside 0 to 1 have a certain result, and no bag is stored for them, as the
        // missing chance_0 shows.
        Assert.Equal(0, chance.GetValue(-0.2f));
        Assert.Equal(1, chance.GetValue(1.2f));
        Assert.True(PrefsUtils.HasKey("chance_37"));
        Assert.False(PrefsUtils.HasKey("chance_0"));
    }

    [Fact]
    public void AKeyedSetKeepsABagWhoseWeightsStay()
    {
        var set = new MultipleCachedRandomDistribution();
        set.AddDistribution([1, 1], 10, "a", 1);
        int first = set.GetValue("a");
        // Adding the key again with equal weights must not replace the bag, even with another
        // sample count. The first draw and the nine after it then empty the same bag of ten, five
        // of each.
        set.AddDistribution([1, 1], 1000, "a", 1);
        int[] rest = new int[2];
        for (int i = 0; i < 9; i++)
            rest[set.GetValue("a")]++;
        rest[first]++;
        Assert.Equal([5, 5], rest);

        // Refresh removes the stored bags as well as the keys in the set, so drawing by an old key
        // throws.
        set.Refresh();
        Assert.False(PrefsUtils.HasKey("a"));
        Assert.Throws<KeyNotFoundException>(() => set.GetValue("a"));
    }

    /// <summary>
    /// Takes the largest chip first: 68 is 50 + 10 + 5 + 3 times 1. A rest smaller than any chip is
    /// dropped, so 7 gives one 5. Of equal chips the first gets all, and chips of 0 or less are
    /// skipped.
    /// </summary>
    [Theory]
    [InlineData(new long[] { 1, 5, 10, 50 }, 68, new long[] { 3, 1, 1, 1 })]
    [InlineData(new long[] { 5, 10 }, 7, new long[] { 1, 0 })]
    [InlineData(new long[] { 10, 10 }, 30, new long[] { 3, 0 })]
    [InlineData(new long[] { 0, -5, 10 }, 20, new long[] { 0, 0, 2 })]
    public void AnAmountIsSplitIntoTheLargestChips(long[] denominations, long total, long[] expected) =>
        Assert.Equal(expected, BetUtils.Distribute(denominations, total));

    [Theory]
    [InlineData(4999, 1000)]
    [InlineData(5000, 5000)]
    public void ABalanceFindsItsSegment(long balance, long minimum)
    {
        // Listed out of order on purpose. The match is the highest minimum that doesn't exceed the
        // balance, so 5000 reaches its segment and 4999 doesn't; 50 is below every minimum and
        // throws.
        SegmentByBalance[] segments = [new(1000), new(5000), new(100)];
        Assert.Equal(minimum, segments.GetSegmentForBalance(balance).MinBalance);
        Assert.Throws<InvalidOperationException>(() => segments.GetSegmentForBalance(50));
    }

    [Fact]
    public void ADerangementMovesEveryItemThatCanMove()
    {
        for (int round = 0; round < 100; round++)
        {
            for (int count = 2; count <= 7; count++)
            {
                var list = Enumerable.Range(0, count).ToList();
                list.ShuffleWithDerangement();
                // Sorted, the list must be what it was: nothing lost or doubled.
                Assert.Equal(Enumerable.Range(0, count), list.Order());
                int fixedPoints = list.Where((item, at) => item == at).Count();
                // Lists of 2 or 3 must have no item in its old place. Longer ones may keep one,
                // but only the last.
                Assert.True(fixedPoints == 0 || count > 3 && fixedPoints == 1 && list[^1] == count - 1);
            }
        }
    }

    /// <summary>
    /// Win cuts fractions off and WinRounded rounds halves to the even number: 7.5 gives 7 and 8,
    /// 12.5 gives 12 and 12. 0.7f is slightly below 0.7, yet 10 times it must be 7, not 6. The
    /// large stakes have more digits than a float or a double can hold; results beyond the range
    /// stop at long.MaxValue, and NaN gives 0.
    /// </summary>
    [Theory]
    [InlineData(10, 0.7f, 7, 7)]
    [InlineData(15, 0.2f, 3, 3)]
    [InlineData(5, 1.5f, 7, 8)]
    [InlineData(5, 2.5f, 12, 12)]
    [InlineData(100_000_001, 1f, 100_000_001, 100_000_001)]
    [InlineData(9_000_000_000_000_000_001, 1f, 9_000_000_000_000_000_001, 9_000_000_000_000_000_001)]
    [InlineData(9_000_000_000_000_000_000, 39f, long.MaxValue, long.MaxValue)]
    [InlineData(100, float.PositiveInfinity, long.MaxValue, long.MaxValue)]
    [InlineData(100, float.NaN, 0, 0)]
    public void GemsAreExactAtEverySize(long stake, float multiplier, long cut, long rounded)
    {
        Assert.Equal(cut, Orvel.Foundation.Gems.Win(stake, multiplier));
        Assert.Equal(rounded, Orvel.Foundation.Gems.WinRounded(stake, multiplier));
    }

    /// <summary>
    /// Counts how often each index comes up. The result is exact only if draws is a multiple of the
    /// bag's size and the bag is untouched.
    /// </summary>
    private static int[] Tally(RandomDistribution bag, int draws, int values)
    {
        var counts = new int[values];
        for (int i = 0; i < draws; i++)
            counts[bag.GetValue()]++;
        return counts;
    }
}
