// Takes each roll from a shuffle bag, so that the results match their chances.
using Orvel.Play.Chance;

namespace Orvel.Games.Table.SicBo;

public sealed class SicBoOutcomeSampler
{
    public const int DieFaceCount = 6, OutcomeCount = 216, SampleCount = 1000;

    private readonly CachedRandomDistribution _distribution;
    private readonly int[][] _outcomes;

    public SicBoOutcomeSampler(List<DiceChanceItem>? diceChanceItems, int segmentIndex)
    {
        (_outcomes, float[] weights) = Split(diceChanceItems);
        _distribution = DistributorCreation.CreateCachedRandomDistribution(weights, SampleCount, $"sicbo_outcomes_{segmentIndex}", 1);
    }

    public static List<DiceChanceItem> CreateUniformDiceChanceItems() => [.. Enumerable.Range(0, OutcomeCount)
        .Select(static i => new DiceChanceItem { DiceNumbers = [1 + i / 36, 1 + i / 6 % 6, 1 + i % 6], WinProbability = 1f / OutcomeCount })];

    /// <summary>Counts how often each possible roll occurs in the shuffled list that rounds take their dice from.</summary>
    public static (int[] Dice, int Count)[] CountResults(List<DiceChanceItem>? diceChanceItems)
    {
        (int[][] outcomes, float[] weights) = Split(diceChanceItems);
        return [.. outcomes.Zip(DistributorCreation.CountResults(weights, SampleCount))];
    }

    public int[] Roll() => _outcomes[_distribution.GetValue()];

    private static (int[][] Outcomes, float[] Weights) Split(List<DiceChanceItem>? items)
    {
        items = items is { Count: > 0 } ? items : CreateUniformDiceChanceItems();
        return ([.. items.Select(static item => item.DiceNumbers.ToArray())], [.. items.Select(static item => item.WinProbability)]);
    }
}
