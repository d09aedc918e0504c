// Background of Scratch: a street corner with houses, shops and trees, on a sunny afternoon.
namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Provides the backdrop as one painted picture, with three drifting clouds as separate objects
/// above it. Paint puts the canvas origin at the middle of the horizon, so the helpers measure x
/// from the centre and y downwards from the foot of the houses. It works from back to front: sky,
/// glow, skyline, paving, houses and, if there is room, the things at the sides.
/// </summary>
internal static class Street
{
    /// <summary>Distance from the picture's top edge to the foot of the houses, as a share of the picture's height.</summary>
    private const float Ground = 0.6f;

    private static readonly Picture s_street = Picture.From(Units.CanvasWidth, 1920, Paint, "scratch-street");
    private static readonly Picture s_cloud = Landscape.Cloud(new(0xE6FFF3E0));

    public static SceneObject Build() => new SceneObject("Street").With(
        Make.Backdrop(s_street),
        Make.Drawing(s_cloud, 0.9f).Pin(0.5f, 1, -860, -110).Drifting(9),
        Make.Drawing(s_cloud, 0.6f).Pin(0.5f, 1, 900, -190).Drifting(6),
        Make.Drawing(s_cloud, 0.75f).Pin(0.5f, 1, 1700, -90).Drifting(7)).Stretch();

    public static void Paint(SKCanvas canvas, float width, float height)
    {
        float ground = Ground * height;
        float halfWidth = width / 2;
        // The stop at Ground appears twice, so the sky's last colour changes to the ground's first
        // without a blend, which gives a sharp horizon.
        Landscape.Sky(
            canvas, width, height, [0, 0.2f, 0.42f, Ground, Ground, 1],
            new(0xFF58B4E6), new(0xFFBCE2E8), new(0xFFFFDCA0), new(0xFFFFC888), new(0xFFE2BC96), new(0xFFA07C72));
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, height));
        canvas.Translate(halfWidth, ground);
        Landscape.Glow(canvas, -1150, -900, 620, new(0xCCFFF4C0));
        PaintSkyline(canvas, halfWidth);
        PaintPaving(canvas, halfWidth, height - ground);
        // Repeats the row of houses until it covers both edges. With a half width of 540, i runs
        // from -1 to 1 and the centres are at -690, 690 and 2070.
        for (int i = -(int)(halfWidth / 1380) - 1; i * 1380 < halfWidth + 1380; i++)
            canvas.DrawStanding("houses", 1380 * i + 690, 14);
        if (halfWidth > Units.CanvasWidth / 2 + 50)
            PaintSides(canvas);
        canvas.Restore();
    }

    private static void PaintSkyline(SKCanvas canvas, float halfWidth)
    {
        // Begins one tower beyond the left edge, as the cast rounds towards zero: a half width of
        // 540 gives i = -4, or x = -680.
        for (int i = -(int)(halfWidth / 170) - 1; i * 170 < halfWidth; i++)
        {
            // Multiples of 0.618034 without their whole part give uneven heights that are the same
            // in every painting: 0.618 for i = 1 puts the top at about -807, and 0.236 for i = 2
            // at about -735. Every third tower gets a steeper roof.
            float x = 170 * i, top = -690 - 190 * Math.Abs(i * 0.618034f % 1);
            canvas.Polygon(new(0x80D9A6A8), (x, 0), (x, top), (x + 85, top - (i % 3 == 0 ? 110 : 26)), (x + 170, top), (x + 170, 0));
        }
    }

    // Paints paving stones that get larger towards the player.
    private static void PaintPaving(SKCanvas canvas, float halfWidth, float depth)
    {
        // The fixed seed gives the same stones each time the street is painted.
        var random = new Random(7);
        for (float y = 14, stoneHeight = 34; y < depth; y += stoneHeight, stoneHeight *= 1.13f)
        {
            float stoneWidth = 2.6f * stoneHeight;
            // Each row starts up to one stone's width outside the left edge, so the joints of
            // neighbouring rows don't line up and no gap shows at the side.
            for (float x = -halfWidth - stoneWidth * random.NextSingle(); x < halfWidth; x += stoneWidth)
            {
                canvas.Box(x + 3, y + 7, stoneWidth - 6, stoneHeight - 7, new(0x40583838), 0.25f * stoneHeight);
                // Stones darken towards the player, with some random variation. The two shares add
                // up to less than 1, because y stays below depth.
                Color stone = new Color(0xFFF2D6B0).Mix(new(0xFFB88E80), 0.35f * random.NextSingle() + 0.65f * y / depth);
                canvas.Box(x + 3, y + 2, stoneWidth - 6, stoneHeight - 8, stone, 0.25f * stoneHeight);
            }
        }
    }

    // Paints the trees, lamps and benches at the sides, which only a wide game window shows.
    private static void PaintSides(SKCanvas canvas)
    {
        canvas.DrawStanding("tree", -1420, 200);
        canvas.DrawStanding("tree", 1560, 190, -0.95f);
        canvas.DrawStanding("tree", -2200, 180, -0.9f);
        canvas.DrawStanding("lamp", -800, 330);
        canvas.DrawStanding("lamp", 2050, 330);
        canvas.DrawStanding("column", 930, 400);
        canvas.DrawStanding("bicycle", -1120, 600, 1.1f);
        canvas.DrawStanding("bench", 1450, 600, 1.1f);
        canvas.DrawStanding("bench", -1860, 520, -1);
    }
}
