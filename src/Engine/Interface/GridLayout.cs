// Arranges children in a grid of equal cells, row by row from the top left.
namespace Orvel.Engine.Interface;

/// <summary>
/// Measures the grid in ContentSize and places it in Arrange, with both taking the column count
/// from ColumnsOf for the same padded width, so the measured block matches the placed one.
/// </summary>
public sealed class GridLayout : Layout
{
    public Vector2 CellSize { get; set; } = new(100, 100);
    public Vector2 Spacing { get; set; }

    /// <summary>Cells per row; 0 for as many as fit.</summary>
    public int Columns { get; set; }

    protected override Vector2 ContentSize(IReadOnlyList<SceneObject> items)
    {
        int columns = ColumnsOf(items.Count, Object.Width - Padding.Size.X);
        // Rounds up to count a partly filled last row: 7 items in 3 columns make 3 rows.
        int rows = (items.Count + columns - 1) / columns;
        return new Vector2(Length(Math.Min(columns, items.Count), CellSize.X, Spacing.X), Length(rows, CellSize.Y, Spacing.Y));
    }

    protected override void Arrange(IReadOnlyList<SceneObject> items, Vector2 room)
    {
        int columns = ColumnsOf(items.Count, room.X);
        Vector2 spare = room - ContentSize(items);
        for (int i = 0; i < items.Count; i++)
        {
            Vector2 offset = new Vector2(i % columns, i / columns) * (CellSize + Spacing);
            Put(items[i], spare.X * Align.X + offset.X, spare.Y * (1 - Align.Y) + offset.Y, CellSize);
        }
    }

    /// <summary>
    /// Adds one spacing because n cells have n - 1 gaps: width 320, cells of 100 and spacing 10
    /// give 330.01 / 110, so 3 columns.
    /// </summary>
    private int ColumnsOf(int count, float width) =>
        Columns > 0 ? Columns : Math.Clamp((int)((width + Spacing.X + 0.01f) / (CellSize.X + Spacing.X)), 1, Math.Max(1, count));

    private static float Length(int cells, float size, float spacing) => cells <= 0 ? 0 : cells * size + (cells - 1) * spacing;
}
