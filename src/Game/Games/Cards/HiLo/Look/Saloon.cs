// Hi-Lo's background: a riverboat saloon at sundown, with the river passing behind its windows.
using Orvel.Games.Common.Guests;
using static Orvel.Games.Cards.HiLo.HiloArt;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Shows the saloon in two ways. Build makes the live scene, in which windows with a moving river
/// and swinging chandeliers hang in front of one painted room. PaintRoom and PaintWindow draw the
/// same look on a given canvas, which also serves the game's poster. Build measures heights upwards
/// from the screen's centre, while the painting methods take the floor as a distance from the top
/// edge. The river and the paddle wheel keep no state of their own: both follow from the clock.
/// </summary>
internal static class Saloon
{
    /// <summary>Height above the screen's centre at which the wall meets the floor.</summary>
    private const float Floor = 90;

    /// <summary>Height of the windows' centres above the floor.</summary>
    private const float WindowHeight = 390;

    /// <summary>Distance between two copies of the river picture, slightly less than its width, so that no seam is visible.</summary>
    private const float RiverLength = 1388;

    /// <summary>
    /// Window compares x with exactly 360 to place the paddle wheel, so a change to that entry has
    /// to be made there too.
    /// </summary>
    private static readonly float[] s_windows = [-1660, -1010, -360, 360, 1010, 1660];
    private static readonly Vector2 s_pane = new(290, 340);
    private static readonly Picture s_room = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => PaintRoom(canvas, width, height, height / 2 - Floor), "hilo-room");

    /// <summary>
    /// The last argument of Swinging depends on x and runs from 2.33 to 2.87, so no two chandeliers
    /// get the same swing.
    /// </summary>
    public static SceneObject Build() => new SceneObject("Saloon").Stretch()
        .With(Make.Backdrop(s_room))
        .With([.. s_windows.Select(Window)])
        .With([.. ((float[])[-1335, -685, 685, 1335]).Select(static x => Part("chandelier").At(x, 990).Swinging(new(0.5f, 1), 1.6f, 2.6f + x / 5000))])
        .With(Guest.Beside(static () => RiverCaptain.Build().At(-1130, Floor - 860), 1440));

    /// <param name="floor">Distance from the picture's top edge to the floor.</param>
    public static void PaintRoom(SKCanvas canvas, float width, float height, float floor)
    {
        // Undoes the clip and the translation on return, so that callers can go on drawing in
        // their own coordinates.
        using var _ = new SKAutoCanvasRestore(canvas);
        float halfWidth = width / 2;
        canvas.ClipRect(new SKRect(0, 0, width, height));
        // The stop at the floor is listed twice, which makes a hard edge between wall and floor
        // instead of a gradient.
        Landscape.Sky(canvas, width, height, [0, floor / height, floor / height, 1], new(0xFF3A0A1C), new(0xFF8A1C38), new(0xFF4A1420), new(0xFF1E060E));
        // From here on, (0, 0) is the middle of the line where wall meets floor, and the wall has
        // negative y.
        canvas.Translate(halfWidth, floor);
        // The order matters: whole tiles may hang over below `bottom`, and the carpet and the
        // wainscot then cover what the wallpaper leaves there. The last two calls span a height of
        // 1, which gives a single row of tiles.
        Repeat(canvas, "wallpaper", halfWidth, -floor, -170);
        Repeat(canvas, "carpet", halfWidth, 0, height - floor);
        Repeat(canvas, "wainscot", halfWidth, -190, -189);
        Repeat(canvas, "cornice", halfWidth, -floor, 1 - floor);
        Landscape.Glow(canvas, 0, -420, 520, new(0x66FFB060));
        // These places lie midway between neighbouring windows, such as 685 between 360 and 1010,
        // or 325 beyond the outermost ones.
        foreach (float x in (float[])[-1985, -1335, -685, 685, 1335, 1985])
        {
            Landscape.Glow(canvas, x, -600, 380, new(0x59FFB050));
            canvas.DrawStanding(Drawing(MathF.Abs(x) == 1335 ? "helm" : "lifebuoy"), x, -250, 0.9f);
        }
        // Only a high room has space for a chandelier above the table.
        if (floor > 1000)
        {
            Landscape.Glow(canvas, 0, 270 - floor, 380, new(0x59FFB050));
            canvas.DrawStanding(Drawing("chandelier"), 0, 400 - floor);
        }
        if (width > Units.CanvasWidth + 100)
            PaintFurniture(canvas);
    }

    /// <param name="riverOffset">Shift of the river behind the window.</param>
    public static void PaintWindow(SKCanvas canvas, float x, float floor, float riverOffset)
    {
        float y = floor - WindowHeight;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(x - s_pane.X / 2, y - s_pane.Y / 2, s_pane.X, s_pane.Y));
        // DrawStanding places a picture by the middle of its bottom edge, so the river stands on
        // the lower edge of the pane.
        canvas.DrawStanding(Drawing("river"), x + riverOffset, y + s_pane.Y / 2);
        canvas.Restore();
        // Drawn after the clip is lifted, because the frame reaches beyond the pane.
        canvas.DrawStanding(Drawing("window"), x, y + Drawing("window").Size.Y / 2);
    }

    private static SceneObject Window(float x) => new SceneObject("Window").At(x, Floor + WindowHeight).With(
        new SceneObject("Pane") { Size = s_pane, Clip = true }.With(
            new SceneObject("River").With(Part("river"), Part("river").At(RiverLength, 0)).With(new RiverScroll(x)),
            x == 360 ? new SceneObject("Wheel").At(110, -120).With(new PaddleWheel()) : null),
        Part("window"));

    // Tiles a pattern across the room, outwards from the centre.
    private static void Repeat(SKCanvas canvas, string name, float halfWidth, float top, float bottom)
    {
        // Columns start at a whole number of tiles left of the centre, so that a seam falls on x =
        // 0. With a half width of 540 and a tile 200 wide, they run from -600 to 600, and the
        // room's clip cuts off the rest. A tile without width or height would make the loops
        // endless.
        Picture tile = Drawing(name);
        for (float y = top; y < bottom; y += tile.Size.Y)
        {
            for (float x = -tile.Size.X * MathF.Ceiling(halfWidth / tile.Size.X); x < halfWidth; x += tile.Size.X)
                canvas.DrawStanding(tile, x + tile.Size.X / 2, y + tile.Size.Y);
        }
    }

    // Paints furniture that is visible only in a wide game window, from back to front.
    private static void PaintFurniture(SKCanvas canvas)
    {
        (string Name, float X, float Y, float Scale)[] furniture =
        [
            ("palm", -700, 90, 0.9f), ("palm", 700, 90, -0.9f),
            ("piano", -1200, 230, 1), ("bar", 1260, 250, 1),
            ("palm", -1800, 130, -1), ("palm", 1900, 130, 1),
            ("seat", -1850, 560, 1), ("seat", 1900, 620, -1), ("seat", 990, 780, -1.15f),
            ("trunk", -1580, 1000, 1.1f), ("trunk", 1520, 980, -1.1f),
        ];
        foreach ((string name, float x, float y, float scale) in furniture)
        {
            if (name == "seat")
                Landscape.Glow(canvas, x, y - 300, 340, new(0x4DFFB050));
            canvas.DrawStanding(Drawing(name), x, y, scale);
        }
    }

    /// <summary>Scrolls the river behind a saloon window, in step with all other windows.</summary>
    private sealed class RiverScroll(float windowX) : Component
    {
        protected override void OnUpdate()
        {
            // Adding `windowX` cancels the window's own place, so all windows look out on one
            // continuous river. C# keeps the sign of a remainder, and three extra lengths (4164)
            // outweigh the leftmost window's -1660. For the window at 360 after 100 seconds: 5924
            // % 1388 = 372, which puts the river at 549 - 372 = 177.
            float scrolled = (float)((14 * Time.Real + windowX + 3 * RiverLength) % RiverLength);
            Object.Position = new Vector2((RiverLength - s_pane.X) / 2 - scrolled, 0);
        }
    }

    private sealed class PaddleWheel : Graphic
    {
        private static readonly SKPaint s_paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };

        /// <summary>
        /// The wheel's object is given no size, and its paddles reach about 180 from the centre, so
        /// this has to stay above that.
        /// </summary>
        public override float Overflow => 200;

        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            // The remainder is taken before the cast to float, so the angle stays precise when the
            // clock has run for long.
            canvas.RotateDegrees((float)(-26 * Time.Real % 360));
            // The whole wheel is painted dark and 7 wider first, then red on top, which leaves an
            // outline of 3.5 on either side. Doing both colours spoke by spoke would draw dark
            // edges across finished red parts.
            foreach ((Color color, float outline) in (ReadOnlySpan<(Color, float)>)[(new(0xFF5A0E18), 7), (new(0xFFE8382E), 0)])
            {
                s_paint.Color = color;
                s_paint.StrokeWidth = 10 + outline;
                canvas.DrawCircle(0, 0, 132, s_paint);
                canvas.DrawCircle(0, 0, 76, s_paint);
                for (int i = 0; i < 12; i++)
                {
                    // Twelve turns of 30 degrees make a full circle, so the second pass starts at
                    // the same angle as the first.
                    canvas.RotateDegrees(30);
                    s_paint.StrokeWidth = 9 + outline;
                    canvas.DrawLine(0, 0, 150, 0, s_paint);
                    s_paint.StrokeWidth = 24 + outline;
                    // A wider stroke grows only sideways, so the outline's ends are lengthened by
                    // hand: from 136.5 to 179.5 instead of 140 to 176.
                    canvas.DrawLine(140 - outline / 2, 0, 176 + outline / 2, 0, s_paint);
                }
            }
        }
    }
}
