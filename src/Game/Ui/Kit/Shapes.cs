// A canvas's words for what most drawings are made of: smooth shapes in one colour. Shaders, blurs and outlines take a paint of their own.
namespace Orvel.Ui.Kit;

public static class Shapes
{
    // One for each thread, as large pictures are painted on others.
    [ThreadStatic]
    private static SKPaint? s_fill, s_line;

    public static void Disc(this SKCanvas canvas, float x, float y, float radius, Color color) => canvas.DrawCircle(x, y, radius, Fill(color));

    /// <summary>Around a point; its size is that from the middle to the edge.</summary>
    public static void Oval(this SKCanvas canvas, float x, float y, float across, float down, Color color) => canvas.DrawOval(x, y, across, down, Fill(color));

    public static void Box(this SKCanvas canvas, float x, float y, float width, float height, Color color, float radius = 0) =>
        canvas.DrawRoundRect(x, y, width, height, radius, radius, Fill(color));

    public static void Box(this SKCanvas canvas, SKRect area, Color color, float radius = 0) => canvas.DrawRoundRect(area, radius, radius, Fill(color));

    /// <summary>For pictures that are painted once: it makes a path each time.</summary>
    public static void Polygon(this SKCanvas canvas, Color color, params ReadOnlySpan<(float X, float Y)> corners) => canvas.DrawPolygon(Fill(color), corners);

    public static void Fill(this SKCanvas canvas, SKPath path, Color color) => canvas.DrawPath(path, Fill(color));

    /// <summary>With round ends.</summary>
    public static void Line(this SKCanvas canvas, float x, float y, float toX, float toY, Color color, float width) => canvas.DrawLine(x, y, toX, toY, Line(color, width));

    /// <summary>A slice of an oval, or with a width the line along its edge, with round ends; angles are degrees clockwise from the right.</summary>
    public static void Arc(this SKCanvas canvas, SKRect oval, float from, float sweep, Color color, float width = 0) =>
        canvas.DrawArc(oval, from, sweep, width == 0, width == 0 ? Fill(color) : Line(color, width));

    private static SKPaint Fill(Color color)
    {
        SKPaint paint = s_fill ??= new SKPaint { IsAntialias = true };
        paint.Color = color;
        return paint;
    }

    private static SKPaint Line(Color color, float width)
    {
        SKPaint paint = s_line ??= new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        (paint.Color, paint.StrokeWidth) = (color, width);
        return paint;
    }
}
