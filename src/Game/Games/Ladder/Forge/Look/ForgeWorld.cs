// Background of Forge: a smithy at night with a fire, embers and lanterns.
using static Orvel.Games.Ladder.Forge.ForgeArt;

namespace Orvel.Games.Ladder.Forge;

/// <summary>
/// Paints the smithy behind the board and animates what moves in it. `Build` stacks the still room,
/// the fire, the hearth, two swinging lanterns and the embers, later children in front. `PaintRoom`
/// moves the origin to the middle of the floor line, so its helpers paint the wall at negative y
/// and the floor at positive y. `ForgePoster` uses `PaintRoom` and `PaintFire` too, so these take
/// size and time as arguments. `Fire` and `Embers` keep no state between frames: they work out each
/// picture from the clock.
/// </summary>
internal static class ForgeWorld
{
    /// <summary>Height of the line where wall and floor meet, as a fraction of the window's height.</summary>
    private const float Floor = 0.5f;

    private static readonly Picture s_room = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => PaintRoom(canvas, width, height, (1 - Floor) * height), "forge-room");

    public static SceneObject Build() => new SceneObject("Workshop").With(
        Make.Backdrop(s_room),
        FromFloor(new SceneObject("Fire").With(new Fire()), 0, 140),
        FromFloor(Part("hearth"), 0, 99),
        Lantern(-690, 2.3f),
        Lantern(690, 2.6f),
        new SceneObject("Embers").Stretch().With(new Embers())).Stretch();

    public static void PaintRoom(SKCanvas canvas, float width, float height, float floor)
    {
        // Undoes the clip, the move and the scale below on return, so that a caller such as the
        // poster can go on in its own coordinates.
        using var _ = new SKAutoCanvasRestore(canvas);
        float halfWidth = width / 2;
        canvas.ClipRect(new SKRect(0, 0, width, height));
        // The stop at `floor / height` is given twice, which makes a hard edge there instead of a
        // blend: the first two colours belong to the wall, the last two to the floor.
        Landscape.Sky(
            canvas, width, height, [0, floor / height, floor / height, 1],
            new(0xFF0E090E), new(0xFF261A20), new(0xFF1E1216), new(0xFF120A0E));
        canvas.Translate(halfWidth, floor);
        PaintWall(canvas, halfWidth, floor);
        PaintFloor(canvas, halfWidth, height - floor);
        if (width > Units.CanvasWidth + 100)
            PaintStock(canvas, floor);
        // Darken everything painted so far, then light up the middle again with the fire's glow.
        canvas.DrawColor(new Color(0x38140818), SKBlendMode.SrcATop);
        Landscape.Glow(canvas, 0, -260, 1250, new(0x66FF6A14));
        canvas.DrawStanding(Drawing("furnace"), 0, 0);
        // Flattens the next glow into a pool of light on the floor: its radius of 1150 becomes 414
        // in height, centred about 94 below the floor line. Anything painted after this would be
        // squashed as well.
        canvas.Scale(1, 0.36f);
        Landscape.Glow(canvas, 0, 260, 1150, new(0x70FF7A24));
    }

    /// <summary>Paints the flames at a given moment of their animation, in seconds.</summary>
    public static void PaintFire(SKCanvas canvas, float time) => Fire.Paint(canvas, time);

    private static SceneObject FromFloor(SceneObject part, float x, float y) => part.Pin(0.5f, Floor, x, y);

    /// <summary>
    /// The light is a sibling of the swinging drawing, not its child, so it stays still while the
    /// lantern turns about its top. The two lanterns get different `seconds` and so drift out of
    /// step.
    /// </summary>
    private static SceneObject Lantern(float x, float seconds) => new SceneObject("Lantern").Pin(0.5f, 1, x, 0).With(
        new SceneObject("Light") { Size = new Vector2(460), Components = { new Image(Firelight) } }.At(0, -340),
        Part("lantern").Swinging(pivot: new(0.5f, 1), degrees: 2.5f, seconds));

    private static void PaintWall(SKCanvas canvas, float halfWidth, float height)
    {
        const float Wide = 190, High = 96;
        // The fixed seed gives the same wall at each painting. A stone takes three numbers, so an
        // extra draw, or a width that changes the stones per row, alters all the stones after it.
        var random = new Random(8);
        for (int row = 1; (row - 1) * High < height; row++)
        {
            // Odd rows start half a stone further left, which staggers the joints. For a half
            // width of 540, even rows start at -570 and odd rows at -665; both lie outside the
            // clip, so no gap shows at the edge.
            for (float x = -Wide * (MathF.Ceiling(halfWidth / Wide) + row % 2 / 2f); x < halfWidth; x += Wide)
            {
                // Rows get darker towards the ceiling, by 6% each, until the cap of 80% takes over
                // at row 14.
                Color stone = new Color(0xFF4A3A4A).Mix(new(0xFF34283A), random.NextSingle()).Mix(new(0xFF140C14), Math.Min(0.8f, 0.06f * row));
                canvas.Box(x + 5, 5 - row * High, Wide - 10, High - 10, stone.Mix(SKColors.White, 0.07f), 16);
                // Starts 8 lower than the lighter box but ends at the same height, which leaves a
                // bright upper edge.
                canvas.Box(x + 5, 13 - row * High, Wide - 10, High - 18, stone, 16);
                canvas.Box(x + 24 + 110 * random.NextSingle(), 34 + 34 * random.NextSingle() - row * High, 26, 9, stone.Mix(SKColors.Black, 0.25f), 5);
            }
        }
        Timber(-halfWidth - 20, -height + 70, 2 * halfWidth + 40, 84);
        foreach (float x in (float[])[-1440, 1440, -2230, 2230])
            Timber(x - 44, -height - 20, 88, height + 30);

        void Timber(float x, float y, float width, float high)
        {
            // Outline, light wood, then dark wood. The last box stops 10 short of the second at
            // the left and at the bottom, so light edges remain there.
            canvas.Box(x, y, width, high, new(0xFF160A06), 8);
            canvas.Box(x + 6, y + 6, width - 12, high - 12, new(0xFF6E4226), 4);
            canvas.Box(x + 16, y + 6, width - 22, high - 22, new(0xFF4A2A18), 4);
        }
    }

    // Flagstones in perspective: each row is taller than the one behind it.
    private static void PaintFloor(SKCanvas canvas, float halfWidth, float height)
    {
        const float Wide = 210, Far = 900;
        var random = new Random(3);
        using SKPathEffect worn = SKPathEffect.CreateCorner(16);
        using var paint = new SKPaint { IsAntialias = true, PathEffect = worn };
        // Each row starts where the last one ended and grows with its distance: the rows begin at
        // 4, 57 and about 123.
        for ((int row, float top) = (0, 4); top < height; row++)
        {
            float bottom = top + 52 + 0.24f * top;
            // Covering the half width at the floor line is enough, because `At` only spreads the
            // stones further out as they come nearer.
            for (float x = -Wide * (MathF.Ceiling(halfWidth / Wide) + row % 2 / 2f); x < halfWidth; x += Wide)
            {
                Color stone = new Color(0xFF54404A).Mix(new(0xFF3A2C38), random.NextSingle()).Mix(new(0xFF1A1018), 0.6f * top / height);
                foreach ((Color color, float drop) in new[] { (stone.Mix(SKColors.White, 0.08f), 0f), (stone, 6) })
                {
                    paint.Color = color;
                    canvas.DrawPolygon(paint, At(x + 4, top + drop), At(x + Wide - 4, top + drop), At(x + Wide - 4, bottom - 8), At(x + 4, bottom - 8));
                }
            }
            top = bottom;
        }

        // Moves a point away from the middle the lower it lies: at y = 900 its x is doubled. This
        // makes the joints between stones fan out.
        static (float X, float Y) At(float x, float y) => (x * (1 + y / Far), y);
    }

    // Paints goods and tools at the sides of the smithy, which only wide windows show.
    private static void PaintStock(SKCanvas canvas, float ceiling)
    {
        Landscape.Glow(canvas, -1090, -480, 560, new(0x3D5FA8FF));
        (string Name, float X, float Y, float Scale)[] stock =
        [
            ("window", -1090, -190, 1), ("cat", -1070, -232, 0.8f), ("arms", 1080, -420, 0.95f), ("tools", 1080, -70, 0.9f),
            ("banner", 1940, -200, 1), ("banner", -1940, -200, 1), ("bellows", -750, 56, 0.92f), ("quench", 730, 110, 0.95f),
            ("armour", 1500, 190, 1.1f), ("stock", -1500, 200, 1.05f), ("cart", -2000, 250, 0.95f), ("quench", 2030, 300, 1.05f),
            ("ingots", 1080, 340, 0.9f), ("grindstone", -1000, 560, 1.1f), ("cart", 1340, 800, 1.3f), ("stock", 780, 930, -1.15f),
            ("ingots", -1420, 830, 1.15f), ("quench", -780, 940, 1.2f), ("armour", -1900, 1000, -1.05f), ("grindstone", 1990, 880, -1.2f),
        ];
        // Entries are painted in order, so later ones cover earlier ones: the cat has to come
        // after the window it sits before.
        foreach ((string name, float x, float y, float scale) in stock)
            canvas.DrawStanding(Drawing(name), x, y, scale);
        foreach (float x in (float[])[-1630, 1630])
        {
            // The origin is on the floor line, so subtracting `ceiling` measures these positions
            // from the top of the room.
            Landscape.Glow(canvas, x, 340 - ceiling, 300, new(0x99FFA03A));
            canvas.DrawStanding(Drawing("lantern"), x, 420 - ceiling);
        }
    }

    /// <summary>Three layers of flat-coloured flames, each flame swaying at a different pace.</summary>
    private sealed class Fire : Graphic
    {
        private static readonly SKPath s_flame =
            SKPath.ParseSvgPathData("M-.5 0C-.8-.35-.25-.5-.3-.72Q-.12-.66-.08-.56C.15-.7-.08-.85.1-1C.2-.7.85-.4.5 0Z");

        private static readonly (Color Color, float Height, float Width)[] s_layers =
            [(new(0xFFF5520F), 330, 130), (new(0xFFFF9A1E), 240, 104), (new(0xFFFFE270), 140, 72)];

        public override float Overflow => 440;

        public static void Paint(SKCanvas canvas, float time)
        {
            foreach ((Color color, float height, float width) in s_layers)
            {
                for (int i = -3; i <= 3; i++)
                {
                    // The pace runs from 3.09 for the leftmost flame to 5.31 for the rightmost.
                    // Adding `height` shifts the layers against each other, so they don't flicker
                    // as one.
                    float beat = time * (4.2f + 0.37f * i) + 2.3f * i + height;
                    float lick = 0.12f * MathF.Sin(beat) + 0.07f * MathF.Sin(2.3f * beat);
                    canvas.Save();
                    canvas.Translate(104 * i, 0);
                    // The constant share, 0.03 per step from the middle, tilts the outer flames
                    // inwards, since the tips have negative y. The sine sways them around that
                    // tilt.
                    canvas.Skew(0.1f * MathF.Sin(0.7f * beat) + 0.03f * i, 0);
                    // The path is one unit high, so this sets the size directly. The middle flame
                    // at the back is about 330 * 1.2 = 396 high, the outermost ones about 317. Odd
                    // flames are mirrored for variety.
                    canvas.Scale(i % 2 == 0 ? width : -width, height * (1.2f - 0.08f * Math.Abs(i) + lick));
                    canvas.Fill(s_flame, color);
                    canvas.Restore();
                }
            }
        }

        protected override void OnUpdate() => Invalidate();

        /// <summary>
        /// Wraps the clock before narrowing it, because a large `float` is too coarse for smooth
        /// motion.
        /// </summary>
        protected override void Paint(SKCanvas canvas, float width, float height) => Paint(canvas, (float)(Time.Real % 3600));
    }

    private sealed class Embers : Graphic
    {
        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            for (int i = 0; i < 40; i++)
            {
                // Multiples of irrational numbers spread the embers evenly.
                float across = 2 * (i * 0.5698403f % 1) - 1;
                // Runs from 0 at the fire to 1 at the top and then starts again. Five speeds make
                // a rise last between 10 and about 5.6 seconds.
                float risen = (float)((Time.Real * (0.1 + 0.02 * (i % 5)) + i * 0.7548777) % 1);
                float x = width / 2 + across * (360 + 0.3f * width * risen * risen) + 26 * MathF.Sin(9 * risen + i);
                float y = (1 - Floor) * height - 170 - 820 * risen;
                // The opacity is zero at both ends of the rise, which hides the jump back to the
                // start. It is full from about 0.28 to 0.72.
                canvas.Disc(x, y, 3.5f + i % 3 * 1.5f, new Color(0xFFFFE270).Mix(new(0xFFFF5A14), risen).Fade(Math.Min(1, 5 * risen * (1 - risen))));
            }
        }
    }
}
