// Rules of Roulette: what bets pay, and their return to player.
using static Orvel.Games.Table.Roulette.RouletteWheelUtils;

namespace Orvel.Games.Table.Roulette;

public static class RouletteRules
{
    /// <summary>
    /// An anchor that doesn't suit the type isn't rejected here: it gives a bet that covers no
    /// numbers.
    /// </summary>
    public static BetsWithOption CreateBet(RouletteBetType type, int anchor, string name = "") =>
        new(GetDefaultMultiplier(type), new SetOptionDetail(GetCoveredNumbers(type, anchor), name));

    public static long[] PayoutsByPocket(IEnumerable<BetsWithOption> bets)
    {
        BetsWithOption[] placed = [.. bets.Where(static option => option.TotalBet > 0)];
        // The index is the pocket itself, with 00 at 37, so the array has 38 entries, and pockets
        // that no placed bet covers hold 0.
        return [.. Numbers(0, DoubleZero).Select(pocket => placed.Sum(option => option.GetReward(pocket)))];
    }

    /// <summary>Return to player of these bets, as a share of the stake.</summary>
    public static double GetReturn(this RouletteSegmentModel segment, params IReadOnlyList<BetsWithOption> bets)
    {
        // The stake must be above zero, since the expected payout is divided by it. With even
        // chances, a straight bet paying 36 times its stake returns 36 / 38, about 0.947.
        long stake = bets.Sum(static option => option.TotalBet);
        long[] payouts = PayoutsByPocket(bets);
        double[] chances = RouletteOutcomeSampler.GetWeights(payouts, stake, segment.RTP, segment.MaxWeightRatio);
        return chances.Zip(payouts, static (chance, payout) => chance * payout).Sum() / stake;
    }

    public static IEnumerable<GameReturn> GetReturns(RouletteModel model)
    {
        foreach (RouletteSegmentModel segment in model.Segments)
        {
            foreach (RouletteBetType type in Enum.GetValues<RouletteBetType>())
            {
                // Anchor 1 is valid for each type except SplitDoubleZero, which accepts only 2 or
                // 3 and would otherwise cover nothing and return 0.
                BetsWithOption option = CreateBet(type, type == RouletteBetType.SplitDoubleZero ? 2 : 1);
                // Min throws if the model has no chips, and only once the caller enumerates the
                // results, because this is an iterator.
                option.PlaceBet(model.Bets.Min());
                yield return new GameReturn($"{type}, from {segment.MinPlayCount} plays", segment.GetReturn(option));
            }
        }
    }
}
