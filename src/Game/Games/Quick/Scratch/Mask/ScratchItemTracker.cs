// Reports each amount on a scratch card once, when enough of the foil over it is gone.
namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchItemTracker
{
    /// <summary>An amount counts as revealed when this share of its foil is gone.</summary>
    private const float CellRevealThreshold = 0.66f;

    private readonly ScratchCardMaskUI _mask;
    private bool[] _isRevealed = [];
    private int _rows, _columns;

    public ScratchItemTracker(ScratchCardMaskUI mask)
    {
        _mask = mask;
        mask.RevealProgressChanged += (_, _) => Evaluate();
    }

    /// <summary>Raised when enough of a cell is scratched: its place, its number, and the scratched share.</summary>
    public event Action<(int Column, int Row), int, float>? OnCellRevealed;

    public void InitializeTracker(int rows, int columns)
    {
        _rows = rows;
        _columns = columns;
        _isRevealed = new bool[rows * columns];
    }

    /// <summary>Items are numbered row by row from the top left.</summary>
    public int GetItemIndexFromCell(int column, int row) => column + row * _columns;

    public (int Column, int Row) GetCellFromItemIndex(int index) => (index % _columns, index / _columns);

    public bool IsCellRevealed(int column, int row) => _isRevealed[GetItemIndexFromCell(column, row)];

    public IEnumerable<int> GetRevealedItemIndices() => Enumerable.Range(0, _isRevealed.Length).Where(index => _isRevealed[index]);

    public IEnumerable<(int Column, int Row)> GetRevealedCells() => GetRevealedItemIndices().Select(GetCellFromItemIndex);

    public float GetCellRevealPercentage(int column, int row)
    {
        ScratchCardGrid grid = _mask.Grid;
        int left = grid.Width * column / _columns;
        int right = grid.Width * (column + 1) / _columns;
        int bottom = grid.Height * (_rows - row - 1) / _rows;
        int top = grid.Height * (_rows - row) / _rows;
        return grid.GetVisitedPercent(left, bottom, right, top);
    }

    private void Evaluate()
    {
        for (int index = 0; index < _isRevealed.Length; index++)
        {
            (int column, int row) = GetCellFromItemIndex(index);
            float share = IsCellRevealed(column, row) ? 0 : GetCellRevealPercentage(column, row);
            if (share < CellRevealThreshold)
                continue;
            _isRevealed[index] = true;
            OnCellRevealed?.Invoke((column, row), index, share);
        }
    }
}
