// The foil under the pointer: it comes off along the whole way from one place of the pointer to the next, however far apart they are.
namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchCardMaskUI(Foil foil) : ScratchCardMask
{
    /// <summary>The brush's width as a share of the foil's height.</summary>
    private const float BrushScale = 0.25f;

    private const int GridScale = 4;

    private Vector2 _prevDrawPosition;
    private Stroke _stroke;

    /// <summary>The pointer has come onto the foil, once for each press and whether or not it may scratch.</summary>
    public event Action? PointerDown;

    /// <summary>Foil has come off here, in the mask's own space.</summary>
    public event Action<Vector2>? Crumbled;

    private enum Stroke { None, Beside, Touched }

    public bool InputEnabled { get; set; }
    public ScratchCardGrid Grid { get; private set; }

    /// <summary>The player himself is at it.</summary>
    public bool IsHeld => InputEnabled && _stroke == Stroke.Touched;

    private float BrushRadius => BrushScale * Object.Height / 2;

    public override float GetRevealProgress() => Grid.GetVisitedPercent();

    /// <summary>Covers all anew. A pointer that is still down from the last card neither buys nor scratches this one.</summary>
    public void Restore(Picture cover)
    {
        (Grid, _stroke) = (Grid.Generate(Object.Rect.Size, BrushScale, GridScale), Stroke.None);
        Grid.ClearVisited();
        foil.Restore(cover);
    }

    /// <summary>Nothing is left to scratch.</summary>
    public void Uncover()
    {
        for (int x = 0; x < Grid.Width; x++)
            for (int y = 0; y < Grid.Height; y++)
                Grid.SetVisited(x, y, value: true);
        OnRevealProgressChanged();
    }

    /// <summary>Takes the foil off between two points of the mask's own space.</summary>
    public void Scratch(Vector2 from, Vector2 to)
    {
        if (!InputEnabled || !Grid.Valid)
            return;
        foil.Erase(from, to, BrushRadius);
        if (Visit(from, to))
            OnRevealProgressChanged();
    }

    // What counts as uncovered is what the brush has passed over: a card whose foil is gone always ends.
    private bool Visit(Vector2 from, Vector2 to)
    {
        Rect rect = Object.Rect;
        Vector2 way = to - from, reach = new(BrushRadius);
        float squaredLength = Math.Max(way.LengthSquared(), 0.001f);
        (int left, int bottom) = Grid.LocalPointToCell(rect, Vector2.Min(from, to) - reach);
        (int right, int top) = Grid.LocalPointToCell(rect, Vector2.Max(from, to) + reach);
        int found = 0;
        for (int x = Math.Max(0, left); x <= Math.Min(right, Grid.Width - 1); x++)
        {
            for (int y = Math.Max(0, bottom); y <= Math.Min(top, Grid.Height - 1); y++)
            {
                Vector2 middle = Grid.CalculateCellRect(rect, x, y).Center;
                Vector2 nearest = from + way * Math.Clamp(Vector2.Dot(middle - from, way) / squaredLength, 0, 1);
                if (Vector2.Distance(middle, nearest) <= reach.X && Grid.SetVisited(x, y, value: true) && found++ % 3 == 0)
                    Crumbled?.Invoke(middle);
            }
        }
        return found > 0;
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

    // A quick stroke may begin on one side of the foil and be on the other with its next step.
    private bool Crosses(Vector2 from, Vector2 to)
    {
        for (int step = 0; step <= 16; step++)
            if (Object.Rect.Contains(Vector2.Lerp(from, to, step / 16f)))
                return true;
        return false;
    }

    /// <summary>Takes the pointer for a mask. It lies over the whole card, since a stroke may begin on the paper.</summary>
    public sealed class Reach(ScratchCardMaskUI mask) : Component, IPressHandler, IDragHandler
    {
        public void OnPressed(Pointer pointer)
        {
            (mask._stroke, mask._prevDrawPosition) = (Stroke.Beside, mask.Object.ToLocal(pointer.Position));
            mask.Follow(pointer);
        }

        public void OnReleased(Pointer pointer) => mask._stroke = Stroke.None;

        public void OnDragged(Pointer pointer) => mask.Follow(pointer);

        public void OnDragStarted(Pointer pointer) { }

        public void OnDragEnded(Pointer pointer) { }
    }
}
