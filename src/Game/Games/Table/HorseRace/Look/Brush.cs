// Paints outlined shapes from SVG paths, for the horses and jockeys.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// All drawing shares one paint, which Solid and Stroke set up anew for each call. Shapes cover
/// what was painted before them, so outlines and backgrounds have to come first.
/// </summary>
internal sealed class Brush(SKCanvas canvas, SKPaint paint)
{
    /// <summary>
    /// Width of the visible rim in drawing units, before Picture scales them to the requested size.
    /// </summary>
    public const float Outline = 4.5f;

    public static readonly Color Ink = new(0xFF2A1622);

    public SKCanvas Canvas => canvas;

    /// <summary>Paints a drawing, and returns the part of it inside <paramref name="area"/> as a picture.</summary>
    public static Picture Picture(string name, SKRect area, Action<Brush> draw)
    {
        // The qualified name is needed because Picture alone would mean this method here.
        return Engine.Drawing.Picture.From(area.Width, area.Height, Paint, "race-" + name);

        void Paint(SKCanvas canvas, float width, float height)
        {
            // The paint is disposed when this call ends, so the draw action must not keep the
            // brush for later.
            using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
            // The translation is written last but affects points first. With an area from x = 100
            // that is 50 wide, painted 100 wide, x = 110 becomes (110 - 100) * 2 = 20.
            canvas.Scale(width / area.Width, height / area.Height);
            canvas.Translate(-area.Left, -area.Top);
            draw(new Brush(canvas, paint));
        }
    }

    public static Color Lit(Color color, float share = 0.3f) => color.Mix(new(0xFFFFF8E8), share);

    public static Color Shaded(Color color, float share = 0.22f) => color.Mix(new(0xFF3A1840), share);

    public static Color OutlineColor(Color color) => color.Mix(new(0xFF1E0C18), 0.76f);

    public void Fill(string path, Color color) => Draw(path, Solid(color));

    public void Line(string path, Color color, float width = Outline) => Draw(path, Stroke(color, width));

    /// <summary>A filled shape, outlined in a dark tone of its colour.</summary>
    public void Shape(string path, Color color, float outline = Outline)
    {
        // A stroke is centred on its path, so the fill hides its inner half. An outline of 4.5 is
        // therefore drawn 9 wide.
        Line(path, OutlineColor(color), 2 * outline);
        Fill(path, color);
    }

    /// <summary>A thick outlined line, such as an arm, a strap or a rail.</summary>
    public void Tube(string path, Color color, float width, float outline = Outline)
    {
        // Two strokes on the same path: a width of 20 is laid over one of 29, which leaves a rim
        // of 4.5 on each side.
        Line(path, OutlineColor(color), width + 2 * outline);
        Line(path, color, width);
    }

    public void Oval(float x, float y, float across, float down, Color color, float outline = 0)
    {
        if (outline > 0)
            canvas.DrawOval(x, y, across + outline, down + outline, Solid(OutlineColor(color)));
        canvas.DrawOval(x, y, across, down, Solid(color));
    }

    public void Box(float x, float y, float width, float height, Color color, float radius = 0, float outline = 0)
    {
        // The inner call leaves the outline at 0, so the recursion ends after one level. The
        // radius grows too, which keeps the rim equally wide around the corners.
        if (outline > 0)
            Box(x - outline, y - outline, width + 2 * outline, height + 2 * outline, OutlineColor(color), radius + outline);
        canvas.DrawRoundRect(x, y, width, height, radius, radius, Solid(color));
    }

    /// <summary>A tapered limb with round ends.</summary>
    public void Limb(Vector2 from, float fromRadius, Vector2 to, float toRadius, Color color)
    {
        // The two centres must differ, and by more than the radii do; otherwise the division or
        // the square root gives no usable number.
        Vector2 along = Vector2.Normalize(to - from), across = new(-along.Y, along.X);
        // These are the parts, along and across the limb, of the unit vectors to the points where
        // a straight edge touches both circles. Radii of 10 and 4 at a distance of 10 give 0.6 and
        // 0.8.
        float lean = (fromRadius - toRadius) / Vector2.Distance(from, to), upright = MathF.Sqrt(1 - lean * lean);
        Vector2 left = lean * along + upright * across, right = lean * along - upright * across;
        canvas.DrawPolygon(
            Solid(color),
            Corner(from + fromRadius * left),
            Corner(to + toRadius * left),
            Corner(to + toRadius * right),
            Corner(from + fromRadius * right));
        Oval(from.X, from.Y, fromRadius, fromRadius, color);
        Oval(to.X, to.Y, toRadius, toRadius, color);

        static (float, float) Corner(Vector2 point) => (point.X, point.Y);
    }

    /// <summary>Clips the drawing to a shape, to add highlights, shading and patterns.</summary>
    public void Within(string path, Action draw)
    {
        using SKPath shape = SKPath.ParseSvgPathData(path);
        // Save and Restore confine the clip to this action. Within a nested call, only the overlap
        // of both shapes is painted.
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        draw();
        canvas.Restore();
    }

    public void At(float x, float y, Action draw, float degrees = 0, float scale = 1)
    {
        // Points are scaled, then rotated, then moved, so the action draws around its own origin.
        // At (100, 50) with 90 degrees and scale 2, the point (10, 0) lands on (100, 70).
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        draw();
        canvas.Restore();
    }

    private void Draw(string path, SKPaint pathPaint)
    {
        using SKPath shape = SKPath.ParseSvgPathData(path);
        canvas.DrawPath(shape, pathPaint);
    }

    private SKPaint Solid(Color color)
    {
        // The style is set each time because the shared paint may still be set to stroke.
        paint.Style = SKPaintStyle.Fill;
        paint.Color = color;
        return paint;
    }

    private SKPaint Stroke(Color color, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.Color = color;
        paint.StrokeWidth = width;
        return paint;
    }
}
