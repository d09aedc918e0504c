// What a board pays back, counted over the very deck that the machine deals.
using Orvel.Play.Chance;

namespace Orvel.Games.Plinko;

public static class PlinkoOdds
{
    public const int DeckSize = 1000;

    public static IEnumerable<GameReturn> GetReturns(PlinkoModel model) =>
        from board in model.BoardModels
        from risk in Enumerable.Range(0, board.ChanceItems[0].SlotModels!.Count)
        select new GameReturn($"{board.RowCount} rows, risk {risk + 1}", GetReturn(model, board, risk), model.BoardModels.IndexOf(board), risk);

    /// <summary>How many cards of the deck each slot has, for a player of no matter how many plays.</summary>
    public static int[] GetDeck(PlinkoModel model, PlinkoBoardModel board, int riskIndex)
    {
        float[] weights = board.WinPercentages is { Count: > 0 } tiers ? tiers[0].Probabilities[riskIndex] : Array.ConvertAll(BasePlinkoMachine.GetProbabilities(board.RowCount + 1, 0.75), static chance => (float)chance);
        return RandomDistribution.ComputeCounts(DistributorCreation.GenerateIds(weights.Length), weights, DeckSize * model.SampleFactor);
    }

    /// <summary>The part of all stakes that comes back. Wins are cut to whole gems, so a small bet may get less than a large one.</summary>
    public static double GetReturn(PlinkoModel model, PlinkoBoardModel board, int riskIndex, long bet = 100)
    {
        int[] cards = GetDeck(model, board, riskIndex);
        long won = board.GetSlotsByRisk(riskIndex).Select((slot, i) => Gems.Win(bet, slot.Multiplier) * cards[i]).Sum();
        return won / ((double)bet * cards.Sum());
    }
}
