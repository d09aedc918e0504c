// Arranges children in a row or a column.
namespace Orvel.Engine.Interface;

/// <summary>
/// Lays children end to end from the top or left, and aligns or stretches each one across that
/// direction. ContentSize adds up their current sizes and gaps; Arrange turns the length left over
/// into a starting offset, then advances it past each child. Vertical swaps the two axes in both.
/// </summary>
public sealed class LinearLayout : Layout
{
    public bool Vertical { get; set; }
    public float Spacing { get; set; }

    /// <summary>If true, the children share the whole length of the row or column, in proportion to <see cref="LayoutItem.Share"/>.</summary>
    public bool Fill { get; set; }

    /// <summary>If true, every child is as wide as the column, or as high as the row.</summary>
    public bool Stretch { get; set; }

    public bool Reversed { get; set; }

    protected override Vector2 ContentSize(IReadOnlyList<SceneObject> items)
    {
        float length = Spacing * Math.Max(0, items.Count - 1), breadth = 0;
        for (int i = 0; i < items.Count; i++)
        {
            length += Length(items[i]);
            breadth = Math.Max(breadth, Vertical ? items[i].Width : items[i].Height);
        }
        return Vertical ? new Vector2(breadth, length) : new Vector2(length, breadth);
    }

    protected override void Arrange(IReadOnlyList<SceneObject> items, Vector2 room)
    {
        Vector2 content = ContentSize(items);
        // Put measures down from the top but Align.Y is 1 at the top, hence 1 - Align.Y.
        float offset = 0;
        if (!Fill)
            offset = Vertical ? (room.Y - content.Y) * (1 - Align.Y) : (room.X - content.X) * Align.X;
        float shares = 0;
        for (int i = 0; i < items.Count; i++)
            shares += Share(items[i]);
        // Gaps come off before sharing: a length of 320 with two gaps of 10 leaves 300, which
        // shares of 1, 1 and 2 split into 75, 75 and 150.
        float free = (Vertical ? room.Y : room.X) - Spacing * Math.Max(0, items.Count - 1);
        for (int i = 0; i < items.Count; i++)
        {
            SceneObject item = items[Reversed ? items.Count - 1 - i : i];
            // If the shares add up to 0, children keep their own lengths, which avoids a division
            // by zero.
            float length = Fill && shares > 0 ? free * Share(item) / shares : Length(item);
            if (Vertical)
            {
                var size = new Vector2(Stretch ? room.X : item.Width, length);
                Put(item, (room.X - size.X) * Align.X, offset, size);
            }
            else
            {
                var size = new Vector2(length, Stretch ? room.Y : item.Height);
                Put(item, offset, (room.Y - size.Y) * (1 - Align.Y), size);
            }
            offset += length + Spacing;
        }
    }

    private float Length(SceneObject item) => Vertical ? item.Height : item.Width;

    private static float Share(SceneObject item) => item.Get<LayoutItem>()?.Share ?? 1;
}
