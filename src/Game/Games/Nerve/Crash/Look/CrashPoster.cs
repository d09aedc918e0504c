// Picture of Crash for the list of games: a rocket and a plane.
namespace Orvel.Games.Nerve.Crash;

/// <summary>
/// Paints the poster from back to front: space, planets, a trail of smoke with its glow, then the
/// two craft.
/// </summary>
internal static class CrashPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("crash-poster", Width, Height, static canvas =>
    {
        // Asking for 1300 instead of the poster's 1000 puts the earth's rim at 0.565 * 1300 =
        // 734.5, so the earth fills about the lower quarter.
        CrashWorld.PaintSpace(canvas, Width, 1300);
        canvas.DrawStanding(Crew.Art("saturn"), 170, 230, 0.85f);
        canvas.DrawStanding(Crew.Art("mars"), 710, 470, 0.55f);
        // The puffs grow towards the lower left, from scale 0.7 at y 700 to 2.06 at y 972.
        for (int i = 0; i < 9; i++)
            canvas.DrawStanding(Crew.Art("puff"), 215 - 26 * i + 26 * MathF.Sin(2.4f * i), 700 + 34 * i, 0.7f + 0.17f * i);
        Landscape.Glow(canvas, 270, 590, 260, new(0xAAFF9A3A));
        Fly(canvas, Craft.Plane, 1, 640, 670, -18, 0.52f);
        Fly(canvas, Craft.Rocket, 0, 440, 330, 32, 1.2f);
    });

    private static void Fly(SKCanvas canvas, Craft craft, int skin, float x, float y, float degrees, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        Crew.Paint(canvas, craft, skin);
        canvas.Restore();
    }
}
