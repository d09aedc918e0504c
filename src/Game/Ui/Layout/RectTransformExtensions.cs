// Reads and sets the sizes of rects, whatever their anchors are.
namespace Orvel.Ui.Layout;

public static class RectExtensions
{
    public static Vector2 GetSize(this SceneObject rect) => rect.Rect.Size;

    public static float GetWidth(this SceneObject rect) => rect.Width;

    public static float GetHeight(this SceneObject rect) => rect.Height;
}

public static partial class RectTransformExtensions
{
    /// <summary>Resizes the rect to exactly <paramref name="newSize"/>, whatever its anchors are.</summary>
    public static void SetSizeDelta(this SceneObject rect, Vector2 newSize) => rect.Size += newSize - rect.GetSize();

    public static void SetWidth(this SceneObject rect, float newSize) => rect.SetSizeDelta(new Vector2(newSize, rect.GetHeight()));

    public static void SetHeight(this SceneObject rect, float newSize) => rect.SetSizeDelta(new Vector2(rect.GetWidth(), newSize));

    public static void SetPivotAndAnchors(this SceneObject rect, Vector2 point) => rect.Pivot = rect.Anchor = point;
}
