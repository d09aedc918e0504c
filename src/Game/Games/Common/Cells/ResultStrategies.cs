// Two ways to decide picks: a result drawn in advance, or hidden mines.
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public enum DecisionType { Deterministic = 0, Random = 1 }

public interface IMineMachine
{
    /// <summary>Puts a gem or a mine under every closed cell that has no result yet.</summary>
    void PresetResults();
}

public interface IMineResultStrategy
{
    DecisionType DecisionType { get; }

    void OnShuffleCompleted();

    /// <summary>Returns how many gems the player can find before a mine ends the round.</summary>
    /// <param name="explodedBombCount">Mines removed by a booster, or hit before a second chance.</param>
    int GetAllowedReveals(int explodedBombCount);

    Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals);

    Task RevealCellAsync(Cell cell, Cell.Result result) => cell.RevealAsync(result, isRevealedByUser: true);
}

/// <summary>Decides at the first pick when a mine will come, whichever cells are picked.</summary>
public sealed class DeterministicResultStrategy(
    IReadOnlyList<float> probabilities, int sampleCount, int gemCount, int cellCount, string distributionKey) : IMineResultStrategy
{
    private const int BoostedDistributionSampleCount = 100;

    private readonly Dictionary<int, CachedRandomDistribution> _distributions = [];

    public DecisionType DecisionType => DecisionType.Deterministic;

    public void OnShuffleCompleted() { }

    public int GetAllowedReveals(int explodedBombCount)
    {
        int activeCellCount = cellCount - explodedBombCount;
        if (gemCount >= activeCellCount)
            return activeCellCount;
        if (!_distributions.TryGetValue(explodedBombCount, out CachedRandomDistribution? bag))
            _distributions[explodedBombCount] = bag = CreateDistribution(explodedBombCount);
        return bag.GetValue();
    }

    public Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals) =>
        reveals >= allowedReveals ? Cell.Result.Bomb : Cell.Result.Gem;

    private CachedRandomDistribution CreateDistribution(int explodedBombCount)
    {
        string key = $"{distributionKey}_bc{explodedBombCount}";
        if (explodedBombCount == 0)
            return DistributorCreation.CreateCachedRandomDistribution([.. probabilities], sampleCount, key, saveThreshold: 1);
        float[] boosted = CreateBoostedProbabilities(cellCount - explodedBombCount);
        return DistributorCreation.CreateCachedRandomDistribution(boosted, BoostedDistributionSampleCount, key, saveThreshold: 1);
    }

    // Raises the chances of finding gems, because a booster has removed mines: only `activeCellCount` cells are left.
    private float[] CreateBoostedProbabilities(int activeCellCount)
    {
        float factor = (float)gemCount / activeCellCount / ((float)gemCount / cellCount);
        float[] boosted = [.. probabilities.Select((probability, i) => i == 0 ? probability : probability * factor)];
        boosted[0] = Math.Max(0, boosted[0] - (boosted.Sum() - probabilities.Sum()));
        return boosted;
    }
}

/// <summary>Hides gems and mines at random under the cells before the first pick, so that the player's choice decides.</summary>
public sealed class NonDeterministicResultStrategy(IMineMachine machine, int gemCount) : IMineResultStrategy
{
    public DecisionType DecisionType => DecisionType.Random;

    public void OnShuffleCompleted() => machine.PresetResults();

    public int GetAllowedReveals(int explodedBombCount) => gemCount;

    public Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals) => cell.CellResult;
}
