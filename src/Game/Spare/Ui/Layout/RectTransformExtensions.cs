// Gets and sets the edges, corners, anchors and pivot of UI objects.
namespace Orvel.Ui.Layout;

/// <summary>
/// Reads and changes where a UI object's edges, corners, anchors and pivot lie. Points are
/// fractions of a rectangle, and ToViewportCoords turns a TextAnchor into such a fraction. The edge
/// and corner getters all go through GetPositionOnRect, while the corner setters and
/// PositionRelativeToParent go through SetCornerPosition, which writes LocalPosition.
/// ApplyAnchorPreset combines anchors with an optional pivot and position. Nothing is stored
/// between calls, so each method works from the object's current size and pivot.
/// </summary>
public enum TextAnchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

public static partial class RectTransformExtensions
{
    public static void SetDefaultScale(this SceneObject rect) => rect.Scale = Vector2.One;

    public static void SetLocalPosition(this SceneObject rect, Vector2 newPosition) => rect.LocalPosition = newPosition;

    /// <summary>Changes the pivot without moving the object.</summary>
    public static void SetPivot(this SceneObject rect, Vector2 newPivot)
    {
        // Must be calculated while the old pivot is still set. LocalPosition is where the pivot
        // lies, so moving the pivot's X from 0 to 1 on an object 100 wide adds 100 to X.
        Vector2 position = rect.LocalPosition + rect.GetSize() * (newPivot - rect.Pivot);
        rect.Pivot = newPivot;
        rect.LocalPosition = position;
    }

    public static void SetPivot(this SceneObject rect, TextAnchor newPivot) => rect.SetPivot(newPivot.ToViewportCoords());

    /// <summary>Changes the anchors but keeps the object's size, unless the new anchors stretch it.</summary>
    public static void SetAnchors(this SceneObject rect, Vector2 anchorMin, Vector2 anchorMax)
    {
        // Read before the anchors change, because they affect the resulting size. The position is
        // not restored here.
        Vector2 size = rect.GetSize();
        rect.AnchorMin = anchorMin;
        rect.AnchorMax = anchorMax;
        // Size counts on top of the span between the anchors, so it equals the full size only
        // where both anchors are the same.
        rect.Size = size;
    }

    public static void AnchorToPoint(this SceneObject rect, Vector2 point) => rect.SetAnchors(point, point);

    public static void AnchorAndPivotToPoint(this SceneObject rect, Vector2 point)
    {
        rect.AnchorToPoint(point);
        rect.SetPivot(point);
    }

    /// <summary>Moves the object so that its bottom left corner is at this position in the parent.</summary>
    public static void SetLeftBottomPosition(this SceneObject rect, Vector2 position) => rect.SetCornerPosition(Vector2.Zero, position);

    public static void SetLeftTopPosition(this SceneObject rect, Vector2 position) => rect.SetCornerPosition(Vector2.UnitY, position);

    public static void SetRightBottomPosition(this SceneObject rect, Vector2 position) => rect.SetCornerPosition(Vector2.UnitX, position);

    public static void SetRightTopPosition(this SceneObject rect, Vector2 position) => rect.SetCornerPosition(Vector2.One, position);

    /// <summary>
    /// Takes the point at the pivot's height, which matters for world coordinates if the object is
    /// rotated. Otherwise the result is in the object's own coordinates, measured from its pivot:
    /// -50 for a width of 100 and a centred pivot.
    /// </summary>
    public static float LeftEdgeX(this SceneObject rect, bool inWorldCoordinates = false) =>
        rect.GetPositionOnRect(rect.Pivot with { X = 0 }, inWorldCoordinates).X;

    public static float RightEdgeX(this SceneObject rect, bool inWorldCoordinates = false) =>
        rect.GetPositionOnRect(rect.Pivot with { X = 1 }, inWorldCoordinates).X;

    public static float LowerEdgeY(this SceneObject rect, bool inWorldCoordinates = false) =>
        rect.GetPositionOnRect(rect.Pivot with { Y = 0 }, inWorldCoordinates).Y;

    public static float UpperEdgeY(this SceneObject rect, bool inWorldCoordinates = false) =>
        rect.GetPositionOnRect(rect.Pivot with { Y = 1 }, inWorldCoordinates).Y;

    public static Vector2 LowerLeftCorner(this SceneObject rect, bool inWorldCoordinates = false) => rect.GetPositionOnRect(Vector2.Zero, inWorldCoordinates);

    public static Vector2 LowerRightCorner(this SceneObject rect, bool inWorldCoordinates = false) => rect.GetPositionOnRect(Vector2.UnitX, inWorldCoordinates);

    public static Vector2 UpperRightCorner(this SceneObject rect, bool inWorldCoordinates = false) => rect.GetPositionOnRect(Vector2.One, inWorldCoordinates);

    public static Vector2 UpperLeftCorner(this SceneObject rect, bool inWorldCoordinates = false) => rect.GetPositionOnRect(Vector2.UnitY, inWorldCoordinates);

    public static Vector2 Center(this SceneObject rect, bool inWorldCoordinates = false) => rect.GetPositionOnRect(new Vector2(0.5f), inWorldCoordinates);

    /// <summary>A point on the object: (0, 0) is bottom left, (1, 1) top right.</summary>
    public static Vector2 GetPositionOnRect(this SceneObject rect, Vector2 anchorPosition, bool inWorldCoordinates = false)
    {
        // With a size of 200 by 100 and a centred pivot, Rect.Min is (-100, -50), so (1, 0) gives
        // (100, -50).
        Vector2 point = rect.Rect.Min + anchorPosition * rect.GetSize();
        return inWorldCoordinates ? rect.ToWorld(point) : point;
    }

    /// <summary>Aligns the object with its parent at a point, such as a corner.</summary>
    public static void PositionRelativeToParent(this SceneObject rect, Vector2 anchorPosition)
    {
        SceneObject parent = rect.Parent ?? throw new InvalidOperationException($"{rect.Name} needs to have a parent to be positioned relative to it.");
        // Uses the same fraction on both objects, so (1, 1) puts the top right corner on the
        // parent's top right corner.
        rect.SetCornerPosition(anchorPosition, parent.GetPositionOnRect(anchorPosition));
    }

    public static void PositionRelativeToParent(this SceneObject rect, TextAnchor anchorPosition) =>
        rect.PositionRelativeToParent(anchorPosition.ToViewportCoords());

    public static void ApplyAnchorPreset(this SceneObject rect, TextAnchor presetToApply, bool alsoSetPivot = false, bool alsoSetPosition = false)
    {
        Vector2 point = presetToApply.ToViewportCoords();
        rect.SetAnchors(point, point);
        if (alsoSetPivot)
            rect.SetPivot(point);
        // Comes last, so that the new anchors and pivot can't shift the object off its point.
        // Throws if the object has no parent.
        if (alsoSetPosition)
            rect.PositionRelativeToParent(point);
    }

    public static void ApplyAnchorPresetRecursively(this SceneObject rect, TextAnchor presetToApply, bool alsoSetPivot = false, bool alsoSetPosition = false)
    {
        // The parent goes before its children, because a new pivot changes the coordinates in
        // which the children are then placed.
        rect.ApplyAnchorPreset(presetToApply, alsoSetPivot, alsoSetPosition);
        foreach (SceneObject child in rect.Children)
            child.ApplyAnchorPresetRecursively(presetToApply, alsoSetPivot, alsoSetPosition);
    }

    /// <summary>
    /// Relies on the enum's order: three per row, from the top row down. MiddleRight is 5, so X is
    /// 5 % 3 / 2 = 1, and Y is 1 - 1 / 2 = 0.5, as 5 / 3 is a whole-number division.
    /// </summary>
    public static Vector2 ToViewportCoords(this TextAnchor anchor) => anchor is < TextAnchor.UpperLeft or > TextAnchor.LowerRight
        ? throw new ArgumentOutOfRangeException(nameof(anchor), $"Didn't account for {anchor}")
        : new Vector2((int)anchor % 3 / 2f, 1 - (int)anchor / 3 / 2f);

    /// <summary>The anchor of cells in a grid: the top left corner.</summary>
    public static Vector2 GetGridLayodElementDefaultAnchor() => Vector2.UnitY;

    /// <summary>
    /// Finds where the pivot must go to bring the corner to the position. For a size of 100 by 40,
    /// a centred pivot and the bottom left corner at (0, 0), that is (50, 20).
    /// </summary>
    private static void SetCornerPosition(this SceneObject rect, Vector2 corner, Vector2 position) =>
        rect.SetLocalPosition(position + (rect.Pivot - corner) * rect.GetSize());
}
