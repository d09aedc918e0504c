// Coloured triangles: charts, trails, nets.
namespace Orvel.Engine.Drawing;

public sealed class Mesh : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private SKVertices? _vertices;
    private Tint _tint;

    /// <summary>How far the triangles reach beyond the rect.</summary>
    public float Beyond { get; set; } = 24;

    public override float Overflow => Beyond;

    /// <summary>
    /// Points in the object's own space (y up, from its pivot), a colour for each, and three indices for each triangle;
    /// without indices every three points are one.
    /// </summary>
    public void SetTriangles(ReadOnlySpan<Vector2> points, ReadOnlySpan<Color> colors, ReadOnlySpan<ushort> indices = default)
    {
        if (colors.Length != points.Length)
            throw new ArgumentException($"{points.Length} points need as many colours, not {colors.Length}.");
        _vertices?.Dispose();
        _vertices = null;
        if (points.Length >= 3)
        {
            var places = new SKPoint[points.Length];
            for (int i = 0; i < places.Length; i++)
                places[i] = new SKPoint(points[i].X, -points[i].Y);
            _vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, places, null, colors.ToArray(), indices.IsEmpty ? null : indices.ToArray());
        }
        Changed();
    }

    public void Clear() => SetTriangles([], []);

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_vertices == null)
            return;
        _tint.Apply(s_paint, Color, Opacity);
        canvas.Save();
        Vector2 pivot = Object.Pivot;
        canvas.Translate(pivot.X * width, (1 - pivot.Y) * height);
        canvas.DrawVertices(_vertices, SKBlendMode.Dst, s_paint);
        canvas.Restore();
    }

    protected internal override void OnDestroyed()
    {
        _vertices?.Dispose();
        _vertices = null;
        _tint.Dispose();
    }
}
