// The painted pieces of the target and the wires between them, around the origin of its object.
using Orvel.Ui.Layout;

namespace Orvel.Games.Nerve.ArrowRush;

internal sealed class TargetFace : Graphic
{
    // Wires and hoops cover every edge, so the large areas needn't be smoothed.
    private readonly SKPaint _flat = new();
    private readonly SKPaint _wire = new() { IsAntialias = true, StrokeWidth = 7, Color = TargetArt.Dark };
    private readonly List<(SKPath Shape, Func<Color> Color)> _pieces = [];
    private readonly List<(SKPoint From, SKPoint To)> _wires = [];

    public override float Overflow => Ring.Radius;

    public void Add(Ring ring, int piece, Func<Color> color)
    {
        // A whole turn would be no arc at all.
        float from = ring.GetAngle(piece), sweep = Math.Min(ring.Step, 359.9f);
        using var shape = new SKPathBuilder();
        shape.ArcTo(Square(ring.OuterRadius), from - 90, sweep, true);
        shape.ArcTo(Square(ring.InnerRadius), from - 90 + sweep, -sweep, false);
        shape.Close();
        _pieces.Add((shape.Detach(), color));
        _wires.Add((At(from, ring.InnerRadius), At(from, ring.OuterRadius)));

        static SKRect Square(float radius) => new(-radius, -radius, radius, radius);
    }

    public void Clear()
    {
        _pieces.ForEach(static piece => piece.Shape.Dispose());
        _pieces.Clear();
        _wires.Clear();
    }

    public void PaintAtOrigin(SKCanvas canvas)
    {
        foreach ((SKPath shape, Func<Color> color) in _pieces)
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
    }

    protected override void OnDestroyed() => Clear();

    private static SKPoint At(float angle, float radius)
    {
        Vector2 place = CircularLayoutUtils.GetAnchoredPosition(angle, radius);
        return new SKPoint(place.X, -place.Y);
    }
}
