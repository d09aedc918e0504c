// Draws simple antialiased shapes in a single colour.
namespace Orvel.Ui.Kit;

public static class Shapes
{
    // Large pictures are painted in the background, so each thread needs its own paints.
    [ThreadStatic]
    private static SKPaint? s_fill, s_line;

    public static void Disc(this SKCanvas canvas, float x, float y, float radius, Color color) => canvas.DrawCircle(x, y, radius, Fill(color));

    public static void Oval(this SKCanvas canvas, float x, float y, float radiusX, float radiusY, Color color) =>
        canvas.DrawOval(x, y, radiusX, radiusY, Fill(color));

    public static void Box(this SKCanvas canvas, float x, float y, float width, float height, Color color, float radius = 0) =>
        canvas.DrawRoundRect(x, y, width, height, radius, radius, Fill(color));

    public static void Box(this SKCanvas canvas, SKRect area, Color color, float radius = 0) => canvas.DrawRoundRect(area, radius, radius, Fill(color));

    /// <summary>Use it only for pictures that are painted once, because each call allocates a path.</summary>
    public static void Polygon(this SKCanvas canvas, Color color, params ReadOnlySpan<(float X, float Y)> corners) => canvas.DrawPolygon(Fill(color), corners);

    public static void Fill(this SKCanvas canvas, SKPath path, Color color) => canvas.DrawPath(path, Fill(color));

    /// <summary>Draws a line with round ends.</summary>
    public static void Line(this SKCanvas canvas, float x, float y, float toX, float toY, Color color, float width) =>
        canvas.DrawLine(x, y, toX, toY, Line(color, width));

    /// <summary>Fills a slice of an oval, or draws only its curved edge if a line width is given.</summary>
    /// <param name="startAngle">Degrees, clockwise from the right.</param>
    public static void Arc(this SKCanvas canvas, SKRect oval, float startAngle, float sweepAngle, Color color, float width = 0)
    {
        bool isFilled = width == 0;
        canvas.DrawArc(oval, startAngle, sweepAngle, useCenter: isFilled, isFilled ? Fill(color) : Line(color, width));
    }

    private static SKPaint Fill(Color color)
    {
        SKPaint paint = s_fill ??= new SKPaint { IsAntialias = true };
        paint.Color = color;
        return paint;
    }

    private static SKPaint Line(Color color, float width)
    {
        SKPaint paint = s_line ??= new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        paint.Color = color;
        paint.StrokeWidth = width;
        return paint;
    }
}
