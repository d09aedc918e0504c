// Copies objects' positions and sizes, fits grid cells, and scrolls lists.
namespace Orvel.Ui.Layout;

public enum ScrollDirection { Vertical = 0, Horizontal = 1 }

public static partial class RectTransformUtils
{
    /// <summary>Places the rect at a fraction of its parent's width, 0 to 1.</summary>
    public static void SetAnchorX(this SceneObject rect, float normalizedX)
    {
        rect.AnchorMin = rect.AnchorMin with { X = normalizedX };
        rect.AnchorMax = rect.AnchorMax with { X = normalizedX };
        rect.Position = rect.Position with { X = 0 };
    }

    /// <summary>A random X within the object's width, and Y 0, in the parent's coordinates.</summary>
    public static Vector2 GenerateRandomPositionIn(this SceneObject source) =>
        new(Rng.Range(source.Position.X - source.Width / 2, source.Position.X + source.Width / 2), 0);

    #region Copying a layout

    /// <summary>Copies another object's whole layout: anchors, pivot, size, position, rotation and scale.</summary>
    public static void PasteValuesFrom(this SceneObject source, SceneObject from)
    {
        source.AnchorMin = from.AnchorMin;
        source.AnchorMax = from.AnchorMax;
        source.Pivot = from.Pivot;
        source.Size = from.Size;
        source.Position = from.Position;
        source.Rotation = from.Rotation;
        source.Scale = from.Scale;
    }

    /// <summary>Animates the object until it has the same layout as another one.</summary>
    public static Sequence PasteValuesFrom(this SceneObject source, SceneObject from, float duration, Ease ease) =>
        source.PasteValuesFrom(from, duration, time => ease.At(time));

    public static Sequence PasteValuesFrom(this SceneObject source, SceneObject from, float duration, Curve easeCurve) =>
        source.PasteValuesFrom(from, duration, easeCurve.At);

    private static Sequence PasteValuesFrom(this SceneObject source, SceneObject from, float duration, Func<float, float> ease)
    {
        Tween.Kill(source);
        return new Sequence()
            .Join(Tween.Value(source.AnchorMin, from.AnchorMin, duration, value => source.AnchorMin = value).Ease(ease))
            .Join(Tween.Value(source.AnchorMax, from.AnchorMax, duration, value => source.AnchorMax = value).Ease(ease))
            .Join(Tween.Value(source.Pivot, from.Pivot, duration, value => source.Pivot = value).Ease(ease))
            .Join(source.SizeTo(from.Size, duration).Ease(ease))
            .Join(source.MoveTo(from.Position, duration).Ease(ease))
            .Join(source.RotateTo(from.Rotation, duration).Ease(ease))
            .Join(source.ScaleTo(from.Scale, duration).Ease(ease))
            .For(source);
    }

    #endregion

    #region Cells

    /// <summary>Divides items into rows and columns, close to a square. PaddingNeeded is the number of cells left empty.</summary>
    public static (int Rows, int Columns, int PaddingNeeded) CalculateBestDivision(int itemCount)
    {
        if (itemCount <= 0)
            throw new ArgumentOutOfRangeException(nameof(itemCount), "itemCount must be positive");
        for (int rows = (int)Math.Sqrt(itemCount); rows >= 2; rows--)
            if (itemCount % rows == 0)
                return (rows, itemCount / rows, 0);
        int most = Math.Max(2, (int)Math.Round(Math.Sqrt(itemCount)));
        int columns = (itemCount + most - 1) / most;
        return (most, columns, most * columns - itemCount);
    }

    /// <summary>Makes a grid's cells as large as <paramref name="content"/> allows for these rows and columns.</summary>
    public static void FitCells(this GridLayout grid, SceneObject content, int rows, int columns, bool keepSquare = false)
    {
        if (rows <= 0 || columns <= 0)
            return;
        var cells = new Vector2(columns, rows);
        Vector2 size = (content.Rect.Size - grid.Padding.Size - grid.Spacing * (cells - Vector2.One)) / cells;
        grid.CellSize = keepSquare ? new Vector2(Math.Min(size.X, size.Y)) : size;
    }

    public static void FitCells(this GridLayout grid, SceneObject content, int itemCount, bool keepSquare = false)
    {
        (int rows, int columns, _) = CalculateBestDivision(itemCount);
        grid.FitCells(content, rows, columns, keepSquare);
    }

    #endregion

    #region Scrolling

    /// <summary>Scrolls an item to the start of the view, or with <paramref name="reverseArrangement"/> to its end.</summary>
    public static void ScrollToItem(
        this ScrollView scroll, SceneObject item, float offset = 0, bool animate = true, float duration = 0.5f,
        bool reverseArrangement = false, ScrollDirection scrollDirection = ScrollDirection.Vertical)
    {
        bool isVertical = scrollDirection == ScrollDirection.Vertical;
        float itemLength = isVertical ? item.Height : item.Width;
        float viewLength = isVertical ? scroll.Viewport.Height : scroll.Viewport.Width;
        float scrollRange = (isVertical ? scroll.Content.Height : scroll.Content.Width) - viewLength;
        float position = isVertical ? Math.Abs(item.Position.Y) : item.Position.X;
        position = reverseArrangement ? position + itemLength + offset - viewLength : position - offset;
        float share = scrollRange <= 0 ? 0 : Math.Clamp(position / scrollRange, 0, 1);
        scroll.ScrollTo(isVertical ? 1 - share : share, animate ? duration : 0, scrollDirection);
    }

    /// <summary>Scrolls to a position from 0 (bottom or left) to 1, and stops if the player drags the list.</summary>
    public static void ScrollTo(this ScrollView scroll, float position, float duration, ScrollDirection direction)
    {
        bool isVertical = direction == ScrollDirection.Vertical;
        scroll.StopMovement();
        Tween.Kill(scroll);
        float current = isVertical ? scroll.VerticalPosition : scroll.HorizontalPosition;
        if (duration > 0)
            Tween.Value(current, position, duration, Set).Ease(Ease.InOutSine).For(scroll);
        else
            Set(position);

        void Set(float value)
        {
            if (scroll.IsDragging)
                Tween.Kill(scroll);
            else if (isVertical)
                scroll.VerticalPosition = value;
            else
                scroll.HorizontalPosition = value;
        }
    }

    #endregion
}
