// The still parts of the great instrument, each painted once: its brass frame, the enamel of its rings and the glass of its lens.
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

internal static class Dial
{
    public const float LensRadius = 128, Radius = 492;

    private const float FirstRing = 252, RingDistance = 110;

    public static Picture Frame { get; } = Round("frame", Radius, PaintFrame);
    public static Picture Glass { get; } = Round("glass", LensRadius + 24, PaintGlass);

    /// <summary>That of the outer edge of a ring, from the inner one outwards.</summary>
    public static float RingRadius(int index) => FirstRing + RingDistance * index;

    public static Picture Track(ElementType planet, float radius) => Round($"{planet}-track", radius, canvas =>
    {
        Color color = planet switch { ElementType.Blue => new(0xFF1670F0), ElementType.Green => new(0xFF0FA848), _ => new(0xFFE82C3C) };
        Band(canvas, radius, [0, 0.14f, 0.6f, 0.86f, 1], color.Mix(Deep, 0.5f), color.Mix(Deep, 0.14f), color, color.Mix(SKColors.White, 0.2f), color.Mix(Deep, 0.3f));
    });

    public static Picture Fill(ElementType planet, float radius) => Round($"{planet}-fill", radius, canvas =>
    {
        Color glow = planet switch { ElementType.Blue => new(0xFF52E4FF), ElementType.Green => new(0xFFA6FF4A), _ => new(0xFFFFB43C) };
        Band(canvas, radius, [0, 0.22f, 0.5f, 0.78f, 1], ColorOf(planet), glow, glow.Mix(new(0xFFFFFFE0), 0.7f), glow, ColorOf(planet));
    });

    // The painter works around the middle.
    private static Picture Round(string name, float radius, Action<SKCanvas> paint) => Picture.From(2 * radius, 2 * radius, (canvas, width, height) =>
    {
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(width / 2 / radius, height / 2 / radius);
        paint(canvas);
    }, "rivar-" + name);

    private static void Band(SKCanvas canvas, float radius, float[] across, params Color[] colors)
    {
        using SKShader shade = SKShader.CreateRadialGradient(default, radius, colors, [.. across.Select(at => 1 - (1 - at) * Ring.Thickness / radius)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Ring.Thickness, Shader = shade };
        canvas.DrawCircle(0, 0, radius - Ring.Thickness / 2, paint);
    }

    private static void Hoop(SKCanvas canvas, float radius, float thickness, float outline)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = thickness + 2 * outline, Color = Edge };
        canvas.DrawCircle(0, 0, radius, paint);
        using SKShader metal = SKShader.CreateSweepGradient(default, [Brass, DarkBrass, PaleBrass, Brass, DarkBrass, PaleBrass, Brass, DarkBrass, Brass], [0, 0.08f, 0.17f, 0.28f, 0.42f, 0.62f, 0.76f, 0.9f, 1]);
        (paint.StrokeWidth, paint.Shader) = (thickness, metal);
        canvas.DrawCircle(0, 0, radius, paint);
        (paint.StrokeWidth, paint.Shader, paint.Color) = (thickness / 7, null, new(0x80FFF6D6));
        canvas.DrawCircle(0, 0, radius + 0.4f * thickness, paint);
    }

    private static void PaintFrame(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Deep };
        canvas.DrawCircle(0, 0, Radius - 10, paint);
        Landscape.Glow(canvas, 0, 0, 210, new(0xFF2C6AA4));
        canvas.Translate(-LensRadius, -LensRadius);
        Landscape.Stars(canvas, 2 * LensRadius, 2 * LensRadius, 50, 3);
        canvas.Translate(LensRadius, LensRadius);
        Hoop(canvas, RingRadius(0) + 4, 9, 0);
        Hoop(canvas, RingRadius(1) + 4, 9, 0);
        Hoop(canvas, Radius - 12, 16, 4);
        for (int degrees = 0; degrees < 360; degrees += 5)
        {
            if (degrees % 30 == 0)
                Rivet(canvas, paint, Radius - 12, 7);
            else
                canvas.DrawRect(-1.5f, 11 - Radius, 3, degrees % 15 == 0 ? 9 : 6, With(paint, Edge.Fade(0.7f)));
            canvas.RotateDegrees(5);
        }
    }

    private static void PaintGlass(SKCanvas canvas)
    {
        using SKShader depth = SKShader.CreateRadialGradient(default, LensRadius, [Deep.Fade(0), Deep.Fade(0.75f)], [0.8f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = depth };
        canvas.DrawCircle(0, 0, LensRadius + 2, paint);
        paint.Shader = null;
        Hoop(canvas, LensRadius + 11, 18, 4);
        for (int i = 0; i < 12; i++)
        {
            Rivet(canvas, paint, LensRadius + 11, 5);
            canvas.RotateDegrees(30);
        }
        (paint.Style, paint.StrokeCap, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, SKStrokeCap.Round, 10, new(0x66FFFFFF));
        SKRect glint = SKRect.Inflate(default, LensRadius - 18, LensRadius - 18);
        canvas.DrawArc(glint, 205, 34, false, paint);
        canvas.DrawArc(glint, 247, 4, false, paint);
    }

    private static void Rivet(SKCanvas canvas, SKPaint paint, float distance, float radius)
    {
        canvas.DrawCircle(0, -distance, radius, With(paint, Edge));
        canvas.DrawCircle(0, -distance, 0.66f * radius, With(paint, PaleBrass));
    }

    private static SKPaint With(SKPaint paint, Color color)
    {
        paint.Color = color;
        return paint;
    }
}
