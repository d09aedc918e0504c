// A row of a long list that holds several cells. The cells are made once and shown again for whatever row it stands for.
namespace Orvel.Ui.Scrolling;

public class InfinityScrollGridItem<T> : InfinityBaseItem where T : Component
{
    private readonly List<T> _items = [];
    private int _laidOutFor;

    public required Func<SceneObject> CellTemplate { get; init; }

    /// <summary>Where the cells go; the row's own object when not set. With a grid on it, they share its width evenly.</summary>
    public SceneObject? ParentTransform { get; init; }

    public int ChildCount => _items.Count;

    private int ItemPerRow => InfinityScrollView?.ItemPerRow ?? 0;

    /// <summary>The cells that a row of the list needs, switched on: the last row shows only what is left.</summary>
    public List<T> GetItems(int rowIndex, int listItemCount)
    {
        if (_laidOutFor != ItemPerRow)
            MakeCells(ParentTransform ?? Object);
        for (int i = 0; i < _items.Count; i++)
            _items[i].Object.Active = i < Math.Min(ItemPerRow, listItemCount - rowIndex * ItemPerRow);
        return _items.FindAll(static cell => cell.Object.Active);
    }

    private void MakeCells(SceneObject parent)
    {
        _laidOutFor = ItemPerRow;
        while (_items.Count < ItemPerRow)
            _items.Add(parent.Add(CellTemplate()).Require<T>());
        if (_items.Count == 0 || parent.Get<GridLayout>() is not { } grid)
            return;
        grid.CellSize = _items[0].Object.Size;
        float gap = parent.Width / ItemPerRow - grid.CellSize.X;
        // From the left, so that the cells of a short last row stand below those of the others.
        grid.Columns = ItemPerRow;
        grid.Spacing = new Vector2(gap, 0);
        grid.Padding = new Margins(gap / 2, 0, gap / 2, 0);
        grid.Align = new Vector2(0, 0.5f);
    }
}
