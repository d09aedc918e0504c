// Calculates how much each Plinko board pays back on average.
using Orvel.Play.Chance;

namespace Orvel.Games.Plinko;

public static class PlinkoOdds
{
    public const int BagSize = 1000;

    public static IEnumerable<GameReturn> GetReturns(PlinkoModel model) =>
        from board in model.BoardModels
        from risk in Enumerable.Range(0, board.ChanceItems[0].SlotModels!.Count)
        select new GameReturn($"{board.RowCount} rows, risk {risk + 1}", GetReturn(model, board, risk), model.BoardModels.IndexOf(board), risk);

    /// <summary>Counts each slot in the shuffled list that decides where new players' chips land.</summary>
    public static int[] CountResults(PlinkoModel model, PlinkoBoardModel board, int riskIndex)
    {
        float[] weights = board.WinPercentages is { Count: > 0 } tiers
            ? tiers[0].Probabilities[riskIndex]
            : Array.ConvertAll(BasePlinkoMachine.GetProbabilities(board.RowCount + 1, 0.75), static chance => (float)chance);
        return RandomDistribution.ComputeCounts(DistributorCreation.GenerateIds(weights.Length), weights, BagSize * model.SampleFactor);
    }

    /// <summary>Average payout per gem bet, with wins rounded down to whole gems.</summary>
    public static double GetReturn(PlinkoModel model, PlinkoBoardModel board, int riskIndex, long bet = 100)
    {
        int[] counts = CountResults(model, board, riskIndex);
        long won = board.GetSlotsByRisk(riskIndex).Select((slot, i) => Gems.Win(bet, slot.Multiplier) * counts[i]).Sum();
        return won / ((double)bet * counts.Sum());
    }
}
