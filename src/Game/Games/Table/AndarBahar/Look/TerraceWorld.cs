// Background of Andar Bahar: a palace terrace by a lake at sunset.
using static Orvel.Games.Table.AndarBahar.TerraceArt;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>
/// Paints the backdrop into one picture and places live lamps over it. Paint also serves the
/// poster, so it takes any width and floor position and repeats the architecture as often as the
/// width needs. It works from back to front: sky and hills, shore, floor, arches and pillars, then
/// furniture. After its translation, the origin is the middle of the floor's far edge, so the shore
/// has negative y and the floor positive y.
/// </summary>
internal static class TerraceWorld
{
    /// <summary>Top edge of the floor, as a fraction of the game window's height from the bottom.</summary>
    private const float FloorLine = 0.5f;

    private const float Bay = 1080, ShoreHeight = 500, ArchHeight = 960;

    // Lamps right of the table; <c>Build</c> mirrors them to the left.
    private static readonly (float X, float Y, float Scale)[] s_lamps = [(680, 150, 0.9f), (700, 470, 1.1f), (720, 850, 1.3f), (1420, 330, 1)];

    /// <summary>
    /// FloorLine counts from the bottom, but Paint expects the distance from the top, hence 1 -
    /// FloorLine.
    /// </summary>
    private static readonly Picture s_terrace = Picture.From(
        Units.CanvasWidth, Units.CanvasHeight,
        static (canvas, width, height) => Paint(canvas, width, height, (1 - FloorLine) * height), "andar-bahar-terrace");

    /// <summary>
    /// Each entry yields two lamps, at -X and X. Y is stored as a distance below the floor line, so
    /// it is negated for Pin.
    /// </summary>
    public static SceneObject Build() => new SceneObject("Terrace")
        .With(Make.Backdrop(s_terrace))
        .With([.. s_lamps.SelectMany(static lamp => new[] { -lamp.X, lamp.X }.Select(x => Lamp(lamp.Scale).Pin(0.5f, FloorLine, x, -lamp.Y)))]);

    /// <param name="floor">Distance from the top edge to the floor.</param>
    public static void Paint(SKCanvas canvas, float width, float height, float floor)
    {
        float shore = floor - ShoreHeight;
        // The doubled stops make hard edges at the shore and at the floor. For the poster, with
        // floor 960 and height 1000, they are 0, 0.207, 0.345, 0.46, 0.46, 0.96, 0.96 and 1. The
        // floor must be at least ShoreHeight, or the stops would fall below 0.
        Landscape.Sky(
            canvas, width, height,
            [0, 0.45f * shore / height, 0.75f * shore / height, shore / height, shore / height, floor / height, floor / height, 1],
            new(0xFFC82C84), new(0xFFFF7460), new(0xFFFFA83C), new(0xFFFFDC78), new(0xFFFFB060), new(0xFFB8347E), new(0xFFD87860), new(0xFF5C1444));
        Landscape.Hills(canvas, width, shore - 60, shore, 60, 700, new(0xFFF08068));
        // Number of extra bays on each side of the middle one: 0 up to a width of 1080, 1 up to
        // 3240, then 2.
        int bays = (int)MathF.Ceiling(width / Bay / 2 - 0.5f);
        canvas.Save();
        canvas.Translate(width / 2, floor);
        Landscape.Glow(canvas, 0, -ShoreHeight - 60, 620, new(0xC0FFF0A8));
        PaintShore(canvas);
        PaintFloor(canvas, width / 2, height - floor);
        // Hang the arches from the top edge, so that the terrace fits any window height.
        for (int i = -bays; i <= bays; i++)
        {
            canvas.DrawStanding(Drawing("balustrade"), i * Bay, 6);
            // The arch's top lies at -floor, the canvas edge, if floor is at least 768. With a
            // floor of 500 it lies at -768, so the upper 268 are cut off rather than the arch
            // hanging too low.
            canvas.DrawStanding(Drawing("arch"), i * Bay, Drawing("arch").Size.Y - Math.Max(floor, 0.8f * ArchHeight));
        }
        // Pillars stand between the bays and at both ends, one more than there are arches: with no
        // extra bays, at x = -540 and 540.
        for (int i = -bays - 1; i <= bays; i++)
            canvas.DrawStanding(Drawing("pillar"), (i + 0.5f) * Bay, 20);
        if (bays > 0)
            PaintFurniture(canvas);
        canvas.Restore();
    }

    private static void PaintShore(SKCanvas canvas)
    {
        canvas.DrawStanding(Drawing("palms"), -1900, 30 - ShoreHeight, 1.2f);
        canvas.DrawStanding(Drawing("palace"), -1100, 110 - ShoreHeight, 1.1f);
        canvas.DrawStanding(Drawing("palms"), -420, 10 - ShoreHeight, -1.15f);
        canvas.DrawStanding(Drawing("palace"), 410, 24 - ShoreHeight, 0.62f);
        Landscape.Moon(canvas, 1090, -ShoreHeight - 130, 100, new(0xB0FFE890), new(0xFFFFF4C0), new(0xFFFFF4C0));
        canvas.DrawStanding(Drawing("palms"), 1380, 24 - ShoreHeight, 0.9f);
        canvas.DrawStanding(Drawing("palace"), 1960, 50 - ShoreHeight, 0.75f);
        canvas.DrawStanding(Drawing("boat"), -1860, -200);
        canvas.DrawStanding(Drawing("boat"), 1010, -230, -1.2f);
    }

    private static void PaintFloor(SKCanvas canvas, float halfWidth, float depth)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x38701040), StrokeWidth = 4 };
        // Starts at a multiple of 160 at or beyond the left edge, so one line always runs through
        // the middle. The others spread towards the viewer: with depth 550, the line from x = 160
        // ends at 240.
        for (float x = -160 * MathF.Ceiling(halfWidth / 160); x <= halfWidth; x += 160)
            canvas.DrawLine(x, 0, x * (1 + depth / 1100), depth, paint);
        // Gaps grow by a quarter each time, which suggests perspective: y is 50, 120, 207.5 and so
        // on. The poster's floor is only 40 deep and gets none of these lines.
        for (float y = 50, step = 70; y < depth; y += step, step *= 1.25f)
            canvas.DrawLine(-halfWidth, y, halfWidth, y, paint);
    }

    // Paints the furniture at the sides, which is only visible in wide game windows.
    private static void PaintFurniture(SKCanvas canvas)
    {
        // The side is the sign of both position and scale, but rangoli and cushions get different
        // heights left and right, so the two halves aren't mirror images.
        foreach (int side in (int[])[-1, 1])
        {
            canvas.DrawStanding(Drawing("rangoli"), side * 1200, side < 0 ? 720 : 900, 1.1f);
            canvas.DrawStanding(Drawing("elephant"), side * 1060, 260, -side);
            canvas.DrawStanding(Drawing("urn"), side * 1620, 130, side);
            canvas.DrawStanding(Drawing("cushions"), side < 0 ? -1130 : 1400, side < 0 ? 970 : 580, -1.2f * side);
            canvas.DrawStanding(Drawing("urn"), side * 2000, 960, 1.6f * side);
        }
    }
}
