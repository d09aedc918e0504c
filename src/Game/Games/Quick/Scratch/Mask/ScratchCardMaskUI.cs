// Scratches off the foil along the pointer's path, without gaps even when the pointer moves fast.
namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchCardMaskUI(Foil foil) : ScratchCardMask
{
    /// <summary>The brush's width as a share of the foil's height.</summary>
    private const float BrushScale = 0.25f;

    private const int GridScale = 4;

    private Vector2 _prevDrawPosition;
    private Stroke _stroke;

    /// <summary>Raised when a press first touches the foil, which buys the card.</summary>
    public event Action? PointerDown;

    /// <summary>Raised with the place where foil has just come off, so that crumbs can fall there.</summary>
    public event Action<Vector2>? Crumbled;

    private enum Stroke { None, Beside, Touched }

    public bool InputEnabled { get; set; }
    public ScratchCardGrid Grid { get; private set; }

    /// <summary>True while the player holds the coin on the card; false while the animated hand scratches for them.</summary>
    public bool IsHeld => InputEnabled && _stroke == Stroke.Touched;

    private float BrushRadius => BrushScale * Object.Height / 2;

    public override float GetRevealProgress() => Grid.GetVisitedPercent();

    public void Restore(Picture cover)
    {
        Grid = Grid.Generate(Object.Rect.Size, BrushScale, GridScale);
        // Touching the foil buys the card, so end a stroke that began on the last card.
        _stroke = Stroke.None;
        Grid.ClearVisited();
        foil.Restore(cover);
    }

    /// <summary>Marks the whole card as scratched. Call this when the last scraps of foil have faded out.</summary>
    public void Uncover()
    {
        for (int x = 0; x < Grid.Width; x++)
            for (int y = 0; y < Grid.Height; y++)
                Grid.SetVisited(x, y, value: true);
        OnRevealProgressChanged();
    }

    /// <summary>Scratches off the foil between two points, given in the mask's own coordinates.</summary>
    public void Scratch(Vector2 from, Vector2 to)
    {
        if (!InputEnabled || !Grid.Valid)
            return;
        foil.Erase(from, to, BrushRadius);
        if (Visit(from, to))
            OnRevealProgressChanged();
    }

    // Marks all cells under one stroke of the brush as scratched, and returns whether any of them is new.
    // If only the cells under the pointer counted, a bought card could lose all its foil and never end.
    private bool Visit(Vector2 from, Vector2 to)
    {
        Rect rect = Object.Rect;
        Vector2 path = to - from;
        var reach = new Vector2(BrushRadius);
        float squaredLength = Math.Max(path.LengthSquared(), 0.001f);
        (int left, int bottom) = Grid.LocalPointToCell(rect, Vector2.Min(from, to) - reach);
        (int right, int top) = Grid.LocalPointToCell(rect, Vector2.Max(from, to) + reach);
        int foundCount = 0;
        for (int x = Math.Max(0, left); x <= Math.Min(right, Grid.Width - 1); x++)
        {
            for (int y = Math.Max(0, bottom); y <= Math.Min(top, Grid.Height - 1); y++)
            {
                Vector2 centre = Grid.CalculateCellRect(rect, x, y).Center;
                Vector2 nearest = from + path * Math.Clamp(Vector2.Dot(centre - from, path) / squaredLength, 0, 1);
                bool isNewlyVisited = Vector2.Distance(centre, nearest) <= reach.X && Grid.SetVisited(x, y, value: true);
                if (isNewlyVisited && foundCount++ % 3 == 0)
                    Crumbled?.Invoke(centre);
            }
        }
        return foundCount > 0;
    }

    private void Follow(Pointer pointer)
    {
        Vector2 position = Object.ToLocal(pointer.Position);
        if (_stroke == Stroke.Beside && Crosses(_prevDrawPosition, position))
        {
            _stroke = Stroke.Touched;
            PointerDown?.Invoke();
        }
        if (_stroke == Stroke.Touched)
            Scratch(_prevDrawPosition, position);
        _prevDrawPosition = position;
    }

    // A quick stroke can jump across the foil between two frames, so check points along the way.
    private bool Crosses(Vector2 from, Vector2 to)
    {
        for (int step = 0; step <= 16; step++)
            if (Object.Rect.Contains(Vector2.Lerp(from, to, step / 16f)))
                return true;
        return false;
    }

    /// <summary>Takes presses on the whole card, because a stroke may start beside the foil.</summary>
    public sealed class Reach(ScratchCardMaskUI mask) : Component, IPressHandler, IDragHandler
    {
        public void OnPressed(Pointer pointer)
        {
            mask._stroke = Stroke.Beside;
            mask._prevDrawPosition = mask.Object.ToLocal(pointer.Position);
            mask.Follow(pointer);
        }

        public void OnReleased(Pointer pointer) => mask._stroke = Stroke.None;

        public void OnDragged(Pointer pointer) => mask.Follow(pointer);

        public void OnDragStarted(Pointer pointer) { }

        public void OnDragEnded(Pointer pointer) { }
    }
}
