// Gets and sets positions of UI objects, and checks whether they are visible in a scroll view.
namespace Orvel.Ui.Layout;

public static partial class RectTransformUtils
{
    public static readonly Vector2 ReferenceResolution = new(Units.CanvasWidth, Units.CanvasHeight);

    /// <summary>The anchor's position relative to the parent's centre; only correct if the object's pivot is centred.</summary>
    public static Vector2 GetCenterOffset(this SceneObject rect)
    {
        Vector2 offset = (rect.Pivot - new Vector2(0.5f)) * new Vector2(rect.Width, rect.Height);
        return rect.Parent == null ? offset : offset + rect.Parent.Rect.Size * ((rect.AnchorMin + rect.AnchorMax) / 2 - new Vector2(0.5f));
    }

    public static Vector2 GetCenteredAnchoredPosition(this SceneObject rect) => rect.Position + rect.GetCenterOffset();

    public static void SetCenteredAnchoredPosition(this SceneObject rect, Vector2 center) => rect.Position = center - rect.GetCenterOffset();

    public static Vector2 GetWorldCenter(this SceneObject rect) => rect.ToWorld(rect.Rect.Center);

    /// <summary>The object's centre in the parent's coordinates.</summary>
    public static Vector2 GetLocalCenter(this SceneObject rect) =>
        rect.LocalPosition + Vector2.Transform(rect.Scale * rect.Rect.Center, Matrix3x2.CreateRotation(rect.Rotation * MathF.PI / 180));

    public static void SetWorldCenter(this SceneObject rect, Vector2 center) => rect.WorldPosition += center - rect.GetWorldCenter();

    public static SceneObject GetRootTransform(this SceneObject current)
    {
        while (current.Parent != null)
            current = current.Parent;
        return current;
    }

    /// <summary>A random position at which the child is completely inside its parent.</summary>
    public static Vector2 GetRandomPositionInParent(this SceneObject child)
    {
        if (child.Parent == null)
            return Vector2.Zero;
        Rect area = child.Parent.Rect;
        float x = Rng.Range(area.X + child.Width / 2, area.Right - child.Width / 2);
        return new Vector2(x, Rng.Range(area.Y + child.Height / 2, area.Top - child.Height / 2));
    }

    /// <summary>Returns the nearest position where the object, with its width times `factor`, fits on the screen.</summary>
    public static Vector2 ClampWorldPositionToScreenHorizontal(this SceneObject rect, Vector2 startWorldPosition, float factor)
    {
        Vector2 position = rect.WorldPosition;
        Vector2 scale = rect.Scale;
        rect.WorldPosition = startWorldPosition;
        rect.Scale = Vector2.One;
        float margin = BoundsOf(rect).Width / 2 * factor;
        rect.Scale = scale;
        rect.WorldPosition = position;

        Rect screen = Scene.Root.WorldRect;
        if (startWorldPosition.X - margin < screen.X)
            return startWorldPosition with { X = screen.X + margin };
        return startWorldPosition.X + margin > screen.Right ? startWorldPosition with { X = screen.Right - margin } : startWorldPosition;
    }

    private static Rect BoundsOf(SceneObject node)
    {
        Rect bounds = node.WorldRect;
        foreach (SceneObject child in node.Children)
            bounds = bounds.Union(BoundsOf(child));
        return bounds;
    }

    /// <summary>Returns whether any part of the item is in view, separately for each direction.</summary>
    /// <param name="topOffset">Enlarges the view, as does the bottom offset; left and right offsets shrink it.</param>
    public static (bool Horizontal, bool Vertical) IsShowing(
        this ScrollView scroll, SceneObject item, float topOffset = 0, float bottomOffset = 0, float leftOffset = 0, float rightOffset = 0)
    {
        Rect view = scroll.Viewport.WorldRect, rect = item.WorldRect;
        return (rect.Right > view.X + leftOffset && rect.X < view.Right - rightOffset, rect.Top > view.Y - bottomOffset && rect.Y < view.Top + topOffset);
    }
}
