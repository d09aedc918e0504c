// Background of Classic Tower: sunrise over clouds, peaks and distant castles.
using static Orvel.Games.Ladder.ClassicTower.KeepArt;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Combines a still picture of the sky with a layer of drifting objects, which this component moves
/// as the tower scrolls. The picture is drawn by Paint, which the game's poster also calls, so it
/// must work for other sizes than the canvas. Paint works from far to near: sky, sun, peaks, then
/// cloud banks with castles between them.
/// </summary>
internal sealed class Dawn(Keep keep) : Component
{
    /// <summary>Distance of the horizon from the window's top, as a fraction of the window's height.</summary>
    private const float Horizon = 0.44f;

    /// <summary>
    /// The air moves 0.3 units for each unit of scrolling. The sun's position is measured from the
    /// middle and also decides which side of each peak is in shade.
    /// </summary>
    private const float Parallax = 0.3f, SunX = -470;

    private static readonly Picture s_sky = Picture.From(Units.CanvasWidth, Units.CanvasHeight, Paint, "tower-dawn");

    // Cloud banks from far to near: the colours of their lit rim and of their body.
    private static readonly (uint Rim, uint Body)[] s_banks =
        [
            (0xFFFFF4D8, 0xFFFFCFAE), (0xFFFFEEDC, 0xFFFCBCAC), (0xFFFFE2D4, 0xFFF0A4AC), (0xFFFCCCC8, 0xFFD888AC),
            (0xFFE8A8BC, 0xFFAC6CA8), (0xFFB880B4, 0xFF7A5098), (0xFF8460A4, 0xFF503880),
        ];

    /// <summary>
    /// The component sits on the Air object, so only the clouds, birds and airship shift with the
    /// view; the backdrop stays put.
    /// </summary>
    public static SceneObject Build(Keep keep) => new SceneObject("Dawn").With(
        Make.Backdrop(s_sky),
        new SceneObject("Air").Stretch().With(new Dawn(keep)).With(
            Part("airship", 0.8f).At(-1000, 640).Drifting(16),
            Part("cloud", 0.8f).At(430, 720).Drifting(9),
            Part("cloud", 0.6f).At(-520, 560).Drifting(6),
            Part("cloud", 1.1f).At(1250, 420).Drifting(13),
            Part("cloud").At(-430, 1080).Drifting(11),
            Bird(380, 470, 0.7f),
            Bird(450, 510, 0.55f),
            Bird(310, 520, 0.5f))).Stretch();

    public static void Paint(SKCanvas canvas, float width, float height)
    {
        // With a height of 1300, the horizon lies 572 below the top.
        float horizon = Horizon * height;
        float halfWidth = width / 2;
        // The last two stops share a colour, so the sky is plain below the horizon, where the
        // banks cover it.
        Landscape.Sky(
            canvas, width, height, [0, 0.36f * Horizon, 0.7f * Horizon, Horizon, 1],
            new(0xFF8A6CC4), new(0xFFF096A8), new(0xFFFFBC94), new(0xFFFFE6A8), new(0xFFFFE6A8));
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, height));
        // From here on, the origin is the middle of the horizon and negative y is up. Peaks and
        // castles can lie far outside a narrow canvas, hence the clipping above.
        canvas.Translate(halfWidth, horizon);
        Landscape.Glow(canvas, SunX, -150, 760, new(0xC0FFF0B8));
        canvas.Disc(SunX, -150, 130, new(0xFFFFFBE0));
        (float X, float Rise)[] peaks =
            [(-2050, 300), (-1650, 400), (-1380, 250), (-860, 200), (700, 340), (470, 220), (1010, 230), (1750, 420), (2080, 280)];
        // Peaks come before the banks, which hide their feet.
        foreach ((float x, float rise) in peaks)
            PaintPeak(canvas, x, rise);
        foreach ((int depth, (uint rim, uint body)) in s_banks.Index())
        {
            // The power packs the far banks near the horizon: bank 0 lies on it, bank 1 about 7%
            // of the way down and bank 6 about 91%. The radius grows from 44 to 164.
            PaintBank(canvas, halfWidth, (height - horizon) * MathF.Pow(depth / 6.4f, 1.45f), 44 + 20 * depth, rim, body, depth);
            // Drawn between two banks, so that the next one can cover the castle's foot.
            if (depth == 1)
                canvas.DrawStanding(Named("far-castle"), 1330, 60, 0.95f);
            if (depth == 2)
                canvas.DrawStanding(Named("far-castle"), -1180, 380, -1.35f);
        }
        canvas.Restore();
    }

    /// <summary>
    /// The air sinks as the view rises: at an altitude of 1000, it is 300 lower.
    /// </summary>
    protected override void OnLateUpdate() => Object.Position = new Vector2(0, -Parallax * keep.Altitude);

    private static SceneObject Bird(float x, float y, float size)
    {
        SceneObject bird = Part("bird", size).At(x, y).Drifting(46);
        // Squashing the height back and forth forever looks like flapping. Small birds flap
        // faster: 0.3 seconds per stroke at size 0.5, 0.42 at 0.7.
        bird.ScaleTo(new Vector2(1, 0.3f), 0.6f * size).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
        return bird;
    }

    // A snow-capped peak, lit from the side of the sun.
    private static void PaintPeak(SKCanvas canvas, float x, float rise)
    {
        canvas.Save();
        canvas.Translate(x, 40);
        // The polygons fit a peak of height 1 with its shade on the right. Peaks left of the sun
        // are mirrored, so that the shade is on the far side from it.
        canvas.Scale(x < SunX ? -rise : rise, rise);
        canvas.Polygon(new(0xFFE8A4AC), (-0.95f, 0), (-0.5f, -0.52f), (-0.38f, -0.55f), (0, -1), (0.3f, -0.68f), (0.42f, -0.62f), (1, 0));
        canvas.Polygon(new(0xFFFFF0E0), (-0.3f, -0.645f), (0, -1), (0.3f, -0.68f), (0.16f, -0.6f), (0.05f, -0.7f), (-0.08f, -0.56f), (-0.16f, -0.68f));
        canvas.Polygon(new(0x588A5CB0), (0, -1), (0.3f, -0.68f), (0.42f, -0.62f), (1, 0), (0.2f, 0), (0.02f, -0.36f), (0.1f, -0.6f));
        canvas.Restore();
    }

    private static void PaintBank(SKCanvas canvas, float halfWidth, float y, float radius, uint rim, uint body, int seed)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // Ovals are 1.3 radii apart, so this count reaches past both edges: a half width of 520
        // and a radius of 44 give 13, which ends at about 744.
        int count = (int)(halfWidth / radius) + 2;
        // The body goes over the rim, a little lower, and leaves a lit edge on top.
        foreach ((uint color, float shift) in (ReadOnlySpan<(uint, float)>)[(rim, 0), (body, 0.2f * radius)])
        {
            paint.Color = new(color);
            for (int i = -count; i <= count; i++)
            {
                // Sines of the index and seed vary the ovals without random numbers, so each
                // painting of a bank is the same.
                float size = radius * (0.95f + 0.35f * MathF.Sin(2.4f * i * i + seed));
                float x = 1.3f * radius * i + 0.5f * shift;
                float bump = radius * (0.7f + 0.3f * MathF.Sin(0.8f * i + 2 * seed));
                canvas.DrawOval(x, y + shift + bump, size, 0.8f * size, paint);
            }
        }
        // The paint still has the body's colour from the last pass; this fills the space under the
        // ovals.
        canvas.DrawRect(-halfWidth, y + 0.9f * radius, 2 * halfWidth, 600, paint);
    }
}
