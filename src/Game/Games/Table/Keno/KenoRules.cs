// Rules of Keno: draws the winning numbers and calculates the return to player.
using Orvel.Play.Chance;

namespace Orvel.Games.Table.Keno;

public static class KenoRules
{
    public static float[] GetWeights(this KenoHitModel table) => [.. table.HitChances.Select(static hit => hit.Probability)];

    /// <summary>Counts how often 0 hits, 1 hit and so on occur in a full shuffle bag.</summary>
    /// <param name="sampleCount">Number of results in the shuffle bag.</param>
    public static int[] CountResults(this KenoHitModel table, int sampleCount) => DistributorCreation.CountResults(table.GetWeights(), sampleCount);

    /// <summary>Draws the winning numbers in random order.</summary>
    /// <param name="hits">Number of the player's picks to include.</param>
    public static List<int> DrawNumbers(IReadOnlyList<int> picks, int hits, int drawCount, int boardSize)
    {
        List<int> numbers = [.. EnumerableUtils.Shuffle(picks.Order()).Take(hits)];
        numbers.AddRange(EnumerableUtils.Shuffle(Enumerable.Range(1, boardSize).Except(picks)).Take(drawCount - numbers.Count));
        EnumerableUtils.Shuffle(numbers);
        return numbers;
    }

    /// <summary>Return to player, as a share of the bet.</summary>
    /// <param name="sampleCount">Size of the shuffle bag that decides the hits; a small one rounds their chances.</param>
    public static double GetReturn(this KenoHitModel table, int picks, int sampleCount, long bet)
    {
        int[] counts = table.CountResults(sampleCount);
        return counts.Select((count, hits) => (double)count * Gems.Win(bet, table.HitChances[Math.Min(hits, picks)].Multiplier)).Sum() / counts.Sum() / bet;
    }

    /// <summary>Lists returns to player by board and risk, for the worst and best number of picks.</summary>
    public static IEnumerable<GameReturn> GetReturns(KenoModel model)
    {
        foreach (KenoSegmentModel segment in model.Segments)
            foreach ((int boardIndex, KenoBoardModel board) in segment.Boards.Index())
                foreach ((int riskIndex, KenoRiskModel risk) in board.Risks.Index())
                {
                    double[] shares =
                    [
                        .. from table in risk.SelectionCounts.Index()
                           from bet in model.Bets
                           select table.Item.GetReturn(table.Index + 1, model.DistributionSampleCount, bet),
                    ];
                    string name = $"{board.BoardSize} numbers, risk {riskIndex + 1}";
                    yield return new GameReturn($"{name}, worst picks", shares.Min(), boardIndex, riskIndex);
                    yield return new GameReturn($"{name}, best picks", shares.Max(), boardIndex, riskIndex);
                }
    }
}
