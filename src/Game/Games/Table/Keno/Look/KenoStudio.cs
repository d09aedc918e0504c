// Background of Keno: a television studio with spotlights and an audience of robots.
using static Orvel.Games.Table.Keno.KenoArt;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Builds the studio behind the game: a painted backdrop with swaying spotlights in front. Paint
/// draws the backdrop by calling PaintHall for wall and floor and then adding props, trusses and
/// audience. PaintHall takes its size and floor height as arguments, because the poster uses it
/// with other proportions. The spotlights are live objects instead, turned by Sweep and drawn by
/// Beam.
/// </summary>
internal static class KenoStudio
{
    /// <summary>Top edge of the floor, as a fraction of the game window's height from the top.</summary>
    private const float Floor = 0.6f;

    private static readonly Picture s_studio = Picture.From(Units.CanvasWidth, Units.CanvasHeight, Paint, "keno-studio");

    /// <summary>
    /// Each spotlight gets its own phase, so that the beams don't sway in step.
    /// </summary>
    public static SceneObject Build() => new SceneObject("Studio").With(
        Make.Backdrop(s_studio),
        Spotlight(-420, 0, new(0x7DEBFF)),
        Spotlight(420, 2, new(0xFF7AD0)),
        Spotlight(-900, 4, new(0xFFE680)),
        Spotlight(900, 1, new(0x7DEBFF)),
        Spotlight(-1620, 3, new(0xFF7AD0)),
        Spotlight(1620, 5, new(0xFFE680))).Stretch();

    /// <summary>Paints the studio's wall and floor, also for the game's picture in the list of games.</summary>
    public static void PaintHall(SKCanvas canvas, float width, float height, float floor)
    {
        // The wall's share appears twice among the gradient stops, which makes a hard edge at the
        // floor. For a floor at 640 of 1000, the stops are 0, 0.32, 0.64, 0.64 and 1.
        float wallShare = floor / height;
        Landscape.Sky(
            canvas, width, height, [0, 0.5f * wallShare, wallShare, wallShare, 1],
            new(0xFF061258), new(0xFF1238C4), new(0xFF1C56F0), new(0xFF0E2AA0), new(0xFF050C40));
        Landscape.Glow(canvas, width / 2, 0.35f * floor, 720, new(0x8040B4FF));
        using var paint = new SKPaint { IsAntialias = true };
        // Rounds up to whole columns, so that one stands in the middle and the edges are covered.
        // A width of 800 gives 540, which makes seven columns.
        float halfWidth = 180 * MathF.Ceiling(width / 360);
        for (float x = -halfWidth; x <= halfWidth; x += 180)
        {
            // A column of lights like a music level meter, and its reflection in the floor.
            float litHeight = (0.55f + 0.3f * MathF.Sin(MathF.Abs(x) * 0.013f)) * floor;
            float middle = width / 2 + x;
            canvas.Box(middle - 76, -20, 152, floor, new(0x38040B36), 18);
            for (float up = 70; up < floor; up += 44)
            {
                // Lights fade towards the top; those above the level are dim, and those in the
                // last 90 below it are pink. With the level at 352, the lights at 290 and 334 are
                // pink and 378 is the first dim one.
                Color light = new Color(0xFF5CD8FF).Fade(0.42f - 0.3f * up / floor);
                if (up > litHeight)
                    light = new(0x184C8BFF);
                else if (up > litHeight - 90)
                    light = new(0x90FF6AC8);
                canvas.Box(middle - 62, floor - up, 124, 32, light, 9);
            }
            // The reflection fades from 0.15 in the first row to 0.025 in the sixth.
            for (int row = 0; row < 6; row++)
                canvas.Box(middle - 62, floor + 34 + 36 * row, 124, 24, new Color(0xFF5CD8FF).Fade(0.15f - 0.025f * row), 9);
        }
        canvas.Box(0, floor - 5, width, 10, new(0xFF7DEBFF));
        paint.Style = SKPaintStyle.Stroke;
        for (int ring = 0; ring < 4; ring++)
        {
            paint.Color = ring % 2 == 0 ? new(0x70FF6AC8) : new(0x605CD8FF);
            paint.StrokeWidth = 12;
            canvas.DrawOval(width / 2, floor + 330, 700 + 330 * ring, 130 + 55 * ring, paint);
        }
    }

    private static void Paint(SKCanvas canvas, float width, float height)
    {
        float floor = Floor * height;
        PaintHall(canvas, width, height, floor);
        canvas.Save();
        // Moves the origin to the middle, so that the props can be mirrored by the sign of their
        // X.
        canvas.Translate(width / 2, 0);
        float halfWidth = 360 * MathF.Ceiling(width / 720);
        using var wire = new SKPaint { Color = Navy, StrokeWidth = 10 };
        // The props at the sides are left out unless the picture is more than 100 wider than the
        // normal canvas.
        int[] sides = width > Units.CanvasWidth + 100 ? [-1, 1] : [];
        foreach (int side in sides)
        {
            canvas.DrawLine(side * 1060, 90, side * 1060, floor - 540, wire);
            canvas.DrawLine(side * 1460, 90, side * 1460, floor - 540, wire);
            canvas.DrawStanding("sign", side * 1260, floor - 290, 1.1f);
            // The scale's sign changes with the side, so the two cameras of a pair mirror each
            // other.
            canvas.DrawStanding("camera", side * 1010, floor + 400, side * -1.25f);
            canvas.DrawStanding("podium", side * 1560, floor + 290, 1.2f);
            canvas.DrawStanding("camera", side * 1980, floor + 250, side * -0.95f);
        }
        for (float x = -halfWidth; x <= halfWidth; x += 360)
            canvas.DrawStanding("truss", x, 100, 1.01f);
        for (float x = -halfWidth; x <= halfWidth; x += 720)
            canvas.DrawStanding("audience", x, height + 4);
        canvas.Restore();
    }

    private static SceneObject Spotlight(float x, float phase, Color color)
    {
        // The two beams near the middle are short, the outer four long.
        var size = new Vector2(300, Math.Abs(x) < 500 ? 520 : 1440);
        return new SceneObject("Spotlight").Pin(0.5f, 1, x, -110)
            .With(new Sweep(phase, -MathF.Sign(x)))
            .With(new SceneObject("Beam") { Size = size, Components = { new Beam(color) } }.Top(0), Part("lamp").At(0, -10));
    }

    private sealed class Sweep(float phase, int inward) : Component
    {
        /// <summary>
        /// Swings 16 degrees around a tilt of 14. A lamp on the left turns between -2 and 30
        /// degrees, one on the right between -30 and 2.
        /// </summary>
        protected override void OnUpdate() => Object.Rotation = 14 * inward + 16 * (float)Math.Sin(0.6 * Time.Real + phase);
    }

    // A spotlight's cone, drawn as vector shapes, because rotating a large picture would be slower.
    private sealed class Beam(Color light) : Graphic
    {
        /// <summary>
        /// Shared by all beams, so the colour has to be set before each drawing.
        /// </summary>
        private static readonly SKPaint s_paint = new();
        /// <summary>
        /// Points are fractions of the beam's size; Paint scales the canvas to match.
        /// </summary>
        private static readonly SKPath s_cone = Art.Polygon((0.42f, 0), (0.58f, 0), (1, 0.96f), (0.85f, 0.988f), (0.5f, 1), (0.15f, 0.988f), (0, 0.96f));

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            s_paint.Color = light.WithAlpha(0x30);
            canvas.Scale(width, height);
            canvas.DrawPath(s_cone, s_paint);
            // Overlaps the cone's lower end, where the two translucent layers add up to a brighter
            // pool of light.
            canvas.DrawOval(0.5f, 0.96f, 0.5f, 0.04f, s_paint);
        }
    }
}
