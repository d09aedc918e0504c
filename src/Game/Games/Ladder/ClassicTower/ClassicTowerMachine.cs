// The tower's rows of doors, which the player opens from the bottom up.
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Ladder.ClassicTower;

public sealed class ClassicTowerMachine : BaseMineLogicMachine<ClassicTowerModel, ClassicTowerSegmentModel>
{
    private const float ScrollDuration = 0.3f, LongScrollDuration = 0.6f;

    /// <summary>Number of rows that stay visible below the current row after scrolling.</summary>
    private const int ScrollRowOffset = 1;

    /// <summary>The view scrolls up when fewer rows than this are visible above the current one.</summary>
    private const int ScrollTriggerThreshold = 2;

    private int _currentBottomVisibleRow;

    public required ScrollView ScrollRect { get; init; }
    public required Keep Keep { get; init; }

    public ClassicTowerBoardModel BoardModel => Model.Segments[SegmentIndex].Boards[BoardIndex];
    public ClassicTowerRiskModel RiskModel => BoardModel.Risks[RiskIndex];
    public int ColumnCount => BoardModel.ColumnCount;
    public int TotalRowCount => BoardModel.RowCount;
    public float RowHeight => GridLayoutGroup.CellSize.Y + GridLayoutGroup.Spacing.Y;

    /// <summary>Number of mines per row, not on the whole board.</summary>
    public override int MineCount => RiskModel.MineCountByRow;

    public override int GemCount => ColumnCount - MineCount;
    public override int CellCount => TotalRowCount * ColumnCount;
    public override int MaxRevealCount => TotalRowCount;
    public override MineChanceModel ChanceModel => RiskModel.ChanceModel;
    public override string DistributionKey => $"ct_b{BoardIndex}_r{RiskIndex}_c{ColumnCount}_rc{TotalRowCount}";
    public override List<Cell> PlayableCells => GetSelectableCellsInRow(GemReveals);

    /// <summary>Cells of a row; row 0 is the lowest.</summary>
    public List<Cell> GetCellsInRow(int rowIndex) => [.. ActiveCells.Skip(rowIndex * ColumnCount).Take(ColumnCount)];

    public List<Cell> GetSelectableCellsInRow(int rowIndex) =>
        GetCellsInRow(rowIndex).FindAll(static cell => cell is { CurrentState: Cell.State.Hidden, Button.Interactable: true });

    public int GetRowIndex(Cell cell)
    {
        int index = ActiveCells.IndexOf(cell);
        return index < 0 ? -1 : index / ColumnCount;
    }

    /// <summary>The row that contains the cell; empty if the cell isn't on the board.</summary>
    public List<Cell> GetCellsInSameRow(Cell cell)
    {
        int row = GetRowIndex(cell);
        return row < 0 ? [] : GetCellsInRow(row);
    }

    public int GetVisibleRowCount() => Math.Max(1, (int)((ScrollRect.Viewport.Height + GridLayoutGroup.Spacing.Y) / RowHeight));

    public override void Generate()
    {
        base.Generate();
        // Order the rows from top to bottom, as the grid layout expects.
        for (int row = TotalRowCount - 1; row >= 0; row--)
        {
            foreach (Cell cell in GetCellsInRow(row))
            {
                cell.Object.MoveToFront();
                cell.SetStateImmediately(row == 0 ? Cell.State.Hidden : Cell.State.Inactive);
            }
        }
        GridLayoutGroup.Rebuild();
        Keep.Reset();
        _currentBottomVisibleRow = 0;
        ScrollTo(0, LongScrollDuration);
    }

    public override void PresetResults()
    {
        foreach (Cell[] row in ActiveCells.Chunk(ColumnCount))
            FillRow(row);
    }

    /// <summary>After a second chance, the player stays on the same row and can pick another door.</summary>
    public override async Task<bool> ContinueGame(Cell.Result result)
    {
        if (!await base.ContinueGame(result))
            return false;
        Keep.ClimbTo(GemReveals);
        await ScrollToRowIfNeeded(GemReveals);
        await Task.WhenAll(ClosedCellsInRow(GemReveals).Select(static cell => cell.SetState(Cell.State.Hidden))).WaitAsync(RoundToken);
        ConfigureCellInteractable(true);
        RemainingMineCount = MineCount;
        return true;
    }

    protected override void PrepareContainer()
    {
        GridLayoutGroup.Columns = ColumnCount;
        GridLayoutGroup.CellSize = GridLayoutGroup.CellSize with { X = (CellContainer.Width - GridLayoutGroup.Spacing.X * (ColumnCount - 1)) / ColumnCount };
        Keep.BuildFloors(TotalRowCount, ColumnCount, ChanceModel);
    }

    protected override Task Shuffle()
    {
        Keep.StartRound();
        return Task.CompletedTask;
    }

    protected override void ProcessPostReveal(Cell cell, Cell.Result result)
    {
        base.ProcessPostReveal(cell, result);
        foreach (Cell other in GetCellsInSameRow(cell).Where(static other => !other.IsRevealed))
            other.SetState(Cell.State.Inactive).Forget("closing a row");
    }

    protected override async Task RevealAllCellsAsync()
    {
        PresetResults();
        if (RemainingGems == 0)
        {
            Keep.ClimbTo(TotalRowCount);
            await ScrollTo(1, LongScrollDuration).Wait(RoundToken);
        }
        if (!IsLost)
            Keep.Celebrate(isAtTop: RemainingGems == 0);
        await base.RevealAllCellsAsync();
    }

    // Fills the row's closed cells with gems and the mines that the player hasn't hit yet.
    private void FillRow(Cell[] rowCells) =>
        FillRemainingCells(rowCells, MineCount - rowCells.Count(static cell => cell.IsRevealed && cell.IsBomb()));

    private List<Cell> ClosedCellsInRow(int rowIndex) => GetCellsInRow(rowIndex).FindAll(static cell => !cell.IsRevealed);

    private async Task ScrollToRowIfNeeded(int targetRowIndex)
    {
        int visibleRowCount = GetVisibleRowCount();
        if (targetRowIndex <= _currentBottomVisibleRow + visibleRowCount - 1 - ScrollTriggerThreshold)
            return;
        // Count the roof as two rows, so that the treasure is visible before the player opens the last door.
        _currentBottomVisibleRow = Math.Clamp(targetRowIndex - ScrollRowOffset, 0, Math.Max(0, TotalRowCount + 2 - visibleRowCount));
        float range = ScrollRect.Content.Height - ScrollRect.Viewport.Height;
        if (range > 0)
            await ScrollTo(Math.Clamp(RowHeight * _currentBottomVisibleRow / range, 0, 1), ScrollDuration).Wait(RoundToken);
    }

    private Tween ScrollTo(float position, float seconds)
    {
        Tween.Kill(ScrollRect);
        return Tween.Value(ScrollRect.VerticalPosition, position, seconds, value => ScrollRect.VerticalPosition = value)
            .Ease(Ease.OutCubic).For(ScrollRect);
    }
}
