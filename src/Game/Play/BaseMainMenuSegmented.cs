// The main screen of a game whose configuration changes with the number of plays: newcomers play on other boards and odds than old hands.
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

    /// <summary>What holds for this player now. Set before the first board is.</summary>
    protected TSegment CurrentSegment { get; private set; } = null!;

    /// <summary>Its place in the model's list.</summary>
    protected int SegmentIndex { get; private set; }

    /// <summary>The segment must not change now, as in the middle of a round of several steps.</summary>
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

    /// <summary>Counts a finished round. True when the segment was looked up anew: the board is to be updated.</summary>
    protected bool ProgressRemainingPlayCount()
    {
        _remainingPlayCountToRefreshSegment--;
        return TryToUpdateSegment(false);
    }

    /// <summary>Looks the segment up when enough rounds were played, or in any case when forced. True when it did, whether or not it found another.</summary>
    protected virtual bool TryToUpdateSegment(bool force)
    {
        if (!force && (IsSegmentUpdateLocked || _remainingPlayCountToRefreshSegment > 0))
            return false;
        List<TSegment> segments = MachineModel?.Segments ?? throw new InvalidOperationException("The game has no configuration.");
        List<TSegment> highestFirst = [.. segments.OrderByDescending(static segment => segment.MinPlayCount)];
        long plays = Account.TotalPlayCount;
        int at = highestFirst.FindIndex(segment => segment.MinPlayCount <= plays);
        if (at < 0)
            throw new InvalidOperationException($"The configuration has no segment for {plays} plays.");
        _remainingPlayCountToRefreshSegment = at == 0 ? int.MaxValue : (int)(highestFirst[at - 1].MinPlayCount - plays);
        CurrentSegment = highestFirst[at];
        SegmentIndex = segments.IndexOf(CurrentSegment);
        return true;
    }
}
