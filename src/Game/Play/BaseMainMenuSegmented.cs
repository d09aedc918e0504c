// Main screen for games whose boards and odds depend on the number of plays.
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

    /// <summary>Boards and odds for the player's number of plays.</summary>
    protected TSegment CurrentSegment { get; private set; } = null!;

    /// <summary>Index of <see cref="CurrentSegment"/> in the model's list.</summary>
    protected int SegmentIndex { get; private set; }

    /// <summary>True while the boards and odds mustn't change, as during a long round or an active booster.</summary>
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

    /// <summary>Counts a finished round; true if the player now gets other boards or odds.</summary>
    protected bool ProgressRemainingPlayCount()
    {
        _remainingPlayCountToRefreshSegment--;
        return TryToUpdateSegment(false);
    }

    /// <summary>Selects the boards and odds for the player's number of plays; false if they stay.</summary>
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
