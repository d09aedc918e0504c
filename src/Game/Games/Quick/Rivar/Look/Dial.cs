// Paints the fixed parts of Rivar's reel and rings, such as the brass frame.
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// The painters draw around the canvas origin. `Round` puts it at the centre for `Frame` and
/// `Glass`, while callers of `PaintTrack` must do so themselves.
/// </summary>
internal static class Dial
{
    public const float LensRadius = 186, Radius = 508;

    /// <summary>
    /// The outer radii of the first three rings are 304, 396 and 488, which leaves room for the
    /// brass rim inside `Radius`.
    /// </summary>
    private const float FirstRing = 304, RingDistance = 92, Barrel = 30;

    // Opacity of the light reflected by a ring, at equal angles clockwise from the right.
    private static readonly float[] s_gleam = [0, 0.11f, 0, 0, 0, 0.15f, 0, 0, 0];

    /// <summary>
    /// Reused by `PaintGold` and keeps its settings between calls, so that method must set each
    /// property it relies on and clear the shader after use.
    /// </summary>
    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Butt };

    public static Picture Frame { get; } = Round("frame", Radius, PaintFrame);
    /// <summary>
    /// The outer brass ring of the barrel ends at 217.5 from the centre, so this radius of 220
    /// leaves a small margin for smooth edges.
    /// </summary>
    public static Picture Glass { get; } = Round("glass", LensRadius + Barrel + 4, PaintGlass);

    /// <summary>Outer radius of a ring; index 0 is the innermost ring.</summary>
    public static float RingRadius(int index) => FirstRing + RingDistance * index;

    /// <summary>Angle at which a ring starts, in degrees clockwise from the top. It differs, so that labels of neighbouring rings don't touch.</summary>
    public static float StartAngleOf(ElementType planet, int stepCount) => 90f / stepCount * (Array.IndexOf(TwistRules.Planets, planet) - 1);

    /// <summary>Paints a planet's ring with its steps, centred on the canvas origin.</summary>
    public static void PaintTrack(SKCanvas canvas, ElementType planet, float radius, IReadOnlyList<RingStep> steps)
    {
        Color color = planet switch
        {
            ElementType.Blue => new(0xFF0F56C8),
            ElementType.Green => new(0xFF0A7C52),
            _ => new(0xFFC41E3C),
        };
        float angle = 360f / steps.Count;
        canvas.Save();
        // Arcs start at the right in Skia, so a quarter turn back moves the first step to the top.
        // With 12 steps, the first three planets start at -7.5, 0 and 7.5 degrees, a quarter of a
        // step apart.
        canvas.RotateDegrees(StartAngleOf(planet, steps.Count) - 90);
        Color night = color.Mix(NearBlack, 0.72f);
        Color rim = LightOf(planet).Mix(color, 0.3f);
        // Stops and colours pair up one to one, so both lists must keep the same length. Close
        // stops make the crisp rims, and the wide gap from 0.3 to 0.7 the dark middle.
        Band(canvas, radius, 0, 360, [0, 0.035f, 0.05f, 0.3f, 0.7f, 0.95f, 0.965f, 1], DarkBrown, DarkBrown, rim, night, night, rim, DarkBrown, DarkBrown);
        Teeth(canvas, radius - Ring.Thickness / 2, 240, 1.6f, Ring.Thickness - 14, rim.Fade(0.22f));
        foreach (RingStep step in steps)
        {
            if (step.IsInstant)
                PaintGold(canvas, radius, angle);
            else
                PaintSheen(canvas, radius, angle, color);
            // Turning the canvas lets each step be painted from angle 0, whatever its index.
            canvas.RotateDegrees(angle);
        }
        canvas.Restore();
        // Comes after `Restore`, so shadow and gleam keep the same direction on each ring
        // regardless of its start angle.
        PaintDepth(canvas, radius);
    }

    /// <summary>Paints an arc with a gradient whose stops run from the inner edge (0) outwards (1).</summary>
    public static void Band(SKCanvas canvas, float radius, float from, float sweep, float[] across, params Color[] colors)
    {
        // The gradient runs from the centre of the circle, not from the band's inner edge, so the
        // stops are converted. If the thickness is a quarter of the radius, 0 becomes 0.75, 0.5
        // becomes 0.875 and 1 stays 1.
        float[] stops = [.. across.Select(stop => 1 - (1 - stop) * Ring.Thickness / radius)];
        using SKShader shade = SKShader.CreateRadialGradient(default, radius, colors, stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Ring.Thickness, Shader = shade };
        // A stroke spreads equally to both sides of its path, so the path lies half a thickness
        // inside `radius` and the band ends exactly there.
        canvas.DrawArc(SKRect.Inflate(default, radius - Ring.Thickness / 2, radius - Ring.Thickness / 2), from, sweep, useCenter: false, paint);
    }

    // Makes a ring look sunken: the brass frame casts a shadow on it, and light gleams on its surface.
    private static void PaintDepth(SKCanvas canvas, float radius)
    {
        float inner = radius - Ring.Thickness;
        // With the even-odd rule, the two circles enclose only the band between them, and the clip
        // cuts off the parts of the shadows that fall outside it.
        using var band = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        band.AddCircle(0, 0, radius);
        band.AddCircle(0, 0, inner);
        using SKPath clip = band.Detach();
        canvas.Save();
        canvas.ClipPath(clip, antialias: true);
        using SKShader gleam = SKShader.CreateSweepGradient(default, [.. s_gleam.Select(static light => SKColors.White.Fade(light))], colorPos: null);
        // The nine opacities are spaced evenly, 45 degrees apart, so the gleams peak at 45 degrees
        // (lower right) and 225 degrees (upper left). The first and last values are equal, which
        // avoids a seam at the right.
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Ring.Thickness, Shader = gleam };
        canvas.DrawCircle(0, 0, radius - Ring.Thickness / 2, paint);
        using SKMaskFilter soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        paint.Shader = null;
        paint.MaskFilter = soft;
        paint.StrokeWidth = 16;
        paint.Color = new(0xC0000000);
        // Both shadow circles are shifted right and down. The inner one therefore enters the band
        // at the lower right and the outer one at the upper left, as if light came from the upper
        // left.
        canvas.DrawCircle(7, 9, inner - 2, paint);
        canvas.DrawCircle(7, 9, radius + 2, paint);
        canvas.Restore();
    }

    private static void PaintSheen(SKCanvas canvas, float radius, float angle, Color color)
    {
        using SKShader sheen = SKShader.CreateSweepGradient(default, [color.Fade(0), color.Fade(0.7f)], [0, angle / 360]);
        // The colour strengthens clockwise and drops back at the next step, which makes the
        // borders between steps visible. A stroke 8 narrower than the ring leaves 4 of the rim
        // free on each side.
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Ring.Thickness - 8, Shader = sheen };
        canvas.DrawArc(SKRect.Inflate(default, radius - Ring.Thickness / 2, radius - Ring.Thickness / 2), 0, angle, useCenter: false, paint);
    }

    // Paints a golden step, which pays as soon as the planet reaches it.
    private static void PaintGold(SKCanvas canvas, float radius, float angle)
    {
        // The stops 0.5 and 0.52 put a nearly hard edge in the middle of the band, like a
        // reflection on polished metal.
        Band(canvas, radius, 0, angle, [0, 0.5f, 0.52f, 1], new(0xFFB06408), new(0xFFF0A01A), new(0xFFFFCF4A), new(0xFFE8961A));
        using SKShader gleam = SKShader.CreateSweepGradient(
            default,
            [PaleBrass.Fade(0), PaleBrass.Fade(0.75f), PaleBrass.Fade(0)],
            [0.55f * angle / 360, 0.72f * angle / 360, 0.9f * angle / 360]);
        s_paint.Style = SKPaintStyle.Stroke;
        s_paint.StrokeWidth = Ring.Thickness;
        s_paint.Shader = gleam;
        canvas.DrawArc(SKRect.Inflate(default, radius - Ring.Thickness / 2, radius - Ring.Thickness / 2), 0, angle, useCenter: false, s_paint);
        s_paint.Shader = null;
        const float Inset = 11;
        // Turns the inset along the edge into degrees, so that the frame keeps about the same
        // distance at the ends as at the rims. At radius 304 it is about 2.07 degrees.
        float insetAngle = float.RadiansToDegrees(Inset / radius);
        SKRect outer = SKRect.Inflate(default, radius - Inset, radius - Inset);
        SKRect inner = SKRect.Inflate(default, radius - Ring.Thickness + Inset, radius - Ring.Thickness + Inset);
        using var path = new SKPathBuilder();
        path.ArcTo(outer, insetAngle, angle - 2 * insetAngle, forceMoveTo: true);
        // Runs back along the inner arc, hence the negative sweep; the path adds the straight side
        // between the arcs. The factor 1.4 makes up for the shorter distance per degree near the
        // centre. For 30 degrees at radius 304, it goes from about 27.1 to 2.9.
        path.ArcTo(inner, angle - 1.4f * insetAngle, 2.8f * insetAngle - angle, forceMoveTo: false);
        path.Close();
        using SKPath frame = path.Detach();
        s_paint.StrokeJoin = SKStrokeJoin.Round;
        // Strokes the same path from wide to narrow, so each stroke leaves a border of 3 of the
        // one before on both sides.
        foreach ((float thickness, Color color) in (ReadOnlySpan<(float, Color)>)[(15, DarkBrown), (9, new(0xFFF2A81E)), (3, PaleBrass)])
        {
            s_paint.StrokeWidth = thickness;
            s_paint.Color = color;
            canvas.DrawPath(frame, s_paint);
        }
    }

    // Creates a round picture with the canvas origin at its centre.
    private static Picture Round(string name, float radius, Action<SKCanvas> paint) => Picture.From(2 * radius, 2 * radius, (canvas, width, height) =>
    {
        canvas.Translate(width / 2, height / 2);
        // Lets painters use design units at any picture size, since `radius` lands on the
        // picture's edge.
        canvas.Scale(width / 2 / radius, height / 2 / radius);
        paint(canvas);
    }, "rivar-" + name);

    private static void BrassRing(SKCanvas canvas, float radius, float thickness, float outline)
    {
        // The dark stroke is wider by `outline` on each side and must come first, so that the
        // metal leaves only its edges visible.
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = thickness + 2 * outline, Color = DarkBrown };
        canvas.DrawCircle(0, 0, radius, paint);
        using SKShader metal = SKShader.CreateSweepGradient(
            default,
            [Brass, DarkBrass, PaleBrass, Brass, DarkBrass, PaleBrass, Brass, DarkBrass, Brass],
            [0, 0.08f, 0.17f, 0.28f, 0.42f, 0.62f, 0.76f, 0.9f, 1]);
        paint.StrokeWidth = thickness;
        paint.Shader = metal;
        canvas.DrawCircle(0, 0, radius, paint);
        // The highlight reaches 0.47 of the thickness outwards from the middle, so it stays on the
        // metal, which ends at 0.5.
        paint.StrokeWidth = thickness / 7;
        paint.Shader = null;
        paint.Color = new(0x80FFF6D6);
        canvas.DrawCircle(0, 0, radius + 0.4f * thickness, paint);
    }

    // Paints a circle of short lines, like the teeth of a gear.
    private static void Teeth(SKCanvas canvas, float radius, int count, float thickness, float length, Color color)
    {
        using SKPathEffect gaps = SKPathEffect.CreateDash([thickness, MathF.Tau * radius / count - thickness], 0);
        // A dash and its gap together take up the circumference divided by `count`, so the teeth
        // close evenly. Twelve teeth of 9 at radius 496 have gaps of about 250.7. The stroke width
        // becomes the length of a tooth, across the circle.
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = length, Color = color, PathEffect = gaps };
        canvas.DrawCircle(0, 0, radius, paint);
    }

    private static void PaintFrame(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = NearBlack };
        // The disc ends at 502, beneath the outer brass ring, which covers 484 to 508 with its
        // outline.
        canvas.DrawCircle(0, 0, Radius - 6, paint);
        using (paint.Shader = SKShader.CreateRadialGradient(
            default, LensRadius,
            [new(0xFFC8F4FF), new(0xFF4FB4FF), new(0xFF1A57C8), new(0xFF0C1C4E)],
            [0.35f, 0.62f, 0.85f, 1],
            SKShaderTileMode.Clamp))
        {
            canvas.DrawCircle(0, 0, LensRadius, paint);
        }
        paint.Shader = null;
        using SKPath rays = Scenery.RayPath(10, LensRadius, 18);
        canvas.Fill(rays, new(0x30FFFFFF));
        // Moves the origin to the corner of the square around the lens for the stars, and the
        // opposite shift below restores the centre for the rings.
        canvas.Translate(-LensRadius, -LensRadius);
        Landscape.Stars(canvas, 2 * LensRadius, 2 * LensRadius, 70, 3);
        canvas.Translate(LensRadius, LensRadius);
        for (int i = 0; i < 2; i++)
            BrassRing(canvas, RingRadius(i) + 3, 6, 1);
        BrassRing(canvas, Radius - 12, 18, 3);
        Teeth(canvas, Radius - 12, 180, 2.5f, 8, DarkBrown.Fade(0.7f));
        Teeth(canvas, Radius - 12, 12, 9, 14, DarkBrown);
        // Lies on the same twelve places as the dark teeth, which are 4 larger in both directions
        // and so remain visible as an outline of 2.
        Teeth(canvas, Radius - 12, 12, 5, 10, PaleBrass);
    }

    private static void PaintGlass(SKCanvas canvas)
    {
        using SKShader depth = SKShader.CreateRadialGradient(default, LensRadius, [NearBlack.Fade(0), NearBlack.Fade(0.8f)], [0.82f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = depth };
        // The extra 2 hides the disc's edge under the first brass ring, whose outline starts at
        // 184.5. The shade is clear up to 0.82 of the lens radius.
        canvas.DrawCircle(0, 0, LensRadius + 2, paint);
        paint.Shader = null;
        Teeth(canvas, LensRadius - 7, 72, 2.5f, 12, PaleBrass.Fade(0.5f));
        BrassRing(canvas, LensRadius + 6, 11, 2);
        BrassRing(canvas, LensRadius + 20, 17, 3);
        Teeth(canvas, LensRadius + 20, 90, 4, 13, DarkBrown.Fade(0.65f));
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeWidth = 12;
        paint.Color = new(0x66FFFFFF);
        SKRect glint = SKRect.Inflate(default, LensRadius - 26, LensRadius - 26);
        // Both glints lie at the upper left, the side of the stronger gleam on the rings. The
        // round caps make the second arc, only 4 degrees long, look like a dot.
        canvas.DrawArc(glint, 205, 34, useCenter: false, paint);
        canvas.DrawArc(glint, 247, 4, useCenter: false, paint);
    }
}
