// Who decides a pick: a deck that says how far the round gets, or mines that really lie on the board.
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public enum DecisionType { Deterministic = 0, Random = 1 }

public interface IMineMachine
{
    /// <summary>Lays a gem or a mine under every closed cell that has none.</summary>
    void PresetResults();
}

public interface IMineResultStrategy
{
    DecisionType DecisionType { get; }

    void OnShuffleCompleted();

    /// <summary>How many gems the round may find.</summary>
    /// <param name="explodedBombCount">The mines that are no longer hidden on the board.</param>
    int GetAllowedReveals(int explodedBombCount);

    Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals);

    Task RevealCellAsync(Cell cell, Cell.Result result) => cell.RevealAsync(result, isRevealedByUser: true);
}

/// <summary>One card says how many picks are gems, whichever cells they are. There is a deck for each number of mines that are out of play.</summary>
public sealed class DeterministicResultStrategy(IReadOnlyList<float> probabilities, int sampleCount, int gemCount, int cellCount, string distributionKey) : IMineResultStrategy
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
        if (!_distributions.TryGetValue(explodedBombCount, out CachedRandomDistribution? deck))
            _distributions[explodedBombCount] = deck = CreateDistribution(explodedBombCount);
        return deck.GetValue();
    }

    public Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals) => reveals >= allowedReveals ? Cell.Result.Bomb : Cell.Result.Gem;

    private CachedRandomDistribution CreateDistribution(int explodedBombCount) => DistributorCreation.CreateCachedRandomDistribution(
        explodedBombCount == 0 ? [.. probabilities] : CreateBoostedProbabilities(cellCount - explodedBombCount),
        explodedBombCount == 0 ? sampleCount : BoostedDistributionSampleCount, $"{distributionKey}_bc{explodedBombCount}", saveThreshold: 1);

    // Gems lie thicker now: every round that finds some gains, at the cost of those that find none, as far as there are any.
    private float[] CreateBoostedProbabilities(int activeCellCount)
    {
        float factor = (float)gemCount / activeCellCount / ((float)gemCount / cellCount);
        float[] boosted = [.. probabilities.Select((probability, i) => i == 0 ? probability : probability * factor)];
        boosted[0] = Math.Max(0, boosted[0] - (boosted.Sum() - probabilities.Sum()));
        return boosted;
    }
}

/// <summary>The mines are laid ahead, and a pick finds what lies under its cell.</summary>
public sealed class NonDeterministicResultStrategy(IMineMachine machine, int gemCount) : IMineResultStrategy
{
    public DecisionType DecisionType => DecisionType.Random;

    public void OnShuffleCompleted() => machine.PresetResults();

    public int GetAllowedReveals(int explodedBombCount) => gemCount;

    public Cell.Result DetermineCellResult(Cell cell, int reveals, int allowedReveals) => cell.CellResult;
}
