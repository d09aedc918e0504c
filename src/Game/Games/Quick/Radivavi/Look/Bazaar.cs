// Background of Radivavi: a desert bazaar with clay houses and a flying carpet.
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// Paint serves two callers: the backdrop of the game screen, which places the street by Street,
/// and the poster, which passes its own street height.
/// </summary>
internal static class Bazaar
{
    /// <summary>Bottom edge of the houses, as a share of the game window's height from the top.</summary>
    private const float Street = 0.43f;

    /// <summary>
    /// The painter gets the real size of the picture, so the street keeps its share of any height:
    /// at 1920 it lies at 825.6.
    /// </summary>
    private static readonly Picture s_square = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => Paint(canvas, width, height, Street * height), "radivavi-bazaar");

    private static readonly Picture s_cloud = Landscape.Cloud(new(0xB0FFFFFF));

    public static SceneObject Build() => new SceneObject("Bazaar").With(
        Make.Backdrop(s_square),
        Make.Drawing(s_cloud).Pin(0.2f, 1, 0, -50).Drifting(9),
        Make.Drawing(s_cloud, 0.6f).Pin(0.8f, 1, 0, -90).Drifting(14),
        Part("flying-carpet").Pin(0.72f, 1, 0, -400).Drifting(60)).Stretch();

    public static void Paint(SKCanvas canvas, float width, float height, float street)
    {
        // The middle colour stops follow the street: at a height of 1920 and a street at 825.6
        // they fall at about 0.24 and 0.37. The last two colours are equal, so the sky no longer
        // changes below that.
        Landscape.Sky(
            canvas, width, height, [0, 0.55f * street / height, 0.85f * street / height, 1],
            new(0xFF2F8FE0), new(0xFF9ADCF0), new(0xFFFFEBC0), new(0xFFFFEBC0));
        Landscape.Glow(canvas, width / 2 - 900, street - 540, 420, new(0xCCFFF8D0));
        Landscape.Hills(canvas, width, street - 230, street, 60, 900, new(0xFFF6CF8E));
        Landscape.Hills(canvas, width, street - 150, street, 44, 640, new(0xFFEDB874), 300);
        // From here on the origin is the middle of the street's edge. Restore undoes this, which
        // callers such as the poster rely on when they go on drawing.
        canvas.Save();
        canvas.Translate(width / 2, street);
        PaintGround(canvas, width / 2, height - street);
        // Houses repeat every 1000 units from the middle outwards, with a spare block on both
        // sides. A width of 900 gives blocks -1 to 1, and 2400 gives -2 to 2. Odd blocks, negative
        // ones too, take the scale -1.
        for (int block = -(int)(width / 2000) - 1; block <= width / 2000 + 1; block++)
            canvas.DrawStanding(Named("town"), 1000 * block, 8, block % 2 == 0 ? 1 : -1);
        if (width > Units.CanvasWidth + 100)
            PaintMarket(canvas);
        canvas.Restore();
    }

    // Sand, and flagstones that get larger towards the player.
    private static void PaintGround(SKCanvas canvas, float halfWidth, float depth)
    {
        using SKShader sand = SKShader.CreateLinearGradient(
            default, new SKPoint(0, depth), [new Color(0xFFF2C884), new Color(0xFFB9773C)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = sand, IsAntialias = true };
        canvas.DrawRect(-halfWidth, 0, 2 * halfWidth, depth, paint);
        int stone = 0;
        // The step uses the old size before the size grows: rows start at 24, 53.4 and 85.7 with
        // sizes 70, 77 and 84.7.
        for (float y = 24, size = 70; y < depth; y += 0.42f * size, size *= 1.1f)
        {
            // The running count shifts a row left by 0, 0.3 or 0.6 of a stone, so that joints
            // don't line up. It also picks the colour without randomness: stone 1 gives 7 and
            // stays clear, stone 2 gives 3 and is brown, stone 5 gives 2 and is light.
            for (float x = -halfWidth - stone % 3 * 0.3f * size; x < halfWidth; x += 1.12f * size)
                canvas.Box(x, y, size, 0.32f * size, new((++stone * 7 % 11) switch { < 3 => 0x38FFF0C8u, < 6 => 0x22804018u, _ => 0u }), 0.16f * size);
        }
    }

    // Paints the palms and booths at the sides, which only a wide game window shows.
    private static void PaintMarket(SKCanvas canvas)
    {
        // Positions count from the middle of the street's edge. The order is the painting order,
        // so the rugs must come before the spices and jars that stand on them.
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)
        [
            ("palm", -760, 90, 1.15f), ("palm", 1560, 110, -1.3f), ("palm", -1900, 130, 1.35f), ("palm", 800, 70, -0.95f),
            ("booth", -1260, 330, 1.15f), ("booth", 1180, 300, -1.05f), ("booth", 2050, 380, 1.2f),
            ("rug", -1150, 860, 1.3f), ("rug", 1250, 900, -1.3f), ("jars", -830, 520, 1), ("spices", 860, 560, 1),
            ("spices", -1150, 790, 1.35f), ("jars", 1270, 830, -1.45f), ("jars", -1900, 760, 1.4f), ("spices", 1950, 920, -1.4f),
        ])
        {
            canvas.DrawStanding(Named(name), x, y, scale);
        }
    }
}
