// Two ways to decide whether an opened cell wins: in advance, or by where mines are hidden.
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public enum DecisionType { Deterministic = 0, Random = 1 }

public interface IMineMachine
{
    /// <summary>Hides gems and mines under the closed cells, so that the player's next choice matters.</summary>
    void PresetResults();
}

public interface IMineResultStrategy
{
    DecisionType DecisionType { get; }

    void OnShuffleCompleted();

    /// <summary>Sets a limit in advance: after this many gems, the next cell is a mine.</summary>
    /// <param name="explodedBombCount">Mines already gone: removed by a booster, or hit but forgiven by a second chance.</param>
    int GetAllowedReveals(int explodedBombCount);

    Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals);

    Task RevealCellAsync(Cell cell, Cell.Result result) => cell.RevealAsync(result, isRevealedByUser: true);
}

/// <summary>Decides before the first cell opens how many will win, whichever cells the player chooses.</summary>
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

/// <summary>No result is decided in advance: the player wins by choosing cells without hidden mines.</summary>
public sealed class NonDeterministicResultStrategy(IMineMachine machine, int gemCount) : IMineResultStrategy
{
    public DecisionType DecisionType => DecisionType.Random;

    public void OnShuffleCompleted() => machine.PresetResults();

    public int GetAllowedReveals(int explodedBombCount) => gemCount;

    public Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals) => cell.CellResult;
}
