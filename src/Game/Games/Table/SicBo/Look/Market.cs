// Background of Sic Bo: a street market at nightfall, lit by lanterns.
using static Orvel.Games.Table.SicBo.SicBoArt;

namespace Orvel.Games.Table.SicBo;

/// <summary>
/// Build shows a picture painted once by Paint and adds the parts that move. Paint takes its size
/// and street line as arguments, so it can also fill other formats.
/// </summary>
internal static class Market
{
    /// <summary>Top edge of the street, as a fraction of the game window's height from the bottom.</summary>
    private const float StreetLine = 0.55f;

    /// <summary>
    /// Also sets the spacing of the pagodas and the strings of lanterns.
    /// </summary>
    private const float ShopWidth = 520;

    /// <summary>
    /// StreetLine counts from the bottom but Paint wants the distance from the top, hence 1 - 0.55
    /// = 0.45 of the height.
    /// </summary>
    private static readonly Picture s_market = Picture.From(
        Units.CanvasWidth, Units.CanvasHeight,
        static (canvas, width, height) => Paint(canvas, width, height, (1 - StreetLine) * height), "sicbo-market");

    public static Picture LanternLight { get; } = Art.Light("sicbo-light", [0, 0.45f, 1], 0xD0FFE08A, 0x70FFC04A, 0x00FF9A1F);

    public static SceneObject Build() => new SceneObject("Market").With(
        Make.Backdrop(s_market),
        Part("sky-lantern").Pin(0.5f, StreetLine, -820, 640).Drifting(14),
        Part("sky-lantern", 0.7f).Pin(0.5f, StreetLine, 700, 720).Drifting(9),
        Part("sky-lantern", 0.55f).Pin(0.5f, StreetLine, 1250, 600).Drifting(7));

    /// <summary>A lantern that swings from its hook, which is at the returned object's position.</summary>
    public static SceneObject Lantern(float scale, float seconds) =>
        new SceneObject("Hook").With(Part("lantern", scale).Swinging(new Vector2(0.5f, 1), 4, seconds));

    /// <summary>
    /// Steaming finds the Burst on its own object, so both must stay together. A puff every 0.35
    /// seconds that lives for 2 at most means about 6 at once, within the capacity of 8.
    /// </summary>
    public static SceneObject Steam() => new SceneObject("Steam").With(new Steaming()).With(new Burst
    {
        Count = 1, Capacity = 8, Colors = [new(0x50FFFFFF)], Spread = 14, Speed = (50, 80), Gravity = 0, Drag = 0.2f,
        Life = (1.4f, 2), Size = (36, 60), Area = new Vector2(40, 0),
    });

    /// <param name="street">Distance from the top edge to the street.</param>
    public static void Paint(SKCanvas canvas, float width, float height, float street)
    {
        // Squeezes the sky's colours into the part above the street. With a share of 0.45 the
        // stops are 0, 0.108, 0.234, 0.45 and 1.
        float skyShare = street / height;
        Landscape.Sky(
            canvas, width, height, [0, 0.24f * skyShare, 0.52f * skyShare, skyShare, 1],
            new(0xFF04222E), new(0xFF14606A), new(0xFFE8844A), new(0xFF542424), new(0xFF160C14));
        Landscape.Stars(canvas, width, 0.45f * street, (int)(width / 24));
        Landscape.Hills(canvas, width, street - 430, street, 70, 820, new(0xFF3A2C44));
        canvas.Save();
        // From here on, X counts from the middle and Y from the street's edge, with negative
        // values in the sky.
        canvas.Translate(width / 2, street);
        PaintStreet(canvas, width / 2, height - street);
        // Rounds up to cover half the width: 1920 / 520 / 2 = 1.8 gives 2, so four shops reach
        // from -1040 to 1040.
        int shops = (int)(width / ShopWidth / 2) + 1;
        for (int i = -shops; i <= shops; i++)
            if (i % 2 == 0)
                canvas.DrawStanding(Drawing("pagoda"), i * ShopWidth + 130, -180, i % 4 == 0 ? 0.8f : 1);
        for (int i = -shops; i < shops; i++)
            canvas.DrawStanding(Drawing(i % 2 == 0 ? "shop-tea" : "shop-fruit"), (i + 0.5f) * ShopWidth, 10, (i & 2) == 0 ? 1 : -1);
        // Darken everything painted so far, so that the stall stands out.
        canvas.DrawColor(new Color(0x48140818), SKBlendMode.SrcATop);
        // Moon, strings and side lamps come after the darkening and so keep their full brightness.
        Landscape.Moon(canvas, -1240, -740, 64, new(0x60FFE9B0));
        for (int i = -shops; i <= shops; i++)
            PaintString(canvas, i * ShopWidth * 1.4f, -560, ShopWidth * 1.4f, 0.34f);
        // The picture in s_market is exactly CanvasWidth wide, so it never gets these.
        if (width > Units.CanvasWidth + 100)
            PaintSides(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// Neighbouring strings meet at their ends, because Paint spaces them by their own span. Ten
    /// segments have five odd joints, and each of these carries a lantern.
    /// </summary>
    private static void PaintString(SKCanvas canvas, float middle, float y, float span, float scale)
    {
        const int Lanterns = 5;
        const float Sag = 70;
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFF2A0C10), StrokeWidth = 4 };
        for (int i = 0; i < 2 * Lanterns; i++)
        {
            SKPoint from = At(i);
            canvas.DrawLine(from, At(i + 1), paint);
            if (i % 2 == 0)
                continue;
            Landscape.Glow(canvas, from.X, from.Y + 130 * scale, 220 * scale, new(0x70FFB040));
            canvas.DrawStanding(Drawing(i % 4 == 1 ? "lantern" : "lantern-gold"), from.X, from.Y + 300 * scale, scale);
        }

        SKPoint At(int step)
        {
            // Runs from -1 at the left end to 1 at the right. The string is a parabola that hangs
            // 70 units lower at step 5, where this is 0, and not at all at the ends.
            float along = (float)step / Lanterns - 1;
            return new SKPoint(middle + along * span / 2, y + Sag * (1 - along * along));
        }
    }

    // Flagstones that get larger towards the player, in the warm light of the shops.
    private static void PaintStreet(SKCanvas canvas, float halfWidth, float depth)
    {
        int row = 0;
        // Y must advance by the old height before the stone grows, or the rows would leave gaps:
        // they start at 0, 26 and 57.2.
        for (float y = 0, stoneHeight = 26; y < depth; y += stoneHeight, stoneHeight *= 1.2f, row++)
        {
            float stoneWidth = 3.4f * stoneHeight;
            // Starts up to two stones beyond the left edge, because the cast rounds towards the
            // middle and odd rows move half a stone to the right.
            for (int i = -(int)(halfWidth / stoneWidth) - 2; i * stoneWidth < halfWidth; i++)
            {
                // The mask gives 0 to 3 even for negative i, where % could be negative, so the
                // alpha is 14, 21, 28 or 35. It depends only on the position, so each repaint
                // gives the same pattern.
                Color color = new Color(0xFFFFB080).WithAlpha((byte)(14 + 7 * ((i * 7 + row * 5) & 3)));
                float x = (i + row % 2 * 0.5f) * stoneWidth;
                canvas.Box(x, y, stoneWidth - 0.12f * stoneHeight, 0.88f * stoneHeight, color, 0.2f * stoneHeight);
            }
        }
    }

    // Lamps and blossoms on both sides of the stall, only visible in wide game windows.
    private static void PaintSides(SKCanvas canvas)
    {
        // Both sides use the same distances from the middle, and the blossoms' scale changes sign
        // with the side.
        foreach (int side in (int[])[-1, 1])
        {
            foreach ((float x, float y, float scale) in (ReadOnlySpan<(float, float, float)>)[(1560, 330, 0.9f), (930, 760, 1.3f), (1960, 900, 1.4f)])
            {
                Landscape.Glow(canvas, side * x, y - 300 * scale, 300 * scale, new(0x58FFB040));
                canvas.DrawStanding(Drawing("stone-lamp"), side * x, y, scale);
            }
            canvas.DrawStanding(Drawing("blossom"), side * 1420, 960, side * 1.5f);
            canvas.DrawStanding(Drawing("blossom"), side * 1230, 300, -side * 0.8f);
        }
    }

    private sealed class Steaming : Component
    {
        /// <summary>
        /// Starts at 0, so the first update already makes a puff.
        /// </summary>
        private float _secondsToPuff;

        protected override void OnUpdate()
        {
            _secondsToPuff -= Time.Delta;
            if (_secondsToPuff > 0)
                return;
            // Restarts the full interval instead of adding to the remainder, so a long frame makes
            // one puff and not several.
            _secondsToPuff = 0.35f;
            Object.Require<Burst>().Play();
        }
    }
}
