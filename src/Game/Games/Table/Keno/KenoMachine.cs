// The board of numbers: takes the player's picks and reveals the winning numbers.
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Services.Notifications;
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Revealing and Completed both count as running in SetState, so the picks stay locked after a
/// round until Reset returns the machine to ReadyToPlay.
/// </summary>
public enum KenoMachineState { Preparing = -1, ReadyToPlay = 0, Revealing = 1, Completed = 2 }

public sealed class KenoMachine(GridLayout grid, KenoEffects effects) : BaseMachine
{
    private const float ResultSeconds = 1;

    /// <summary>
    /// The cell for number n is at index n - 1. CellOf and the numbering in Reset both rely on this
    /// order.
    /// </summary>
    private readonly List<KenoNumberCell> _numberCells = [];
    private readonly List<int> _selectedNumbers = [];
    /// <summary>
    /// Keyed by the number of picks, from 1 to MaxSelectionCount. There is no entry for zero picks,
    /// so SelectWinningNumbers may run only while CanPlay is true.
    /// </summary>
    private readonly Dictionary<int, CachedRandomDistribution> _distributions = [];
    private readonly ObjectPool<KenoNumberCell> _cellPool = new(KenoNumberCell.Build, grid.Object, 1, KenoBoardModel.LargestSize);
    /// <summary>
    /// Entry i is the pay table for i + 1 picks, so the length of the list is also the highest
    /// number of picks allowed.
    /// </summary>
    private List<KenoHitModel> _selectionCounts = [];
    private List<int> _winningNumbers = [];
    private KenoModel _model = null!;
    private int _drawCount, _boardSize;

    public event Action<KenoMachineState>? StateChanged;

    /// <summary>Raised when the player picks or removes a number. Passes how many numbers are picked.</summary>
    public event Action<int>? NumberSelectionChanged;

    /// <summary>Raised when a hit is revealed, with the number of hits so far.</summary>
    public event Action<int>? NumberCellHit;

    public event Action<int>? MaxSelectionCountChanged;

    public IReadOnlyList<KenoNumberCell> NumberCells => _numberCells;

    /// <summary>The player's picks, in the order they were made.</summary>
    public IReadOnlyList<int> SelectedNumbers => _selectedNumbers;

    /// <summary>The winning numbers, in the order in which the balls appear.</summary>
    public IReadOnlyList<int> WinningNumbers => _winningNumbers;

    public int SelectedCellsCount => _selectedNumbers.Count;
    public int MaxSelectionCount => _selectionCounts.Count;
    /// <summary>
    /// Correct as soon as SelectWinningNumbers has run, before any ball is shown, which lets the
    /// menu fix the reward first. Reset keeps the old winning numbers, so between rounds this still
    /// compares the picks with the last draw.
    /// </summary>
    public int MatchedNumberCount => _selectedNumbers.Count(_winningNumbers.Contains);
    public bool CanPlay => SelectedCellsCount > 0;

    /// <summary>
    /// The fields are set first because the steps below read them, and Reset comes last because it
    /// needs the new cells and limits. MaxSelectionCountChanged is raised before Reset trims the
    /// picks, so during that event SelectedCellsCount can still exceed the new maximum.
    /// </summary>
    public void Setup(KenoModel model, int segmentIndex, int boardIndex, int riskIndex)
    {
        KenoSegmentModel segment = model.Segments[segmentIndex];
        KenoBoardModel board = segment.Boards[boardIndex];
        _model = model;
        _selectionCounts = board.Risks[riskIndex].SelectionCounts;
        _drawCount = board.DrawCount;
        _boardSize = board.BoardSize;
        CreateNumberCells(_boardSize);
        MaxSelectionCountChanged?.Invoke(MaxSelectionCount);
        CreateDistributions(segment.MinPlayCount, boardIndex, riskIndex);
        Reset();
    }

    /// <summary>Clears the last result, but keeps the picks, unless a newly chosen board or risk forbids them.</summary>
    public void Reset()
    {
        SetState(KenoMachineState.Preparing);
        // Drops the numbers that the board lacks, then keeps the earliest picks up to the maximum.
        // With 40 numbers and at most 2 picks, 45, 3, 12, 7 becomes 3, 12. The result must be an
        // array, since a lazy query would read the list after it is cleared.
        int[] kept = [.. _selectedNumbers.Where(number => number <= _boardSize).Take(MaxSelectionCount)];
        _selectedNumbers.Clear();
        _selectedNumbers.AddRange(kept);
        // Setup deselects each cell, so the kept picks can be marked only after this loop.
        foreach ((int index, KenoNumberCell cell) in _numberCells.Index())
            cell.Setup(index + 1);
        foreach (int number in kept)
            CellOf(number).SetSelected(true, animate: false);
        effects.Rest();
        AnnouncePicks();
        SetState(KenoMachineState.ReadyToPlay);
    }

    /// <summary>
    /// Three picks with two hits read _selectionCounts[2].HitChances[2]. KenoRiskModel.Check
    /// demands at least one entry more than there are picks, so a full match has its entry too.
    /// Without picks there is no table to read, and the result is 0.
    /// </summary>
    public float GetMultiplier(int hitCount) => CanPlay ? _selectionCounts[SelectedCellsCount - 1].HitChances[hitCount].Multiplier : 0;

    /// <summary>Decides the winning numbers without showing them.</summary>
    public void SelectWinningNumbers() =>
        _winningNumbers = KenoRules.DrawNumbers(_selectedNumbers, _distributions[SelectedCellsCount].GetValue(), _drawCount, _boardSize);

    /// <summary>
    /// Needs SelectWinningNumbers first, since it only reveals what was decided there. If an
    /// awaited step throws, Completed is not reached, and the board stays locked until Reset.
    /// </summary>
    public async Task Play(CancellationToken token)
    {
        // Remove the notice about the maximum number of picks, which would cover the drum.
        InGameNotification.RemoveNotificationByUniqeId("KENO.WARNING.MAX_SELECTION");
        SetState(KenoMachineState.Revealing);
        await effects.OpenAsync(_winningNumbers.Count, token);
        await HighlightNumberCells(token);
        SetState(KenoMachineState.Completed);
    }

    private KenoNumberCell CellOf(int number) => _numberCells[number - 1];

    private void CreateNumberCells(int count)
    {
        // The pool can hand out the same cells again. A handler left on a cell would then run
        // twice for one tap, and the second run would undo the pick.
        _numberCells.ForEach(cell => cell.Clicked -= OnNumberCellClicked);
        _numberCells.Clear();
        _cellPool.ResetPool();
        _numberCells.AddRange(_cellPool.GetObjects(count).OfType<KenoNumberCell>());
        _numberCells.ForEach(cell => cell.Clicked += OnNumberCellClicked);
        grid.FitCells(grid.Object, count);
        grid.Rebuild();
    }

    /// <summary>
    /// Prepares one distribution of hit counts for each possible number of picks. Its name combines
    /// the segment's MinPlayCount, board, risk and picks, such as "keno_s10_b2_r1_sc4", so that
    /// different pay tables don't share a name.
    /// </summary>
    private void CreateDistributions(long minPlayCount, int boardIndex, int riskIndex)
    {
        _distributions.Clear();
        for (int picks = 1; picks <= MaxSelectionCount; picks++)
            _distributions[picks] = DistributorCreation.CreateCachedRandomDistribution(
                _selectionCounts[picks - 1].GetWeights(), _model.DistributionSampleCount, $"keno_s{minPlayCount}_b{boardIndex}_r{riskIndex}_sc{picks}", 1);
    }

    private void SetState(KenoMachineState state)
    {
        IsRunning = state is KenoMachineState.Revealing or KenoMachineState.Completed;
        // IsReadyToUse keeps its value while a round runs and turns false only when the next Reset
        // enters Preparing. Both flags are set before the event, so its listeners read the new
        // values.
        if (!IsRunning)
            IsReadyToUse = state == KenoMachineState.ReadyToPlay;
        StateChanged?.Invoke(state);
    }

    internal void OnNumberCellClicked(KenoNumberCell cell)
    {
        if (IsRunning)
            return;
        // Only adding is limited: at the maximum, a picked number can still be removed to make
        // room for another.
        if (!cell.IsSelected && SelectedCellsCount >= MaxSelectionCount)
        {
            InGameNotification.AddWithLocalizationUnique("KENO.WARNING.MAX_SELECTION");
            return;
        }
        // Remove returns false if the number wasn't picked, so these two statements toggle it and
        // a number can't be listed twice. A new pick goes to the end, which keeps the order for
        // Reset.
        if (!_selectedNumbers.Remove(cell.Number))
            _selectedNumbers.Add(cell.Number);
        InGameNotification.RemoveNotificationByUniqeId("KENO.WARNING.SELECT_NUMBER");
        cell.SetSelected(!cell.IsSelected, animate: true);
        effects.Nod();
        AnnouncePicks();
    }

    private void AnnouncePicks()
    {
        effects.ShowPicks(SelectedCellsCount, MaxSelectionCount);
        NumberSelectionChanged?.Invoke(SelectedCellsCount);
    }

    // Lets a ball fly to each winning number, then marks the number.
    private async Task HighlightNumberCells(CancellationToken token)
    {
        int hits = 0;
        foreach ((int index, int number) in _winningNumbers.Index())
        {
            KenoNumberCell cell = CellOf(number);
            await effects.ThrowAsync(cell, index + 1, _model.AnimationDuration, token);
            cell.SetCellState(cell.IsSelected ? KenoNumberCellState.Hit : KenoNumberCellState.Drawn, animate: true);
            // SetCellState changes the look but not IsSelected, so this still tells whether the
            // player picked the number.
            if (!cell.IsSelected)
                continue;
            effects.CheerHit(cell, ++hits);
            NumberCellHit?.Invoke(hits);
        }
        await Frame.Delay(_model.AnimationDuration, token);
        // A pick counts as missed only once all the balls are out, so the misses are marked
        // together after the loop.
        foreach (int number in _selectedNumbers.Except(_winningNumbers))
            CellOf(number).SetCellState(KenoNumberCellState.NotDrawn, animate: true);
        // The hits counted here equal MatchedNumberCount, so the multiplier shown is the one that
        // the menu used for the reward.
        effects.Close(hits, GetMultiplier(hits));
        // Holds back Completed, and with it the menu's result, for a moment after the effects
        // close.
        await Frame.Delay(ResultSeconds, token);
    }
}
