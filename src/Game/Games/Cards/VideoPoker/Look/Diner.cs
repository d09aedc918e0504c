// Video Poker's background: a roadside diner at dusk, with cars passing outside.
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Draws the room behind the machine and puts a few moving parts over it. PaintRoom paints the
/// still picture in layers: a sky gradient that colours the wall, then the wall, the floor and, if
/// there is width for it, the furniture. Build lays the passing car, the flickering neon sign and
/// the swinging lamps on top. Both halves measure from the middle of the floor line, so the moving
/// parts stay in line with the painted ones when the window's height changes.
/// </summary>
internal static class Diner
{
    /// <summary>Height of the floor line, as a fraction of the game window's height.</summary>
    private const float Floor = 0.3f;

    /// <summary>
    /// Lengths in canvas units: Dado is the height of the wall's red lower part, Check the side of
    /// one chequered square.
    /// </summary>
    private const float Dado = 330, Check = 36, WindowX = -1500, WindowY = 740;

    private static readonly Color s_chalk = new(0xFFF3EAD6), s_coal = new(0xFF1F2B3D);
    private static readonly Picture s_room = Picture.From(
        Units.CanvasWidth, Units.CanvasHeight, static (canvas, width, height) => PaintRoom(canvas, width, height, height * (1 - Floor)), "poker-diner");

    /// <summary>
    /// The street is clipped, so the car shows only inside a strip 860 wide at the window's place.
    /// </summary>
    public static SceneObject Build() => new SceneObject("Diner").With(
        Make.Backdrop(s_room),
        AboveFloor(new SceneObject("Street") { Size = new Vector2(860, 200), Clip = true }, WindowX, WindowY - 120)
            .With(Part("car", 0.9f).At(-200, -14).Drifting(150)),
        AboveFloor(Part("neon"), 830, 900).With(new Flicker()),
        Lamp(-820, 2.6f), Lamp(1220, 2.9f), Lamp(2140, 2.4f)).Stretch();

    /// <param name="floor">Distance from the canvas's top edge to the floor.</param>
    public static void PaintRoom(SKCanvas canvas, float width, float height, float floor)
    {
        Landscape.Sky(canvas, width, floor, [0, 0.35f, 1], new(0xFF0B6C7C), new(0xFF1FB5B0), new(0xFF5BDCC8));
        // From here on, x is 0 at the centre and y is 0 at the floor line. Canvas y grows
        // downwards, so the wall has negative y and the floor positive. The sky must come before
        // this shift.
        canvas.Translate(width / 2, floor);
        PaintWall(canvas, width / 2, floor);
        PaintFloor(canvas, width / 2, height - floor);
        if (width > Units.CanvasWidth + 100)
            PaintFurniture(canvas);
    }

    private static SceneObject AboveFloor(SceneObject part, float x, float y) => part.Pin(0.5f, Floor, x, y);

    private static SceneObject Lamp(float x, float seconds) => Part("lamp").Pin(0.5f, 1, x, -140).Swinging(pivot: new(0.5f, 1), degrees: 2, seconds);

    private static void PaintWall(SKCanvas canvas, float halfWidth, float height)
    {
        // Starts at a multiple of the pattern's width, 4 * 36 = 144, so that the pattern stays
        // fixed to the centre at any width: a half width of 1000 starts at -1008.
        for (float x = -Check * 4 * MathF.Ceiling(halfWidth / Check / 4); x < halfWidth; x += 4 * Check)
        {
            canvas.Box(x - Check, -height, 2 * Check, height, new(0x12FFFFFF));
            canvas.Box(x, -Dado, 4 * Check, Dado, new(0xFFC92442));
            for (int i = 0; i < 2; i++)
                canvas.Box(x + 2 * Check * i + 4, -Dado + 92, 2 * Check - 8, Dado - 130, new(0xFFE63B55), 30);
            // Two rows of four squares. Adding i / 4 shifts the second row's colours by one, and
            // the extra 0.5 covers seams between neighbours.
            for (int i = 0; i < 8; i++)
                canvas.Box(x + Check * (i % 4), -Dado + Check * (i / 4), Check + 0.5f, Check, (i + i / 4) % 2 == 0 ? s_chalk : s_coal);
        }
        foreach (float y in (ReadOnlySpan<float>)[-Dado - 16, -Dado + 2 * Check, -26])
        {
            canvas.Box(-halfWidth, y, 2 * halfWidth, 22, new(0xFF5F7890));
            canvas.Box(-halfWidth, y, 2 * halfWidth, 14, new(0xFFD5E6F0));
        }

        // Neon tube under the ceiling.
        canvas.Box(-halfWidth, -height, 2 * halfWidth, 150, new(0xFF0A4657));
        // Goes from the widest, faintest band to the narrow bright core, all centred 150 below the
        // ceiling. The core has its own colour, as 0.5 / glow has no use at 0.
        for (int glow = 14; glow >= 0; glow--)
        {
            Color color = glow == 0 ? new(0xFFFFE4EC) : new Color(0xFFFF3D7E).Fade(0.5f / glow);
            canvas.Box(-halfWidth, -height + 146 - 2 * glow, 2 * halfWidth, 8 + 4 * glow, color);
        }
    }

    private static void PaintFloor(SKCanvas canvas, float halfWidth, float depth)
    {
        const float tile = 120, far = 620;
        using var paint = new SKPaint { IsAntialias = true, Color = s_coal };
        canvas.DrawRect(-halfWidth, 0, 2 * halfWidth, depth, paint);
        // Enough columns to fill the back edge; nearer rows are wider, so they are filled too.
        int columns = (int)(halfWidth / tile) + 1;
        for ((int row, float y) = (0, 0f); y < depth; row++)
        {
            // Rows deepen towards the viewer: the first ends at 46, the second at 101.2. Tile
            // widths grow in step with y, from 120 at the wall to 240 at y = 620, so the joints
            // run straight from row to row. The base colour shows through as the dark tiles.
            float end = y + 46 + 0.2f * y;
            float back = tile * (1 + y / far);
            float front = tile * (1 + end / far);
            for (int i = -columns; i < columns; i++)
                if ((i + row) % 2 == 0)
                    canvas.Polygon(new(0xFF8FB3B4), (i * back, y), ((i + 1) * back, y), ((i + 1) * front, end), (i * front, end));
            y = end;
        }
        using SKShader dusk = SKShader.CreateLinearGradient(
            new(0, 0), new(0, depth), [new(0x66062430), new(0x00062430), new(0xC0062430)], [0, 0.25f, 1], SKShaderTileMode.Clamp);
        paint.Color = SKColors.Black;
        paint.Shader = dusk;
        canvas.DrawRect(-halfWidth, 0, 2 * halfWidth, depth, paint);
    }

    // Paints furniture that is visible only in a wide game window, from back to front.
    private static void PaintFurniture(SKCanvas canvas)
    {
        canvas.DrawStanding(Named("window"), WindowX, -WindowY + 260);
        canvas.DrawStanding(Named("clock"), -2100, -700, 0.9f);
        canvas.DrawStanding(Named("menu"), 1680, -620);
        // Drawn before the jukebox, so that the light lies behind it.
        Landscape.Glow(canvas, -820, -300, 460, new(0x66FFD27A));
        canvas.DrawStanding(Named("booth"), WindowX, 150);
        canvas.DrawStanding(Named("booth"), WindowX - 940, 150);
        canvas.DrawStanding(Named("jukebox"), -810, 170);
        canvas.DrawStanding(Named("counter"), 1500, 130);
        for (int i = 0; i < 5; i++)
            canvas.DrawStanding(Named("stool"), 800 + 330 * i, 270);
    }

    /// <summary>Makes the neon sign go dim for a moment now and then, like an old tube.</summary>
    private sealed class Flicker : Component
    {
        /// <summary>
        /// Dims twice in every five seconds, for 0.08 and then 0.06 seconds. Alpha is set on each
        /// update, so another fade on this object would be overwritten.
        /// </summary>
        protected override void OnUpdate() => Object.Alpha = Time.Real % 5 is (> 4.5 and < 4.58) or (> 4.7 and < 4.76) ? 0.45f : 1;
    }
}
