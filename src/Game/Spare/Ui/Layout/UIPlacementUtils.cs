// Places a UI object over another one, even if they have different parents.
namespace Orvel.Ui.Layout;

public static class UIPlacementUtils
{
    /// <summary>The centre of an object in world coordinates, which are also the screen's; the origin for null.</summary>
    public static Vector2 GetScreenCenter(SceneObject? source) => source?.GetWorldCenter() ?? Vector2.Zero;

    public static void PlaceAtScreenPoint(SceneObject? target, Vector2 screenPoint, Vector2 offset = default)
    {
        if (target?.Parent is { } parent)
            target.Position = ToAnchoredPosition(target, parent, parent.ToLocal(screenPoint)) + offset;
    }

    public static void PlaceAtReference(SceneObject? target, SceneObject? reference, Vector2 offset = default)
    {
        if (reference != null)
            PlaceAtScreenPoint(target, GetScreenCenter(reference), offset);
    }

    /// <summary>Calculates the `Position` that puts the target's centre on `localPoint`, a point in the parent's coordinates.</summary>
    public static Vector2 ToAnchoredPosition(SceneObject target, SceneObject parent, Vector2 localPoint)
    {
        Rect area = parent.Rect;
        Vector2 anchor = area.Min + area.Size * (target.AnchorMin + (target.AnchorMax - target.AnchorMin) * target.Pivot);
        return localPoint - anchor - target.Scale * target.Rect.Size * (new Vector2(0.5f) - target.Pivot);
    }

    /// <summary>Places the target at an anchor of its parent; positive offsets point inwards.</summary>
    public static void ApplyAnchor(SceneObject target, Vector2 anchor, Vector2 offset)
    {
        target.Anchor = target.Pivot = anchor;
        target.Position = new Vector2(anchor.X > 0.5f ? -offset.X : offset.X, anchor.Y > 0.5f ? -offset.Y : offset.Y);
    }

    public static void StretchToParent(SceneObject target)
    {
        target.Pivot = new Vector2(0.5f);
        target.Stretch();
    }
}
