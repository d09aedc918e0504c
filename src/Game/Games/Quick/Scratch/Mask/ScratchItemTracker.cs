// Tells of each amount, once, when enough of its foil is gone.
namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchItemTracker
{
    /// <summary>By then an amount can be read; nobody has to hunt for the corners.</summary>
    private const float CellRevealThreshold = 0.66f;

    private readonly ScratchCardMaskUI _mask;
    private bool[] _isReported = [];
    private int _rows, _columns;

    public ScratchItemTracker(ScratchCardMaskUI mask)
    {
        _mask = mask;
        mask.RevealProgressChanged += (_, _) => Evaluate();
    }

    /// <summary>Items count row by row from the top left.</summary>
    public event Action<int>? OnCellRevealed;

    public void InitializeTracker(int rows, int columns) => (_rows, _columns, _isReported) = (rows, columns, new bool[rows * columns]);

    public float GetCellRevealPercentage(int column, int row)
    {
        ScratchCardGrid grid = _mask.Grid;
        return grid.GetVisitedPercent(
            grid.Width * column / _columns, grid.Height * (_rows - row - 1) / _rows, grid.Width * (column + 1) / _columns, grid.Height * (_rows - row) / _rows);
    }

    private void Evaluate()
    {
        for (int index = 0; index < _isReported.Length; index++)
        {
            if (_isReported[index] || GetCellRevealPercentage(index % _columns, index / _columns) < CellRevealThreshold)
                continue;
            _isReported[index] = true;
            OnCellRevealed?.Invoke(index);
        }
    }
}
