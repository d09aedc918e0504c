// Picture of Vezuz for the list of games: the ball bursts through the garland.
using static Orvel.Games.Nerve.Vezuz.VezuzArt;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Composes the poster from back to front: room, glow, rug, giraffe, flying scraps, spring and
/// finally the ball, so reordering the calls changes what covers what. It paints with the game's
/// own drawings and with ToyRoom and Gauge, so a change to those also shows here.
/// </summary>
internal static class VezuzPoster
{
    private const float Width = 800, Height = 1000, BallX = 530, BallY = 230;

    public static Picture Picture { get; } = Art.Poster("vezuz-poster", Width, Height, static canvas =>
    {
        ToyRoom.PaintRoom(canvas, Width, Height, 720, hasWindow: false);
        Landscape.Glow(canvas, BallX, BallY, 420, new(0xFFFFF6C8));
        canvas.DrawStanding(Of("rug"), 400, 890, 0.86f);
        PaintGiraffe(canvas);
        PaintFlight(canvas);
        canvas.DrawStanding(Of("box"), BallX, 825, 1);
        canvas.DrawStanding(Of("coil"), BallX, 696, 1.2f);
        canvas.DrawStanding(Of("plate"), BallX, 604, 1.05f);
        Turned(canvas, -10, BallX, BallY, () =>
        {
            canvas.DrawStanding(Of("ball"), 0, 168, 1.75f);
            canvas.DrawStanding(Of("face-glad"), 0, 168, 1.75f);
        });
    });

    private static void PaintGiraffe(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(150, 860);
        // The numbers below are in the giraffe's own units, before this scaling.
        canvas.Scale(0.78f);
        canvas.DrawStanding(Of("giraffe"), 0, 0);
        // Moves the origin to the foot of the bar, 78 to the right of the body as in
        // Giraffe.Build, because Gauge.Paint draws upwards from the origin.
        canvas.Translate(78, -387);
        Gauge.Paint(canvas, 380, Gauge.Won);
        for (int mark = 1; mark <= 5; mark++)
            canvas.DrawStanding(Of("notch"), 36, -70 * mark, 1.4f);
        foreach (string part in (string[])["head", "pupils", "smile"])
            canvas.DrawStanding(Of(part), 22, -428, 1.18f);
        canvas.Restore();
    }

    private static void PaintFlight(SKCanvas canvas)
    {
        // Five streaks below the ball, 310 long in the middle and 234 at the outside.
        for (int streak = -2; streak <= 2; streak++)
            canvas.Box(BallX + 52 * streak - 8, BallY, 16, 310 - 38 * Math.Abs(streak), SKColors.White, 8);
        Turned(canvas, 28, 262, 440, () => canvas.DrawStanding(Of("garland-left"), 86, 70, 1.2f));
        Turned(canvas, -42, 830, 370, () => canvas.DrawStanding(Of("garland-left"), -100, 80, 1.4f));
        for (int scrap = 0; scrap < 34; scrap++)
        {
            (float sin, float cos) = MathF.SinCos(2.4f * scrap);
            // Scatters the scraps 190 to 279 from the ball without random numbers, so the poster
            // stays the same. Scrap 3 gives 111 % 90 = 21, so 211.
            float distance = 190 + scrap * 37 % 90;
            Color sweet = Sweets[scrap % Sweets.Length];
            Turned(canvas, 67 * scrap, BallX + distance * cos, BallY + 0.85f * distance * sin, () => canvas.Box(-13, -7, 26, 14, sweet, 4));
        }
    }

    /// <summary>
    /// Moves before it rotates, so the drawing turns about (x, y), which is the origin inside
    /// paint. The canvas is restored afterwards.
    /// </summary>
    private static void Turned(SKCanvas canvas, float degrees, float x, float y, Action paint)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        paint();
        canvas.Restore();
    }
}
