// Rules of Andar Bahar: Andar wins after an odd number of cards, Bahar after an even one.
using Orvel.Play.Chance;

namespace Orvel.Games.Table.AndarBahar;

public static class AndarBaharRules
{
    public const int SideCount = 2, MaxRanges = 6, BagSize = 1000;

    /// <summary>The longest possible deal: all 48 cards of other ranks, then the first match.</summary>
    public const int MaxSideCards = 49;

    public static IReadOnlyList<string> SideNames { get; } = ["ANDAR", "BAHAR"];

    /// <summary>Returns the side that gets the last card if this many are dealt: 0 for Andar, 1 for Bahar.</summary>
    public static int SideOf(int count) => (count - 1) % SideCount;

    /// <summary>Andar (0) if there's a chip on it, otherwise Bahar (1).</summary>
    public static int GetPlayersSide(IReadOnlyList<BetsWithOption> bets) => bets[0].TotalBet > 0 ? 0 : 1;

    /// <summary>Numbers of cards to deal, within the range: odd if Andar wins, even if Bahar does.</summary>
    /// <param name="sideDraw">1 if the player's side wins, 0 if it loses.</param>
    public static int[] GetCandidates(RangeBet range, int playersSide, int sideDraw) =>
        [.. Enumerable.Range(range.Min, range.Max - range.Min + 1).Where(count => SideOf(count) == playersSide == (sideDraw == 1))];

    public static BetsWithOption[] CreateBets(this AndarBaharSegmentModel segment) =>
    [
        .. segment.MultipliersOfSides.Select(static (multiplier, side) => new BetsWithOption(multiplier, new EqualOptionDetail(side, SideNames[side]))),
        .. segment.RangeBets.Select(static range => new BetsWithOption(range.Multiplier, new RangeOptionDetail(range.Min, range.Max))),
    ];

    public static bool WinsAt(this BetOption option, int count) => option.Detail.HasWon(ResultFor(option, count));

    public static long PaysAt(this BetsWithOption option, int count) => option.GetReward(ResultFor(option, count));

    /// <summary>Chances that a deal ends after 0 cards, 1 card and so on.</summary>
    public static double[] GetChances(this AndarBaharSegmentModel segment, int playersSide)
    {
        var chances = new double[MaxSideCards + 1];
        int[] ranges = DistributorCreation.CountResults(segment.RangeWeights, BagSize);
        foreach ((int sideDraw, int sideResults) in DistributorCreation.CountResults(segment.SideWeights, BagSize).Index())
        {
            foreach ((RangeBet range, int rangeResults) in segment.RangeBets.Zip(ranges))
            {
                int[] counts = GetCandidates(range, playersSide, sideDraw);
                foreach (int count in counts)
                    chances[count] += (double)sideResults * rangeResults / BagSize / BagSize / counts.Length;
            }
        }
        return chances;
    }

    /// <summary>
    /// Recalculates a bet's multiplier after the player has interrupted the deal to change their bets; 0 if it can't win any more.
    /// At its old multiplier, a bet on a long deal would be a sure win once the deal is that long.
    /// </summary>
    /// <param name="missed">Number of cards already seen, none of which matched the centre card.</param>
    public static BetsWithOption Reprice(BetOption option, double[] chances, int missed)
    {
        double chanceNow = ChanceAfter(missed);
        double tenths = chanceNow > 0 ? Math.Max(10, Math.Floor(10 * option.Multiplier * ChanceAfter(0) / chanceNow + 1e-4)) : 0;
        return new BetsWithOption((float)(tenths / 10), option.Detail);

        double ChanceAfter(int cards)
        {
            double winning = chances.Index().Skip(cards + 1).Where(chance => option.WinsAt(chance.Index)).Sum(static chance => chance.Item);
            return winning / chances.Skip(cards + 1).Sum();
        }
    }

    /// <summary>Return to player if these bets are placed together, as a share of their total.</summary>
    public static double GetReturn(this AndarBaharSegmentModel segment, IReadOnlyList<BetsWithOption> bets)
    {
        double[] chances = segment.GetChances(GetPlayersSide(bets));
        double expectedPayout = chances.Select((chance, count) => chance * bets.Sum(option => option.PaysAt(count))).Sum();
        return expectedPayout / bets.Sum(static option => option.TotalBet);
    }

    public static IEnumerable<GameReturn> GetReturns(AndarBaharModel model)
    {
        foreach (AndarBaharSegmentModel segment in model.Segments)
        {
            foreach ((int index, BetsWithOption option) in segment.CreateBets().Index())
                yield return Count(option.Detail.Name!, (index, model.Bets[0]));
            yield return Count("most on BAHAR, steered by least on ANDAR", (0, model.Bets.Min()), (1, model.Bets.Max()));

            GameReturn Count(string name, params (int Index, long Chip)[] chips)
            {
                BetsWithOption[] bets = segment.CreateBets();
                foreach ((int index, long chip) in chips)
                    bets[index].PlaceBet(chip);
                return new GameReturn($"{name}, from {segment.MinPlayCount} plays", segment.GetReturn(bets));
            }
        }
    }

    private static int ResultFor(BetOption option, int count) => option.Detail.BetType switch
    {
        BetType.Equal => SideOf(count),
        BetType.Range => count,
        _ => throw new ArgumentOutOfRangeException(nameof(option), option.Detail.BetType, message: null),
    };
}
