// A deal is one number, the count of side cards up to the match: what it pays, how likely it is, and the odds of a stopped one.
using Orvel.Play.Chance;

namespace Orvel.Games.Table.AndarBahar;

public static class AndarBaharRules
{
    public const int SideCount = 2, MostRanges = 6, DeckSize = 1000;

    /// <summary>All 48 cards of other ranks, and the match.</summary>
    public const int MostCards = 49;

    public static IReadOnlyList<string> SideNames { get; } = ["ANDAR", "BAHAR"];

    /// <summary>Where the card of this number falls.</summary>
    public static int SideOf(int count) => (count - 1) % SideCount;

    public static int GetPlayersSide(IReadOnlyList<BetsWithOption> bets) => bets[0].TotalBet > 0 ? 0 : 1;

    /// <param name="sideDraw">1 when the player's side is to win.</param>
    public static int[] GetCandidates(RangeBet range, int playersSide, int sideDraw) =>
        [.. Enumerable.Range(range.Min, range.Max - range.Min + 1).Where(count => SideOf(count) == playersSide == (sideDraw == 1))];

    public static BetsWithOption[] CreateBets(this AndarBaharSegmentModel segment) =>
    [
        .. segment.MultipliersOfSides.Select(static (multiplier, side) => new BetsWithOption(multiplier, new EqualOptionDetail(side, SideNames[side]))),
        .. segment.RangeBets.Select(static range => new BetsWithOption(range.Multiplier, new RangeOptionDetail(range.Min, range.Max))),
    ];

    public static bool WinsAt(this BetOption option, int count) => option.Detail.HasWon(ResultFor(option, count));

    public static long PaysAt(this BetsWithOption option, int count) => option.GetReward(ResultFor(option, count));

    /// <summary>The chance of each count, over the decks that are dealt.</summary>
    public static double[] GetChances(this AndarBaharSegmentModel segment, int playersSide)
    {
        var chances = new double[MostCards + 1];
        int[] ranges = DistributorCreation.CountCards(segment.RangeWeights, DeckSize);
        foreach ((int sideDraw, int sideCards) in DistributorCreation.CountCards(segment.SideWeights, DeckSize).Index())
        {
            foreach ((RangeBet range, int rangeCards) in segment.RangeBets.Zip(ranges))
            {
                int[] counts = GetCandidates(range, playersSide, sideDraw);
                foreach (int count in counts)
                    chances[count] += (double)sideCards * rangeCards / DeckSize / DeckSize / counts.Length;
            }
        }
        return chances;
    }

    /// <summary>
    /// The option for a player who has seen so many cards miss: it returns no more than before the first. At the old odds, the last
    /// range would be a sure win once the deal has reached it. What can't win any more pays 0, and no win is less than its stake.
    /// </summary>
    public static BetsWithOption Reprice(BetOption option, double[] chances, int missed)
    {
        double now = ChanceAfter(missed);
        double tenths = now > 0 ? Math.Max(10, Math.Floor(10 * option.Multiplier * ChanceAfter(0) / now + 1e-4)) : 0;
        return new BetsWithOption((float)(tenths / 10), option.Detail);

        double ChanceAfter(int cards) => chances.Index().Skip(cards + 1).Where(one => option.WinsAt(one.Index)).Sum(static one => one.Item) / chances.Skip(cards + 1).Sum();
    }

    /// <summary>The share of the chips on these options that comes back in the long run.</summary>
    public static double GetReturn(this AndarBaharSegmentModel segment, IReadOnlyList<BetsWithOption> bets) =>
        segment.GetChances(GetPlayersSide(bets)).Select((chance, count) => chance * bets.Sum(option => option.PaysAt(count))).Sum() / bets.Sum(static option => option.TotalBet);

    public static IEnumerable<GameReturn> GetReturns(AndarBaharModel model)
    {
        foreach (AndarBaharSegmentModel segment in model.Segments)
        {
            foreach ((int index, BetsWithOption option) in segment.CreateBets().Index())
                yield return Count(option.Detail.Name!, (index, model.Bets[0]));
            yield return Count("most on BAHAR, steered by least on ANDAR", (0, model.Bets[0]), (1, model.Bets[^1]));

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
        _ => throw new ArgumentOutOfRangeException(nameof(option), option.Detail.BetType, null),
    };
}
