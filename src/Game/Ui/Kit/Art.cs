// Helpers for drawing pictures in code, such as shaded balls and soft lights.
namespace Orvel.Ui.Kit;

public static class Art
{
    /// <summary>A ball lit from the upper left.</summary>
    /// <param name="stops">Colour positions, 0 (brightest point) to 1 (far edge).</param>
    public static Picture Ball(string name, float size, float[] stops, params Color[] colors) =>
        Round(name, size, new SKPoint(0.35f, 0.3f), 0.75f, stops, colors);

    /// <summary>A soft round light; the last colour should be transparent.</summary>
    /// <param name="stops">Colour positions, 0 (centre) to 1 (edge).</param>
    public static Picture Light(string name, float[] stops, params Color[] colors) => Round(name, 96, new SKPoint(0.5f, 0.5f), 0.5f, stops, colors);

    /// <summary>A game's poster, 800 x 1000, scaled from a painting of the given size, which must have the same proportions.</summary>
    public static Picture Poster(string name, float sheetWidth, float sheetHeight, Action<SKCanvas> paint) => Picture.From(800, 1000, (canvas, width, height) =>
    {
        canvas.Scale(width / sheetWidth, height / sheetHeight);
        canvas.ClipRect(new SKRect(0, 0, sheetWidth, sheetHeight));
        paint(canvas);
    }, name);

    /// <summary>A closed path through these corners. The caller must dispose it.</summary>
    public static SKPath Polygon(params ReadOnlySpan<(float X, float Y)> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0].X, corners[0].Y);
        foreach ((float x, float y) in corners[1..])
            path.LineTo(x, y);
        path.Close();
        return path.Detach();
    }

    /// <summary>Use it only for pictures that are painted once, because each call allocates a path.</summary>
    public static void DrawPolygon(this SKCanvas canvas, SKPaint paint, params ReadOnlySpan<(float X, float Y)> corners)
    {
        using SKPath path = Polygon(corners);
        canvas.DrawPath(path, paint);
    }

    /// <summary>Paints a picture with the middle of its bottom edge on a point; a negative scale mirrors it.</summary>
    public static void DrawStanding(this SKCanvas canvas, Picture picture, float x, float y, float scale = 1)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale, Math.Abs(scale));
        canvas.Translate(-picture.Size.X / 2, -picture.Size.Y);
        picture.Paint(canvas, picture.Size.X, picture.Size.Y);
        canvas.Restore();
    }

    private static Picture Round(
        string name, float size, SKPoint light, float reach, float[] stops, Color[] colors) => Picture.From(size, size, (canvas, width, height) =>
    {
        var brightest = new SKPoint(light.X * width, light.Y * height);
        using SKShader shader = SKShader.CreateRadialGradient(brightest, reach * width, colors, stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawCircle(width / 2, height / 2, width / 2 - 0.5f, paint);
    }, name);
}
