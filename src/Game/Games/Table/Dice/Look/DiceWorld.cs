// Background of Dice: a pirate ship's deck at night, with the sea beyond its railing.
using static Orvel.Games.Table.Dice.DiceArt;

namespace Orvel.Games.Table.Dice;

/// <summary>
/// Builds the layered scenery behind the game and offers its sea and deck painters to the poster as
/// well. Still scenery is painted into pictures, while clouds, ships, lanterns, waves and the
/// tentacle are separate objects that move. Build lists them from back to front and pins them to
/// the top of the railing, so they keep their place along it when the window's height changes.
/// Painters and objects share the constants for the horizon, moon, mast and flag, which keeps the
/// moon's glitter and the lanterns' light aligned with the pictures.
/// </summary>
internal static class DiceWorld
{
    /// <summary>Top of the ship's railing, as a fraction of the game window's height from the bottom.</summary>
    private const float Rail = 0.6f;

    /// <summary>
    /// Horizon and MoonY are heights above the bottom of the sea's picture, RailHeight is measured
    /// down from the top of the deck's picture, and the X values count from the middle.
    /// </summary>
    private const float Horizon = 170, RailHeight = 190, MoonX = 392, MoonY = 290, MastX = 1230, FlagX = 940;

    private static readonly Picture s_sea = Picture.From(Units.CanvasWidth, 900, PaintSea, "dice-sea");
    private static readonly Picture s_deck = Picture.From(Units.CanvasWidth, 1100, PaintDeck, "dice-deck");
    private static readonly Picture s_cloud = Landscape.Cloud(new(0x663F7FC0));

    /// <summary>
    /// The tentacle stands between the sea and the deck, so the railing hides its lower part.
    /// Moving it after the deck would put it in front.
    /// </summary>
    public static SceneObject Build() => new SceneObject("Ship").With(
        Band("Sea", s_sea, Rail, 1),
        Cloud(-400, 400, 1, 8),
        Cloud(760, 300, 0.7f, 5),
        Cloud(-1500, 400, 1.2f, 6),
        Cloud(1700, 560, 0.9f, 9),
        new SceneObject("Waves")
        {
            Size = new Vector2(0, Horizon), AnchorMin = new(0, Rail), AnchorMax = new(1, Rail), Pivot = new(0.5f, 0),
            Components = { new Waves() },
        },
        Over(Part("galleon", 0.6f).Swinging(pivot: new(0.5f, 0.1f), degrees: 2.5f, seconds: 3.5f), 330, Horizon - 14),
        Over(Part("tentacle", 0.8f), 1130, -150).With(new Lurker()),
        Band("Deck", s_deck, 0, Rail),
        Over(Part("mainmast"), 0, 520),
        Over(Part("mast"), -MastX, 100),
        Over(Part("flag").Swinging(pivot: new(0, 0.5f), degrees: 3, seconds: 1.2f), FlagX + 36, 430),
        Over(Part("flagpole"), FlagX, 80),
        Lantern(-462, 560, 0.62f, 2.1f),
        Lantern(462, 560, 0.62f, 2.3f),
        Lantern(-MastX + 140, 84, 1, 2.6f),
        Lantern(FlagX - 86, 50, 1, 2.9f)).Stretch();

    /// <summary>Paints the sky and the sea beyond the ship's railing.</summary>
    public static void PaintSea(SKCanvas canvas, float width, float height)
    {
        // Canvas y points down, so a sea 900 high has its horizon at 900 - 170 = 730.
        float horizon = height - Horizon;
        float middle = width / 2;
        float skyShare = horizon / height;
        // The stop at the horizon appears twice, with the sky's lowest colour and then the sea's
        // first, which makes a sharp line instead of a blend.
        Landscape.Sky(
            canvas, width, height, [0, 0.55f * skyShare, skyShare, skyShare, 1],
            new(0xFF04102E), new(0xFF0A3570), new(0xFF2A8FB8), new(0xFF12629E), new(0xFF083468));
        Landscape.Stars(canvas, width, 0.85f * horizon, (int)(width / 10), 21);
        Landscape.Glow(canvas, middle + MoonX, height - MoonY, 560, new(0x4D5FC8FF));
        Landscape.Moon(canvas, middle + MoonX, height - MoonY, 84, new(0x66D8F6FF), face: new(0xFFDDF4FF), craters: new(0xFFB4D8EE));
        canvas.Save();
        // The reflection is centred 70 below the horizon. Its clip starts at -140, which is halved
        // to -70 by the scale, so the glow is cut off exactly at the horizon.
        canvas.Translate(middle + MoonX, horizon + 70);
        canvas.Scale(1, 0.5f);
        canvas.ClipRect(new SKRect(-400, -140, 400, 400));
        Landscape.Glow(canvas, 0, 0, 300, new(0x99BFF4FF));
        canvas.Restore();
        // These two lie far from the middle. On the poster, where half the width is 525, they fall
        // outside the canvas.
        canvas.DrawStanding("island", middle + 1520, horizon + 14, 0.9f);
        canvas.DrawStanding("galleon", middle - 1950, horizon + 22, -0.8f);
    }

    /// <summary>Paints the ship's railing, and the deck's planks below it.</summary>
    public static void PaintDeck(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        // The stops must ascend, so the height has to be more than 190 / 0.55, about 346.
        Landscape.Sky(canvas, width, height, [0, RailHeight / height, 0.55f, 1], new(0xFF083468), new(0xFF4A3238), new(0xFF6A4430), new(0xFF3A2420));
        canvas.Save();
        // The planks fan out and run past the bottom edge, so they have to be clipped to the deck.
        canvas.ClipRect(new SKRect(0, 0, width, height));
        canvas.Translate(middle, 0);
        // The railing is painted after the planks, whose upper ends start right at its foot.
        PaintPlanks(canvas, middle, height);
        PaintRail(canvas, middle);
        if (width > Units.CanvasWidth + 100)
            PaintCargo(canvas);
        // A dark blue tint over everything so far, which the lanterns' glow then lights up again.
        canvas.DrawColor(new Color(0x470A2458), SKBlendMode.SrcATop);
        // Uses the same x as the lantern on the mast in Build, -1090 from the middle, so the two
        // must be moved together.
        PaintPool(canvas, 140 - MastX, 480);
        PaintPool(canvas, FlagX - 40, 440);
        canvas.Restore();
    }

    /// <summary>
    /// The anchors span the window's full width and the given shares of its height. The 4 extra
    /// units make the sea and the deck overlap slightly, so that no gap shows between them.
    /// </summary>
    private static SceneObject Band(string name, Picture picture, float from, float to) =>
        new(name) { AnchorMin = new(0, from), AnchorMax = new(1, to), Size = new Vector2(0, 4), Components = { new Image(picture) { KeepAspect = false } } };

    /// <summary>
    /// Places an item relative to the middle of the railing's top: positive y is above it, negative
    /// y below.
    /// </summary>
    private static SceneObject Over(SceneObject item, float x, float y) => item.Pin(0.5f, Rail, x, y);

    private static SceneObject Cloud(float x, float y, float scale, float speed) => Over(Make.Drawing(s_cloud, scale), x, y).Drifting(speed);

    /// <summary>
    /// The origin is the point from which the lantern hangs. Its light is a separate child, so it
    /// stays still while the lantern swings. Each caller passes a different period, which keeps the
    /// lanterns out of step.
    /// </summary>
    private static SceneObject Lantern(float x, float y, float scale, float seconds) => Over(new SceneObject("Lantern"), x, y).With(
        new SceneObject("Light") { Size = new Vector2(440 * scale), Components = { new Image(LampLight) } }.At(0, -184 * scale),
        Part("lantern", scale).Swinging(pivot: new(0.5f, 1), degrees: 6, seconds));

    // Paints the deck's planks, which converge towards a point far beyond the ship's railing.
    private static void PaintPlanks(SKCanvas canvas, float halfWidth, float height)
    {
        const float plank = 96, far = 900;
        // The fixed seed gives the same planks on each painting. Drawing one more random number in
        // the loop would change all the boards after it.
        var random = new Random(4);
        using var paint = new SKPaint { IsAntialias = true };
        // Starts at a multiple of the plank's width at or beyond the left edge, so a seam runs
        // through the middle: for a half width of 525, at -6 * 96 = -576.
        for (float x = -plank * MathF.Ceiling(halfWidth / plank); x < halfWidth; x += plank)
        {
            // Goes down one column board by board. Each board is at least 160 long, so y always
            // advances, and the last one may run past the height.
            for (float y = RailHeight; y < height;)
            {
                float end = y + 160 + 420 * random.NextSingle();
                using SKPath board = Art.Polygon(At(x, y), At(x + plank, y), At(x + plank, end), At(x, end));
                // Fades a light or dark tint to at most 0.16, so that the boards differ while the
                // deck's gradient shows through.
                Color tint = random.Next(2) == 0 ? new(0xFFE0A060) : new(0xFF10142E);
                paint.Style = SKPaintStyle.Fill;
                paint.Color = tint.Fade(0.16f * random.NextSingle());
                canvas.DrawPath(board, paint);
                paint.Style = SKPaintStyle.Stroke;
                paint.StrokeWidth = 5;
                paint.Color = new(0xB01C100E);
                canvas.DrawPath(board, paint);
                paint.StrokeWidth = 3;
                paint.Color = new(0x381C100E);
                // Keeps the grain in the middle half of the plank. Even the shortest board of 160
                // leaves it 160 - 50 - 60 = 50 long.
                float grain = x + plank * (0.25f + 0.5f * random.NextSingle());
                canvas.DrawLine(Point(At(grain, y + 50)), Point(At(grain, end - 60)), paint);
                paint.Color = new(0x809FB4D8);
                canvas.DrawCircle(Point(At(x + 24, y + 18)), 2, paint);
                canvas.DrawCircle(Point(At(x + plank - 24, y + 18)), 2, paint);
                y = end;
            }
        }

        // Widens x with the distance below the railing: factor 1 at y = 190, and 2 at y = 190 +
        // 900 = 1090, where a plank of 96 is 192 wide. Lines stay straight, so four corners are
        // enough for a board.
        static (float X, float Y) At(float x, float y) => (x * (1 + (y - RailHeight) / far), y);
        static SKPoint Point((float X, float Y) point) => new(point.X, point.Y);
    }

    private static void PaintRail(SKCanvas canvas, float halfWidth)
    {
        canvas.Box(-halfWidth, 0, 2 * halfWidth, RailHeight, new(0xFF0A3A70));
        canvas.Box(-halfWidth, RailHeight, 2 * halfWidth, 40, new(0x59030A1C));
        // Posts stand 80 apart, with one spare beyond the right edge so that none is missing
        // there.
        for (float x = -80 * MathF.Ceiling(halfWidth / 80); x < halfWidth + 80; x += 80)
        {
            // Each shape is painted dark first and then 5 smaller on each side in the wood's
            // colour, which leaves an outline.
            canvas.Box(x - 12, 20, 24, 130, new(0xFF24120C));
            canvas.Box(x - 21, 72, 42, 62, new(0xFF24120C), 21);
            canvas.Box(x - 7, 20, 14, 130, new(0xFF6A3C22));
            canvas.Box(x - 16, 77, 32, 52, new(0xFF6A3C22), 16);
            canvas.Box(x + 4, 86, 6, 26, new(0xFF9A7E78), 3);
            canvas.Box(x - 17, 48, 34, 12, new(0xFF4A2616), 6);
        }
        // The beams come after the posts and cover their ends: the posts reach from 20 to 150, the
        // upper beam ends at 42 and the lower one starts at 142.
        canvas.Box(-halfWidth, 0, 2 * halfWidth, 42, new(0xFF24120C));
        canvas.Box(-halfWidth, 5, 2 * halfWidth, 30, new(0xFF7A4626));
        canvas.Box(-halfWidth, 5, 2 * halfWidth, 8, new(0xFFB4A49C));
        canvas.Box(-halfWidth, 142, 2 * halfWidth, RailHeight - 138, new(0xFF24120C));
        canvas.Box(-halfWidth, 147, 2 * halfWidth, RailHeight - 149, new(0xFF5A321E));
        canvas.Box(-halfWidth, 162, 2 * halfWidth, 7, new(0xFFC8902E));
    }

    // Paints the light of a lantern on the planks.
    private static void PaintPool(SKCanvas canvas, float x, float y)
    {
        canvas.Save();
        canvas.Translate(x, y);
        // Halving the height turns the round glow into an ellipse that seems to lie flat on the
        // deck.
        canvas.Scale(1, 0.5f);
        Landscape.Glow(canvas, 0, 0, 640, new(0x66FFB04A));
        canvas.Restore();
    }

    // Paints the cargo at the sides, only visible in wide game windows.
    private static void PaintCargo(SKCanvas canvas)
    {
        // PaintDeck has already moved the origin to the middle, so negative x is on the left. It
        // tints the deck afterwards, which darkens the cargo too.
        canvas.DrawStanding("cannon", 1380, 390, 0.9f);
        canvas.DrawStanding("cannon", -1960, 430, -1);
        canvas.DrawStanding("cannon", 2000, 430, 1);
        canvas.DrawStanding("barrel", -1540, 440, 0.85f);
        canvas.DrawStanding("crates", -860, 450, 0.85f);
        canvas.DrawStanding("helm", 1300, 980, 1.05f);
        canvas.DrawStanding("rope", -850, 830, 1.1f);
        canvas.DrawStanding("crates", -1580, 960, -1.05f);
        canvas.DrawStanding("barrel", 780, 880, 1.1f);
        canvas.DrawStanding("rope", 2040, 860, -1.2f);
        canvas.DrawStanding("chest", -2050, 860, 1.2f);
    }

    /// <summary>Wave crests all over the sea, and the moon's reflection among them.</summary>
    private sealed class Waves : Graphic
    {
        /// <summary>
        /// Crests are computed from the time, so they only move if the graphic is repainted on each
        /// update.
        /// </summary>
        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            canvas.Translate(width / 2, 0);
            int crests = (int)(width / 36);
            for (int i = 0; i < 34; i++)
                PaintCrest(canvas, i, MoonX, 130, height, 2.6f, new(0xFFEAFBFF));
            // The indices start at 100, clear of the 0 to 33 used for the reflection, so that the
            // two groups don't share positions and beats.
            for (int i = 0; i < crests; i++)
                PaintCrest(canvas, 100 + i, 0, width / 2, height, 0.9f, new(0x807FD4F5));
        }

        // Calculates a wave crest's position from its index, so that it doesn't jump between frames.
        private static void PaintCrest(SKCanvas canvas, int index, float middle, float spread, float height, float speed, Color color)
        {
            // The fractional parts of these multiples scatter the crests evenly without a random
            // generator: index 1 gives a near of 0.75 and an across of 0.14, index 2 gives 0.51
            // and -0.72.
            float near = index * 0.7548777f % 1;
            float across = 2 * (index * 0.5698403f % 1) - 1;
            // The remainder is taken before the cast to float, which would lose precision as the
            // time grows. The index shifts each crest's phase.
            float beat = (float)(Time.Real * speed % Math.Tau) + 2.4f * index;
            float light = 0.5f + 0.5f * MathF.Sin(beat);
            float length = (14 + 40 * near) * (0.4f + light);
            float thick = 3 + 4 * near;
            // The reflection widens towards the viewer, from 0.5 of its spread at the horizon to
            // 1.2 in front. Crests of the open sea, whose middle is 0, use the full spread.
            float x = middle + across * spread * (middle == 0 ? 1 : 0.5f + 0.7f * near) + 10 * MathF.Cos(beat);
            canvas.Box(x - length / 2, 4 + near * (height - 14), length, thick, color.Fade(light), thick / 2);
        }
    }

    /// <summary>Makes a tentacle rise behind the railing now and then, and sink again.</summary>
    private sealed class Lurker : Component
    {
        protected override void OnUpdate()
        {
            // Follows a sine with a period of about 18 seconds. The tentacle shows while the sine
            // is above 1/6, about 8 seconds, and is fully up from 0.5 on.
            float up = Math.Clamp(3 * (float)Math.Sin(0.35 * Time.Real) - 0.5f, 0, 1);
            // Rises from -130 to 80 and slows down near the top: at an up of 0.5 it has covered
            // 0.75 of the way. This replaces the height given in Build.
            Object.Position = Object.Position with { Y = -130 + 210 * up * (2 - up) };
            Object.Alpha = up > 0 ? 1 : 0;
            Object.Rotation = 7 * up * (float)Math.Sin(1.9 * Time.Real);
        }
    }
}
