// Main screen for games with different boards and odds for beginners and regular players.
using Orvel.App.Models;
using Orvel.Ui.Controls;

namespace Orvel.Play;

public abstract class BaseMainMenuSegmented<TMachineModel, TSegment, TControlGroup, TMachine> : BaseMainMenu<TMachineModel, TControlGroup, TMachine>
    where TMachineModel : PlayCountSegmentedModelContainer<TSegment>
    where TSegment : PlayCountSegmentedModel
    where TControlGroup : GameControlGroup
    where TMachine : BaseMachine
{
    private int _remainingPlayCountToRefreshSegment;

    /// <summary>The player's current boards and odds, which change with the number of rounds played.</summary>
    protected TSegment CurrentSegment { get; private set; } = null!;

    /// <summary>Index of the current segment, a set of boards and odds, in the configured list `Segments`.</summary>
    protected int SegmentIndex { get; private set; }

    /// <summary>True while the player keeps their boards and odds (segment), for example during a booster.</summary>
    protected virtual bool IsSegmentUpdateLocked => false;

    protected override void UpdateConfig()
    {
        TryToUpdateSegment(true);
        base.UpdateConfig();
    }

    protected override void UpdateBoard()
    {
        TryToUpdateSegment(false);
        base.UpdateBoard();
    }

    /// <summary>Counts down the rounds until a player's boards and odds change. Call it after each round, and set up the new board if it returns true.</summary>
    protected bool ProgressRemainingPlayCount()
    {
        _remainingPlayCountToRefreshSegment--;
        return TryToUpdateSegment(false);
    }

    /// <summary>Selects boards and odds by how often the player has played; false if they needn't change.</summary>
    /// <param name="force">True to select them even if no change is due.</param>
    protected virtual bool TryToUpdateSegment(bool force)
    {
        if (!force && (IsSegmentUpdateLocked || _remainingPlayCountToRefreshSegment > 0))
            return false;
        List<TSegment> segments = MachineModel?.Segments ?? throw new InvalidOperationException("The game has no configuration.");
        List<TSegment> highestFirst = [.. segments.OrderByDescending(static segment => segment.MinPlayCount)];
        long plays = Account.TotalPlayCount;
        int index = highestFirst.FindIndex(segment => segment.MinPlayCount <= plays);
        if (index < 0)
            throw new InvalidOperationException($"The configuration has no segment for {plays} plays.");
        _remainingPlayCountToRefreshSegment = index == 0 ? int.MaxValue : (int)(highestFirst[index - 1].MinPlayCount - plays);
        CurrentSegment = highestFirst[index];
        SegmentIndex = segments.IndexOf(CurrentSegment);
        return true;
    }
}
