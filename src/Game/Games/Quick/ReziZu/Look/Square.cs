// Background of Rezi Zu: a marble square with old houses, olive trees and pigeons.
namespace Orvel.Games.Quick.ReziZu;

/// <summary>
/// Paints the scenery of the game and gives Lion and Pigeon their drawings through Drawing and
/// Part. Paint makes the static background for both the playing screen and the poster, which differ
/// in size and in the height of the ground line. Build puts the moving things on top of it:
/// drifting clouds, the flock and four pigeons.
/// </summary>
internal static class Square
{
    /// <summary>Bottom edge of the houses, as a share of the game window's height from the top.</summary>
    private const float Ground = 0.43f;

    private static readonly Picture s_cloud = Landscape.Cloud(SKColors.White);
    private static readonly Picture s_square = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => Paint(canvas, width, height, Ground * height), "rezi-zu-square");

    // Buildings and trees from back to front, with Y downwards from Ground.
    private static readonly (string Name, float X, float Y, float Scale)[] s_scenery =
    [
        ("dome", 470, 0, 0.88f), ("tower", -440, 0, 0.8f), ("dome", -1420, 0, 0.9f), ("tower", 1560, 0, 0.85f),
        ("house", 0, 0, 0.7f), ("house-rose", -340, 0, 0.7f), ("house", 400, 0, 0.7f), ("house", -760, 8, 1),
        ("house-rose", 830, 8, 1), ("house-rose", -1260, 4, 0.8f), ("house", 1300, 4, 0.85f),
        ("house", -1740, 10, 1.1f), ("house-rose", 1850, 10, 1.05f), ("house-rose", -2240, 6, 0.9f), ("house", 2330, 6, 0.9f),
        ("cypress", -1035, 30, 1.1f), ("cypress", 1090, 30, 1.15f), ("cypress", -1480, 26, 0.9f),
        ("cypress", 1540, 30, 0.95f), ("cypress", -2030, 30, 1.1f), ("cypress", 2120, 30, 1),
        ("olive", -780, 290, 0.95f), ("olive", 780, 290, -0.95f), ("olive", -1420, 520, -1.2f),
        ("olive", 1420, 520, 1.2f), ("olive", -2020, 900, 1.55f), ("olive", 2020, 900, -1.55f),
    ];

    public static Picture Poster { get; } = Picture.From(800, 1000, static (canvas, width, height) =>
    {
        // From here on the picture is laid out as 880 x 1100 units, whatever its size in pixels.
        canvas.Scale(width / 880, height / 1100);
        Paint(canvas, 880, 1100, 620);
        canvas.Translate(440, 50);
        canvas.DrawStanding(Drawing("arch"), 0, 490);
        // PaintPortrait draws around the canvas origin, so the origin moves to the lion's place
        // and back again for the fountain and coins.
        canvas.Save();
        canvas.Translate(0, 290);
        Lion.PaintPortrait(canvas);
        canvas.Restore();
        canvas.DrawStanding(Drawing("fountain"), 0, 1042);
        // Painted after the fountain, so that the paws lie over it, while the head drawn earlier
        // stays behind. The 236 matches the resting paws in Lion.
        canvas.DrawStanding(Drawing("lion-paw"), -236, 514);
        canvas.DrawStanding(Drawing("lion-paw"), 236, 514);
        canvas.DrawStanding(Drawing("tails"), 190, 890, 0.88f);
        canvas.DrawStanding(Drawing("heads"), -140, 940, 1.08f);
    }, "rezi-zu-poster");

    public static Picture Drawing(string name) => Picture.Named("ReziZu/" + name);

    public static SceneObject Part(string name) => Make.Drawing(Drawing(name), 1, name);

    public static SceneObject Build() => new SceneObject("Square").With(
        Make.Backdrop(s_square),
        Make.Drawing(s_cloud, 0.8f).Pin(0.5f, 1, -760, -150).Drifting(9),
        Make.Drawing(s_cloud, 0.55f).Pin(0.5f, 1, 380, -190).Drifting(6),
        new SceneObject("Flock").Stretch().With(new Flock()),
        Stroller(-720, 0.14f, 1.3f),
        Stroller(900, 0.24f, -1.15f),
        Stroller(-1080, 0.3f, -1),
        Stroller(1200, 0.09f, 1.4f));

    /// <summary>
    /// The height on the screen also sets the start of the pecking cycle. The four values used give
    /// 2.38, 4.08, 5.1 and 1.53 seconds, which differ within the 4.6-second cycle. Two heights
    /// about 0.27 apart would peck in step.
    /// </summary>
    private static SceneObject Stroller(float x, float y, float scale) => Pigeon.Build(scale, 17 * y).Pin(0.5f, y, x, 0);

    private static void Paint(SKCanvas canvas, float width, float height, float ground)
    {
        using var _ = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(new SKRect(0, 0, width, height));
        Landscape.Sky(canvas, width, ground, [0, 0.55f, 1], new(0xFF58AEDC), new(0xFFB4E0EA), new(0xFFFFF1CF));
        Landscape.Glow(canvas, width / 2 - 620, 120, 620, new(0xCCFFF6D0));
        Landscape.Hills(canvas, width, ground - 420, ground, 50, 1300, new(0xFFA9BC86), 0.2f, SKColors.White);
        // The origin is now the middle of the ground line, as s_scenery and PaintPavement expect.
        canvas.Translate(width / 2, ground);
        PaintPavement(canvas, width / 2, height - ground);
        // Items are placed by their middle, so the margin of 300 keeps those that may still reach
        // into the picture. The poster is 880 wide and its limit is 740, which leaves five
        // buildings and no trees.
        foreach ((string name, float x, float y, float scale) in s_scenery.Where(item => Math.Abs(item.X) < width / 2 + 300))
            canvas.DrawStanding(Drawing(name), x, y, scale);
        // Haze over the houses, so that the fountain stands out in front of them.
        Landscape.Glow(canvas, 0, -260, 1150, new(0xD8BFE2EE));
    }

    // Paints ivory slabs, with a small olive stone wherever four of them meet.
    private static void PaintPavement(SKCanvas canvas, float halfWidth, float depth)
    {
        const float Slab = 130, Far = 520;
        // This colour stays visible as joints, because the slabs stop 0.012 to 0.02 of a slab
        // short of their edges.
        canvas.Box(-halfWidth, -2, 2 * halfWidth, depth + 2, new(0xFFD3C096));
        // The fixed seed gives the slabs the same shades each time the picture is painted.
        var random = new Random(5);
        // Row 0 is the narrowest, so it decides the number of columns. A half width of 440 gives 4
        // columns, or 520 units, on each side.
        int count = (int)(halfWidth / Slab) + 1;
        for (int row = 0; At(0, row).Y < depth + 100; row++)
        {
            for (int i = -count; i < count; i++)
            {
                // The & 1 yields 0 or 1 for negative columns too, where % would give -1 and break
                // the checkered pattern.
                Color stone = new Color(0xFFFBF3DC).Mix(new(0xFFE9DAB4), 0.5f * ((i + row) & 1) + 0.4f * random.NextSingle());
                canvas.Polygon(stone, At(i + 0.012f, row + 0.02f), At(i + 0.988f, row + 0.02f), At(i + 0.988f, row + 0.98f), At(i + 0.012f, row + 0.98f));
            }
            // A corner stone overlaps the slabs of this row and the one before. Both are painted
            // by now, so neither covers it. Row 0 is skipped because its stones would stick out
            // above the ground line.
            for (int i = -count; i <= count && row > 0; i++)
                canvas.Polygon(new(0xFF8C9B54), At(i - 0.17f, row), At(i, row - 0.17f), At(i + 0.17f, row), At(i, row + 0.17f));
        }

        // Gives a slab corner in perspective. Each row is 1.11 times as wide and deep as the one
        // before: rows 0, 1 and 2 start at y = 0, 57 and 121. Since x grows in proportion to y +
        // 520, the joints between columns are straight lines that meet 520 units above the ground
        // line.
        static (float X, float Y) At(float column, float row) => (Slab * column * MathF.Pow(1.11f, row), Far * (MathF.Pow(1.11f, row) - 1));
    }

    /// <summary>Distant pigeons that cross the sky, each drawn as two lines.</summary>
    private sealed class Flock : Graphic
    {
        private static readonly Color s_wings = new(0xFF6B7BA6);

        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            for (int i = 0; i < 6; i++)
            {
                // The path runs from 350 units left of the picture to 350 right of it, so a bird
                // jumps back to the start out of sight.
                float x = (float)((Time.Real * 70 + 300 + 58 * i) % (width + 700)) - 350;
                // The fractions of 0.618 scatter the birds between y = 190 and 267 without a
                // visible order.
                float y = 190 + 90 * (i * 0.618f % 1);
                float tip = 11 * (float)Math.Sin(9 * Time.Real + 2 * i) - 5;
                canvas.Line(x - 17, y + tip, x, y, s_wings, 6);
                canvas.Line(x + 17, y + tip, x, y, s_wings, 6);
            }
        }
    }
}
