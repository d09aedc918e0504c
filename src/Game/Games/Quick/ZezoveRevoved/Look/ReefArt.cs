// Pictures, colours and painting methods shared by Zezove Revoved's drawings.
namespace Orvel.Games.Quick.ZezoveRevoved;

internal static class ReefArt
{
    public static readonly Color Mint = new(0xFF3CF58C);
    public static readonly Color Pink = new(0xFFFF58BE);
    public static readonly Color Lilac = new(0xFFAE66FF);
    public static readonly Color Coral = new(0xFFFF3A40);
    public static readonly Color Navy = new(0xFF0A1A52);

    /// <summary>
    /// Holds one finished picture per colour. Only Glass adds to it, and nothing removes an entry.
    /// </summary>
    private static readonly Dictionary<Color, Picture> s_glasses = [];
    private static readonly Picture s_halo = Art.Light("bubble-halo", [0, 0.5f, 0.7f, 1], new(0x66FFFFFF), SKColors.White, new(0x55FFFFFF), new(0x00FFFFFF));

    public static Picture Band { get; } = Picture.From(46, 260, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { Color = new(0xA0FFFFFF) };
        canvas.DrawRect(0, 0, 0.62f * width, height, paint);
        canvas.DrawRect(0.8f * width, 0, 0.2f * width, height, paint);
    }, "bubble-shine");

    public static Picture Named(string name) => Picture.Named("ZezoveRevoved/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.DrawStanding(Named(name), x, y, scale);

    public static SceneObject Halo(float size) => new("Halo") { Size = new Vector2(size), Components = { new Image(s_halo) { Color = new(0x99BFF6FF) } } };

    public static SceneObject Number() => Make.Text("", 60, weight: 800, outline: 5).Named("Multiplier");

    public static void Write(Label label, string text, Color color)
    {
        label.Text = text;
        // Shrinks longer texts: up to three characters get the full 76, four get 66 and five get
        // 52.8. An empty text divides by zero as a float, which gives infinity, so its size is 76.
        label.Size = Math.Min(76, 264f / text.Length);
        label.Color = color.Mix(SKColors.White, 0.88f);
        label.OutlineColor = color.Mix(Navy, 0.85f);
    }

    /// <summary>An example of a bubble for popups and tutorials. It's only a picture, and does nothing when tapped.</summary>
    public static SceneObject Sample(string text, Color color, float scale)
    {
        SceneObject sample = Make.Drawing(Glass(color), 1, "Sample").With(Number().Out(out Label label));
        Write(label, text, color);
        // Scales the finished sample as a whole, so the glass and its number keep their
        // proportions.
        sample.Scale = new Vector2(scale);
        return sample;
    }

    /// <summary>
    /// Paints a colour's bubble on the first request only, then returns the same picture to every
    /// caller. Half the width serves as both centre and radius, so the bubble fills the picture.
    /// </summary>
    public static Picture Glass(Color color)
    {
        if (!s_glasses.TryGetValue(color, out Picture? glass))
            s_glasses[color] = glass = Picture.From(
                Bubble.Diameter, Bubble.Diameter, (canvas, width, _) => PaintGlass(canvas, width / 2, width / 2, width / 2, color), "bubble");
        return glass;
    }

    /// <summary>Paints a bubble, clear in the middle and dense at the rim.</summary>
    public static void PaintGlass(SKCanvas canvas, float x, float y, float radius, Color color)
    {
        Color light = color.Mix(SKColors.White, 0.55f);
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        canvas.Save();
        canvas.Translate(x, y);
        // From here on the radius is 100 units, so the numbers below fit a bubble of any size. For
        // a radius of 170 the scale is 1.7, and a stroke of 6 becomes 10.2 wide.
        canvas.Scale(radius / 100);
        Color[] body = [color.Mix(Navy, 0.65f).Fade(0.42f), color.Mix(Navy, 0.35f).Fade(0.44f), color.Fade(0.62f), color, light];
        using (paint.Shader = SKShader.CreateRadialGradient(default, 96, body, [0, 0.5f, 0.76f, 0.93f, 1], SKShaderTileMode.Clamp))
            canvas.DrawCircle(0, 0, 96, paint);
        Color[] rim = [color.Fade(0), color.Fade(0), color.Fade(0.6f), light];
        // The gradient's centre lies 43 units to the upper left of the bubble's, which makes the
        // rim light one-sided. The circle's lower right edge is 130 units from it, past the radius
        // of 126, and gets the full light. The upper left edge is 44 units away, at 0.35 of the
        // radius, and stays clear.
        using (paint.Shader = SKShader.CreateRadialGradient(new SKPoint(-26, -34), 126, rim, [0, 0.76f, 0.92f, 1], SKShaderTileMode.Clamp))
            canvas.DrawCircle(0, 0, 87, paint);
        Color[] highlight = [new(0x80FFFFFF), new(0x00FFFFFF)];
        // Fades out at y = -42, before the oval ends at -29, so the oval's lower edge doesn't
        // show.
        using (paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, -88), new SKPoint(0, -42), highlight, SKShaderTileMode.Clamp))
            canvas.DrawOval(0, -58, 52, 29, paint);

        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 6;
        Color[] reflection = [new(0x008FF4FF), new(0xFF8FF4FF), new(0xFFFFF6A8), new(0xFFFFA8EC), new(0x00FFA8EC)];
        using (paint.Shader = SKShader.CreateLinearGradient(new SKPoint(90, 0), new SKPoint(-50, 80), reflection, SKShaderTileMode.Clamp))
            canvas.DrawArc(new SKRect(-81, -81, 81, 81), -5, 135, useCenter: false, paint);
        // A shader takes the place of the paint's colour, so it has to go before the plain strokes
        // below.
        paint.Shader = null;
        paint.StrokeWidth = 4;
        paint.Color = color.Mix(Navy, 0.55f).Fade(0.85f);
        // Covers the radii from 95.5 to 99.5, so it overlaps the edge of the body at 96 and stays
        // within the bubble's radius of 100.
        canvas.DrawCircle(0, 0, 97.5f, paint);
        paint.StrokeWidth = 13;
        paint.Color = new(0xF2FFFFFF);
        canvas.DrawArc(new SKRect(-74, -74, 74, 74), 208, 36, useCenter: false, paint);
        paint.Style = SKPaintStyle.Fill;
        canvas.DrawCircle(-12, -74, 6, paint);
        // Undoes the move and the scale, so that several bubbles can be painted on one canvas, as
        // ReefPoster does.
        canvas.Restore();
    }
}
