// What pictures are made of when code draws them: shaded balls, soft lights and polygons.
namespace Orvel.Ui.Kit;

public static class Art
{
    /// <summary>A ball in the light from the upper left.</summary>
    /// <param name="at">Where each colour lies, from the brightest point (0) to the far edge (1).</param>
    public static Picture Ball(string name, float size, float[] at, params Color[] colors) => Round(name, size, new SKPoint(0.35f, 0.3f), 0.75f, at, colors);

    /// <summary>A soft round light; its last colour is a transparent one.</summary>
    /// <param name="at">Where each colour lies, from the middle (0) to the edge (1).</param>
    public static Picture Light(string name, float[] at, params Color[] colors) => Round(name, 96, new SKPoint(0.5f, 0.5f), 0.5f, at, colors);

    /// <summary>A game's poster, 800 x 1000. It is painted on a sheet of the same shape and of any size, and cut at its edges.</summary>
    public static Picture Poster(string name, float sheetWidth, float sheetHeight, Action<SKCanvas> paint) => Picture.From(800, 1000, (canvas, width, height) =>
    {
        canvas.Scale(width / sheetWidth, height / sheetHeight);
        canvas.ClipRect(new SKRect(0, 0, sheetWidth, sheetHeight));
        paint(canvas);
    }, name);

    /// <summary>The closed path through these corners; the caller disposes it.</summary>
    public static SKPath Polygon(params ReadOnlySpan<(float X, float Y)> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0].X, corners[0].Y);
        foreach ((float x, float y) in corners[1..])
            path.LineTo(x, y);
        path.Close();
        return path.Detach();
    }

    /// <summary>For pictures that are painted once: it makes a path each time.</summary>
    public static void DrawPolygon(this SKCanvas canvas, SKPaint paint, params ReadOnlySpan<(float X, float Y)> corners)
    {
        using SKPath path = Polygon(corners);
        canvas.DrawPath(path, paint);
    }

    /// <summary>Paints a picture that stands with the middle of its lower edge on a point; a negative scale mirrors it.</summary>
    public static void Stand(this SKCanvas canvas, Picture picture, float x, float y, float scale = 1)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale, Math.Abs(scale));
        canvas.Translate(-picture.Size.X / 2, -picture.Size.Y);
        picture.Paint(canvas, picture.Size.X, picture.Size.Y);
        canvas.Restore();
    }

    private static Picture Round(string name, float size, SKPoint light, float reach, float[] at, Color[] colors) => Picture.From(size, size, (canvas, width, height) =>
    {
        using SKShader shader = SKShader.CreateRadialGradient(new SKPoint(light.X * width, light.Y * height), reach * width, colors, at, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawCircle(width / 2, height / 2, width / 2 - 0.5f, paint);
    }, name);
}
