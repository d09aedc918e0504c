// Draws the target's coloured pieces, and outlines those just hit.
using Orvel.Ui.Layout;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Paints the pieces as flat shapes, then the wires between them, then fading outlines around
/// recent hits. Add prepares paths and wire ends in advance, so painting only has to ask each piece
/// for its current colour. Marks refer to pieces by their index in the order of Add, which must
/// therefore match the caller's own list. Paint moves the origin to the centre, while PaintAtOrigin
/// expects its caller to have done so.
/// </summary>
internal sealed class TargetFace : Graphic
{
    private const float MarkSeconds = 1.2f, MarkInset = 13;
    private const int MostMarks = 3;

    // Paint without antialiasing, because wires and hoops cover the pieces' edges.
    private readonly SKPaint _flat = new();
    private readonly SKPaint _wire = new() { IsAntialias = true, StrokeWidth = 7, Color = TargetArt.Dark };
    private readonly SKPaint _mark = new() { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round };
    private readonly List<(int Piece, double StartTime)> _marks = [];
    /// <summary>
    /// The paths belong to this class and are disposed in Clear. The colour is a function because
    /// it changes with flashes and boosters.
    /// </summary>
    private readonly List<(SKPath Shape, SKPath MarkOutline, Func<Color> Color)> _pieces = [];
    private readonly List<(SKPoint From, SKPoint To)> _wires = [];

    public override float Overflow => Ring.Radius;

    public void Add(Ring ring, int piece, Func<Color> color)
    {
        _pieces.Add((Outline(ring, piece, 0), Outline(ring, piece, MarkInset), color));
        // One wire at the piece's start is enough, since the next piece's start is this one's end.
        _wires.Add((At(ring.GetAngle(piece), ring.InnerRadius), At(ring.GetAngle(piece), ring.OuterRadius)));
    }

    /// <summary>Draws a bright outline around a piece for a moment.</summary>
    public void Mark(int piece)
    {
        // Expired marks stay in the list but draw nothing; they leave only here, oldest first, or
        // in Clear.
        if (_marks.Count == MostMarks)
            _marks.RemoveAt(0);
        _marks.Add((piece, Time.Game));
    }

    public void Clear()
    {
        foreach ((SKPath shape, SKPath markOutline, _) in _pieces)
        {
            shape.Dispose();
            markOutline.Dispose();
        }
        _pieces.Clear();
        _wires.Clear();
        // Marks hold indexes into the pieces, so one left over would outline a wrong piece or
        // point past the end.
        _marks.Clear();
    }

    public void PaintAtOrigin(SKCanvas canvas)
    {
        foreach ((SKPath shape, _, Func<Color> color) in _pieces)
        {
            _flat.Color = color();
            canvas.DrawPath(shape, _flat);
        }
        foreach ((SKPoint from, SKPoint to) in _wires)
            canvas.DrawLine(from, to, _wire);
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        PaintAtOrigin(canvas);
        // Strength stays at 1 for 0.95 seconds and then falls to 0 at 1.2: after 1.1 seconds it is
        // 0.4, which gives strokes of 8 and 4.
        foreach ((int piece, double startTime) in _marks)
            PaintMark(canvas, _pieces[piece].MarkOutline, Math.Min(1, 4 * (MarkSeconds - (float)(Time.Game - startTime))));
    }

    protected override void OnDestroyed() => Clear();

    private void PaintMark(SKCanvas canvas, SKPath outline, float strength)
    {
        if (strength <= 0)
            return;
        _mark.StrokeWidth = 20 * strength;
        _mark.Color = new Color(0xFFFF8A00);
        canvas.DrawPath(outline, _mark);
        _mark.StrokeWidth = 10 * strength;
        _mark.Color = new Color(0xFFFFFBD0);
        canvas.DrawPath(outline, _mark);
    }

    private static SKPath Outline(Ring ring, int piece, float inset)
    {
        using var shape = new SKPathBuilder();
        // Clockwise along the outer edge, then back along the inner one, so that the joining lines
        // become the piece's straight sides.
        Arc(ring.OuterRadius - inset, 1);
        Arc(ring.InnerRadius + inset, -1);
        shape.Close();
        return shape.Detach();

        // The inset shortens the arc by 1.4 times its length at any radius, so the sides of the
        // outline keep an even distance from the wires.
        void Arc(float radius, int direction)
        {
            // Keep the arc just below 360 degrees: ArcTo draws nothing for a full circle.
            float sweep = direction * Math.Clamp(ring.Step - 1.4f * float.RadiansToDegrees(inset / radius), 0, 359.9f);
            // Skia measures angles from the right, the ring from the top, hence the 90 degrees
            // less.
            float middle = ring.GetAngle(piece) + ring.Step / 2 - 90;
            shape.ArcTo(new SKRect(-radius, -radius, radius, radius), middle - sweep / 2, sweep, forceMoveTo: direction > 0);
        }
    }

    private static SKPoint At(float angle, float radius)
    {
        Vector2 point = CircularLayoutUtils.GetAnchoredPosition(angle, radius);
        // Layout positions have y pointing up, the canvas has it pointing down.
        return new SKPoint(point.X, -point.Y);
    }
}
