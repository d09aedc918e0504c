// A list row with several cells, which are created once and reused with the row.
namespace Orvel.Ui.Scrolling;

public class InfinityScrollGridItem<T> : InfinityBaseItem where T : Component
{
    private readonly List<T> _items = [];
    private int _laidOutCellCount;

    public required Func<SceneObject> CellTemplate { get; init; }

    /// <summary>Parent of the cells, by default this component's own object.</summary>
    public SceneObject? ParentTransform { get; init; }

    public int ChildCount => _items.Count;

    private int ItemPerRow => InfinityScrollView?.ItemPerRow ?? 0;

    /// <summary>Activates and returns the cells that a row needs; the last row may need fewer.</summary>
    public List<T> GetItems(int rowIndex, int listItemCount)
    {
        if (_laidOutCellCount != ItemPerRow)
            MakeCells(ParentTransform ?? Object);
        for (int i = 0; i < _items.Count; i++)
            _items[i].Object.Active = i < Math.Min(ItemPerRow, listItemCount - rowIndex * ItemPerRow);
        return _items.FindAll(static cell => cell.Object.Active);
    }

    private void MakeCells(SceneObject parent)
    {
        _laidOutCellCount = ItemPerRow;
        while (_items.Count < ItemPerRow)
            _items.Add(parent.Add(CellTemplate()).Require<T>());
        if (_items.Count == 0 || parent.Get<GridLayout>() is not { } grid)
            return;
        grid.CellSize = _items[0].Object.Size;
        float gap = parent.Width / ItemPerRow - grid.CellSize.X;
        // Align left, so that the cells of an incomplete last row line up with those above.
        grid.Columns = ItemPerRow;
        grid.Spacing = new Vector2(gap, 0);
        grid.Padding = new Margins(gap / 2, 0, gap / 2, 0);
        grid.Align = new Vector2(0, 0.5f);
    }
}
