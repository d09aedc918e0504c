// Background of Rivar: an observatory with a glass dome, and now and then a comet.
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Builds the scene behind the board from one painted hall picture, sparkles, three swinging models
/// and a comet. PaintHall paints from back to front: sky, dome ribs, floor, wall with lamps and, if
/// the picture is wide enough, furniture. The painters share a coordinate origin at the middle of
/// the line between wall and floor, so negative y lies above the floor and positive y on it. Only
/// the comet is recomputed from the clock on each update; it keeps no state of its own.
/// </summary>
internal static class Observatory
{
    /// <summary>Height of the line between wall and floor, as a fraction of the game window's height.</summary>
    private const float Floor = 0.47f;

    /// <summary>
    /// Ribs and lamps both repeat at the distance Bay, and must keep doing so to stay aligned.
    /// </summary>
    private const float WallHeight = 170, Bay = 600;

    /// <summary>
    /// Floor counts from the bottom but PaintHall wants the distance from the top, hence 1 - Floor:
    /// at a height of 1920 the floor line lies 1017.6 below the top.
    /// </summary>
    private static readonly Picture s_hall = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => PaintHall(canvas, width, height, (1 - Floor) * height), "rivar-hall");

    public static SceneObject Build() => new SceneObject("Observatory").With(
        Make.Backdrop(s_hall),
        Make.Sparkles(1000, 300, 5).Pin(0.5f, 1, 0, -260),
        Part("comet").With(new Comet()),
        Model(-800, 0.8f, 3.1f), Model(1330, 1, 3.7f), Model(-1850, 1.1f, 4.1f)).Stretch();

    /// <param name="floor">Distance from the top of the picture to the floor.</param>
    public static void PaintHall(SKCanvas canvas, float width, float height, float floor)
    {
        // The middle colour stop sits on the floor line, so it moves along if the floor does.
        Landscape.Sky(canvas, width, height, [0, floor / height, 1], new(0xFF050E2C), new(0xFF0F4A66), NearBlack);
        Landscape.Stars(canvas, width, floor, (int)(width / 4), 17);
        canvas.Save();
        // Everything up to Restore relies on this origin; the sky and stars above still use the
        // picture's top left corner.
        canvas.Translate(width / 2, floor);
        PaintSky(canvas);
        PaintDome(canvas, width / 2, floor);
        PaintFloor(canvas, width / 2, height - floor);
        PaintWall(canvas, width / 2);
        if (width > Units.CanvasWidth + 100)
            PaintFurniture(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// Hangs a model from the top edge and swings it about its own top. Build gives each one
    /// another period, so that they don't swing in step.
    /// </summary>
    private static SceneObject Model(float x, float scale, float seconds) =>
        Part("mobile", scale).Pin(0.5f, 1, x, 10).Swinging(pivot: new(0.5f, 1), degrees: 2.5f, seconds);

    private static void PaintSky(SKCanvas canvas)
    {
        ReadOnlySpan<(float, float, float, uint)> nebulas =
        [
            (-480, -760, 420, 0x5517B8B0), (520, -420, 460, 0x44E0762A), (-1300, -480, 620, 0x4417B8B0),
            (1100, -760, 560, 0x382F7BFF), (1900, -400, 600, 0x44C8407A), (-2000, -700, 500, 0x44E0762A),
        ];
        foreach ((float x, float y, float radius, uint color) in nebulas)
            Landscape.Glow(canvas, x, y, radius, new(color));
        // Light behind the reel and its rings.
        Landscape.Glow(canvas, 0, -480, 900, new(0xFF38B8E0));
        canvas.DrawStanding("giant", 400, -700, 0.52f);
        canvas.DrawStanding("giant", -1420, -430, -1.15f);
        Landscape.Moon(canvas, -385, -800, 44, new(0x44BFF4FF), face: new(0xFFCFE6EA), craters: new(0xFFA0BFC8));
        Landscape.Moon(canvas, 1750, -640, 130, new(0x44FFC9A0), face: new(0xFFF2C9A0), craters: new(0xFFD9A276));
        canvas.DrawStanding("constellation", 900, -480);
        canvas.DrawStanding("constellation", -2020, -300, -0.9f);
    }

    // Paints the dome's brass ribs, which curve towards a point far above the picture.
    private static void PaintDome(SKCanvas canvas, float halfWidth, float top)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        using var ribs = new SKPathBuilder();
        // Starts beyond the left edge, because ribs lean inwards: with a half width of 2000, the
        // rib with its foot at 2310 ends at about 1663, inside the picture. The fraction 0.85 puts
        // the innermost feet at -510 and 510, where PaintWall also sets its first lamps, so change
        // both together.
        for (float x = -Bay * (MathF.Ceiling(halfWidth / Bay) + 1.85f); x < 0; x += Bay)
        {
            foreach (float foot in (float[])[x, -x])
            {
                ribs.MoveTo(foot, 0);
                ribs.QuadTo(foot, -0.75f * top, 0.72f * foot, -top - 120);
            }
        }
        using SKPath path = ribs.Detach();
        // The same path is stroked three times, each time thinner: dark edge, brass, and a
        // highlight moved 5 up and to the left. Each shift is undone before the next stroke.
        ReadOnlySpan<(float, uint, float)> strokes = [(34, 0xFF140B04, 0), (22, 0xFF4A3012, 0), (5, 0xFF96702E, -5)];
        foreach ((float thickness, uint color, float shift) in strokes)
        {
            paint.StrokeWidth = thickness;
            paint.Color = new(color);
            canvas.Translate(shift, shift);
            canvas.DrawPath(path, paint);
            canvas.Translate(-shift, -shift);
        }
    }

    // Paints the floor: circles of black marble, divided by brass lines.
    private static void PaintFloor(SKCanvas canvas, float halfWidth, float depth)
    {
        canvas.Save();
        // The clip and the flattening scale below apply to the floor only; Restore removes them
        // before the wall is painted across the floor line.
        canvas.ClipRect(new SKRect(-halfWidth, 0, halfWidth, depth));
        canvas.DrawColor(new Color(0xFF11141E));
        canvas.Translate(0, 150);
        canvas.Scale(1, 0.36f);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        for (int circle = 0; circle < 9; circle++)
        {
            float radius = 560 + 340 * circle;
            paint.StrokeWidth = 340;
            paint.Color = new(0xFF1F2634);
            // Paints every second of 32 slabs, and odd circles start one slab later, which gives a
            // chequered pattern. The stroke is as wide as the step between circles, so the first
            // band fills radius 560 to 900.
            for (int slab = circle % 2; slab < 32; slab += 2)
                canvas.DrawArc(SKRect.Inflate(default, radius + 170, radius + 170), 11.25f * slab, 11.25f, useCenter: false, paint);
            paint.StrokeWidth = circle % 2 == 0 ? 18 : 8;
            paint.Color = new(0xFF6E4C1C);
            // Drawn after the slabs, so the brass line lies on top of the bands on both of its
            // sides.
            canvas.DrawCircle(0, 0, radius, paint);
        }
        Landscape.Glow(canvas, 0, 0, 1500, new(0x55FFB04A));
        canvas.Restore();
    }

    private static void PaintWall(SKCanvas canvas, float halfWidth)
    {
        // Panels are set 2 units closer than their width, so that neighbours overlap instead of
        // leaving a gap.
        float panel = Picture.Named("Rivar/wall").Size.X - 2;
        for (float x = -panel * MathF.Ceiling(halfWidth / panel); x < halfWidth + panel; x += panel)
            canvas.DrawStanding("wall", x, 24, 1);
        // Begins at 510 and goes one bay past the edge, so that the glow of a lamp outside the
        // picture still reaches in.
        for (float x = 0.85f * Bay; x < halfWidth + Bay; x += Bay)
        {
            foreach (float post in (float[])[x, -x])
            {
                Landscape.Glow(canvas, post, -WallHeight - 50, 190, new(0x77FFB84A));
                canvas.DrawStanding("lamp", post, 30);
            }
        }
    }

    // Paints the furniture at the sides, which only a wide game window shows.
    private static void PaintFurniture(SKCanvas canvas)
    {
        canvas.DrawStanding("shelf", -1400, 150, 1.1f);
        canvas.DrawStanding("shelf", 2020, 150, -1.1f);
        canvas.DrawStanding("telescope", 1120, 480, 1.3f);
        canvas.DrawStanding("globe", -880, 430, 1.3f);
        canvas.DrawStanding("telescope", -1950, 520, -0.8f);
        canvas.DrawStanding("books", -1330, 760, 1.35f);
        canvas.DrawStanding("books", 800, 860, -1.05f);
        canvas.DrawStanding("globe", 1620, 880, 1.5f);
    }

    /// <summary>A comet that crosses the top of the dome every few seconds, each time at another place.</summary>
    private sealed class Comet : Component
    {
        private const double Period = 7, Seconds = 1.1;

        protected override void OnUpdate()
        {
            float way = (float)(Time.Real % Period / Seconds);
            // The pass number times 0.618, without its whole part, spreads successive passes over
            // the width: 0, 0.618, 0.236, 0.854. It stays the same during a pass.
            float across = (float)(Math.Floor(Time.Real / Period) * 0.618 % 1);
            // The sine is 0 at both ends, so the comet fades in and out and its jump to the next
            // place is not seen.
            Object.Alpha = way < 1 ? MathF.Sin(MathF.PI * way) : 0;
            if (way < 1)
                Object.Pin(across, 1, 700 * way - 350, -100 - 280 * way);
        }
    }
}
