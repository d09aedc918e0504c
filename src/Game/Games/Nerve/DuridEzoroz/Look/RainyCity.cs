// Background of Durid Ezoroz: a city at night in the rain.
using static Orvel.Games.Nerve.DuridEzoroz.TraderArt;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>
/// Paints a night skyline with neon signs, seen from a room through a wide window, and lays a
/// drifting blimp and moving rain over it. Paint works from back to front: sky, three rows of
/// towers, signs, then the room. It moves the origin to the middle of the sill, so the helpers use
/// negative y for what's above the sill and positive y for the floor. The random generators have
/// fixed seeds, so the same size gives the same city each time. Build shows the picture in the
/// game, while the poster calls Paint directly with a narrow canvas.
/// </summary>
internal static class RainyCity
{
    /// <summary>Y of the window sill, as a share of the picture's height from the top.</summary>
    private const float Sill = 0.7f;

    private const float PaneWidth = 1240;

    private static readonly Picture s_view = Picture.From(Units.CanvasWidth, 1920, Paint, "trader-city");

    /// <summary>
    /// Anchors count from the bottom, so the rain starts at 1 - 0.7 = 0.3 of the height and stays
    /// above the sill.
    /// </summary>
    public static SceneObject Build() => new SceneObject("City").With(
        Make.Backdrop(s_view),
        Part("blimp").Pin(0.5f, 0.885f, -260).Drifting(16),
        new SceneObject("Rain") { AnchorMin = new(0, 1 - Sill), AnchorMax = Vector2.One, Size = Vector2.Zero, Components = { new Rain() } }).Stretch();

    public static void Paint(SKCanvas canvas, float width, float height)
    {
        float sill = Sill * height;
        float halfWidth = width / 2;
        // The last two colours are equal, so the sky keeps one shade from the sill down, where the
        // room covers it.
        Landscape.Sky(canvas, width, height, [0, 0.25f, 0.5f, Sill, 1], new(0xFF111827), new(0xFF26384F), new(0xFF3E6478), new(0xFF8A5A86), new(0xFF8A5A86));
        canvas.Save();
        canvas.Translate(halfWidth, sill);
        Landscape.Glow(canvas, 380, -0.82f * sill, 520, new(0x407FD8FF));
        Landscape.Glow(canvas, -1100, -0.6f * sill, 700, new(0x38FF4FC3));
        // Each later row is nearer: lower, wider, darker and more brightly lit. The rows overlap,
        // so they must be painted in this order.
        PaintTowers(canvas, halfWidth, seed: 3, 0.55f * sill, 0.9f * sill, 90, new(0xFF2B4058), lit: 0.22f);
        PaintTowers(canvas, halfWidth, seed: 8, 0.35f * sill, 0.78f * sill, 140, new(0xFF1C2A40), lit: 0.55f);
        // Glows alternate every 600 units: cyan at 0 and ±1200, pink at ±600. These steps are
        // whole numbers that a float holds exactly, so the test for zero is reliable.
        for (float x = -3000; x <= 3000; x += 600)
            Landscape.Glow(canvas, x, -60, 480, (x % 1200 == 0 ? Cyan : Pink).Fade(0.3f));
        PaintTowers(canvas, halfWidth, seed: 5, 0.14f * sill, 0.42f * sill, 190, new(0xFF111A2B), lit: 0.9f);
        // The innermost sign tower starts 770 units from the middle, beyond the edge of a canvas
        // this narrow.
        if (halfWidth > 620)
            PaintSigns(canvas, sill);
        PaintRoom(canvas, halfWidth, sill, height - sill);
        canvas.Restore();
    }

    // Paints the towers outwards from the middle, so a wider window only adds more at the sides.
    private static void PaintTowers(SKCanvas canvas, float halfWidth, int seed, float lowest, float highest, float size, Color wall, float lit)
    {
        foreach (int side in (int[])[-1, 1])
        {
            // Each side has its own generator, so the number of towers on one side doesn't alter
            // the other. Random ignores a seed's sign, but the seeds in use still differ: 3 gives
            // -37 and 43, 8 gives -32 and 48.
            var random = new Random(seed + 40 * side);
            for (float x = 0; x < halfWidth;)
            {
                // The width is 0.75 to 1.35 times the size, so 67.5 to 121.5 for a size of 90.
                // It's never zero for a positive size, so x keeps growing and the loop ends.
                float wide = size * (0.75f + 0.6f * random.NextSingle());
                float high = float.Lerp(lowest, highest, random.NextSingle());
                // On the left, the tower's right edge goes to -x, which mirrors the way the right
                // side grows.
                PaintTower(canvas, SKRect.Create(side > 0 ? x : -x - wide, -high, wide, high), wall, lit, random);
                x += wide + size * 0.25f * random.NextSingle();
            }
        }
    }

    /// <summary>
    /// Takes its choices from the row's generator, so adding, removing or moving a random call here
    /// reshuffles the later towers on that side.
    /// </summary>
    private static void PaintTower(SKCanvas canvas, SKRect tower, Color wall, float lit, Random random)
    {
        Color neon = random.Next(2) == 0 ? Cyan : Pink;
        Color lamps = random.Next(3) == 0 ? Cyan : Amber;
        int roof = random.Next(4);
        canvas.Box(tower, wall);
        if (roof == 0)
            canvas.Polygon(wall, (tower.Left, tower.Top + 1), (tower.Right, tower.Top + 1), (tower.Right, tower.Top - 0.5f * tower.Width));
        else
            canvas.Box(tower.Left + 0.2f * tower.Width, tower.Top - 14 * roof, 0.6f * tower.Width, 14 * roof + 1, wall);
        // This roof's block is 3 * 14 = 42 high, and the mast ends 40 above the tower, so the two
        // overlap by 2 and leave no gap.
        if (roof == 3)
        {
            canvas.Box(tower.MidX - 3, tower.Top - 110, 6, 70, wall);
            Landscape.Glow(canvas, tower.MidX, tower.Top - 110, 20, new(0xFFFF5872));
        }
        canvas.Box(tower.Left, tower.Top, 0.16f * tower.Width, tower.Height, new(0x14BFE8FF));
        if (roof is 1 or 2)
        {
            canvas.Box(tower.Left - 6, tower.Top - 2, tower.Width + 12, 22, neon.Fade(0.25f * lit), 11);
            canvas.Box(tower.Left, tower.Top + 6, tower.Width, 6, neon.Fade(Math.Min(1, 1.6f * lit)));
        }
        // Five windows of half a cell, the first at 0.55 cells, end at 5.05 cells. A width of 5.6
        // cells thus leaves the same margin of 0.55 on both sides.
        float cell = tower.Width / 5.6f;
        for (float y = tower.Top + 30; y < 0; y += 1.3f * cell)
        {
            for (int i = 0; i < 5; i++)
            {
                // Two windows in five are lit on average, at 40 to 100 % of the row's brightness;
                // the others get a faint dark tint.
                Color window = random.Next(5) < 2 ? lamps.Fade(lit * (0.4f + 0.6f * random.NextSingle())) : new(0x18000814);
                canvas.Box(tower.Left + (i + 0.55f) * cell, y, 0.5f * cell, 0.65f * cell, window);
            }
        }
    }

    private static void PaintSigns(SKCanvas canvas, float sill)
    {
        (string Name, float X, float Y)[] signs =
        [
            ("sign-gem", -900, 0.44f), ("sign-noodles", 930, 0.36f),
            ("sign-noodles", -1560, 0.3f), ("sign-gem", 1620, 0.48f),
        ];
        foreach ((string name, float x, float y) in signs)
        {
            // A new generator with the same seed for each sign gives them all the same roof and
            // lights, and leaves the rows' generators untouched.
            PaintTower(canvas, SKRect.Create(x - 130, -y * sill, 260, y * sill), new(0xFF141E31), 0.85f, new Random(1));
            Landscape.Glow(canvas, x, -y * sill - 160, 330, (name == "sign-gem" ? Cyan : Pink).Fade(0.4f));
            canvas.DrawStanding(Named(name), x, 4 - y * sill);
        }
    }

    // Paints the window's posts and sill, and the floor with the reflections of the city's lights.
    private static void PaintRoom(SKCanvas canvas, float halfWidth, float sill, float floor)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The sky's gradient is drawn from the origin, so move that to the left edge for the floor
        // and back again afterwards.
        canvas.Translate(-halfWidth, 0);
        Landscape.Sky(canvas, 2 * halfWidth, floor + 2, [0, 0.3f, 1], new(0xFF1A2335), new(0xFF2B3850), new(0xFF0E1422));
        canvas.Translate(halfWidth, 0);
        // Starting at -3100 puts the posts at odd multiples of 620, such as -620, 620 and 1860,
        // which keeps the middle of the view free.
        for (float x = -PaneWidth * 2.5f; x < halfWidth + PaneWidth; x += PaneWidth)
        {
            canvas.Box(x - 22, -sill, 44, sill, new(0xFF0C1220));
            canvas.Box(x - 14, -sill, 9, sill, new(0xFF3A4A68));
        }
        for (int i = -14; i <= 14; i++)
        {
            paint.Color = new(0x500A101E);
            paint.StrokeWidth = 4;
            // The lines fan out towards the viewer, from 200 units apart at the sill's lower edge
            // to 340 at the bottom, which gives the floor its depth.
            canvas.DrawLine(200 * i, 110, 340 * i, floor, paint);
            canvas.Save();
            canvas.Translate(260 * i + 90, 0.45f * floor);
            canvas.Scale(0.4f, 1);
            Landscape.Glow(canvas, 0, 0, 0.45f * floor, (i % 2 == 0 ? Cyan : Pink).Fade(0.16f));
            canvas.Restore();
        }
        foreach (float share in (float[])[0.34f, 0.54f, 0.8f])
            canvas.Box(-halfWidth, share * floor, 2 * halfWidth, 4, new(0x500A101E));
        // The sill spans -16 to 110, just down to where the floor's lines begin, and hides the
        // feet of the posts.
        canvas.Box(-halfWidth, -16, 2 * halfWidth, 126, new(0xFF111827));
        canvas.Box(-halfWidth, -16, 2 * halfWidth, 26, new(0xFF3A4A68));
        canvas.Box(-halfWidth, -16, 2 * halfWidth, 5, new(0xFF8FA8CC));
        canvas.Box(-halfWidth, 92, 2 * halfWidth, 36, new(0x284FE0FF));
        canvas.Box(-halfWidth, 106, 2 * halfWidth, 6, new(0xFF4FE0FF));
        if (halfWidth <= 620)
            return;
        (string Name, float X, float Y, float Scale)[] things =
        [
            ("plant", -830, 330, 1.15f), ("safe", 860, 380, 1.1f), ("safe", -1400, 320, -0.9f),
            ("plant", 1420, 300, -1), ("plant", -2000, 360, 1.1f), ("safe", 2020, 340, 1),
        ];
        foreach ((string name, float x, float y, float scale) in things)
            canvas.DrawStanding(Named(name), x, y, scale);
    }

    private sealed class Rain : Graphic
    {
        /// <summary>
        /// Units moved left for each unit of fall. The path and the streak both use it, so a streak
        /// points the way it moves.
        /// </summary>
        private const float Slant = 0.18f;

        private static readonly SKPaint s_paint = new() { IsAntialias = true };

        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            // One streak for every 14 units of width, so 78 for a width of 1080. All of a streak's
            // values follow from its index and the time.
            for (int i = 0; i < width / 14; i++)
            {
                // Multiples of irrational numbers spread the streaks evenly, without storing a position for each.
                float near = i * 0.618034f % 1;
                // A larger `near` makes the streak longer (40 to 100), faster and more opaque, so
                // it seems closer.
                float length = 40 + 60 * near;
                // The remainder sends a streak back to the top after its fall. The time is added
                // in double precision, as a float would make the motion jerky once the clock is
                // large. The range ends early enough that the streak's lower end stays 16 above
                // the bottom.
                float y = (float)((i * 0.5698403 + Time.Real * (0.6 + 0.6 * near)) % 1) * (height - length - 16);
                // Streaks drift left as they fall, so they start in a range widened to the right.
                // At a height of 1000, one that starts 180 beyond the right edge gets there at the
                // bottom; without this, the lower right corner would stay dry.
                float x = i * 0.7548777f % 1 * (width + Slant * height) - Slant * y;
                s_paint.Color = new Color(0xFFCFEFFF).Fade(0.25f + 0.4f * near);
                canvas.DrawLine(x, y, x - Slant * length, y + length, s_paint);
            }
        }
    }
}
