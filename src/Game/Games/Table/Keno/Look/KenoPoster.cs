// Picture of Keno for the list of games: the host presents the drum.
namespace Orvel.Games.Table.Keno;

/// <summary>
/// Paints the poster from back to front: the hall, the drum with its balls behind the glass, and
/// last the host, for whom the canvas is moved and enlarged.
/// </summary>
internal static class KenoPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("keno-poster", Width, Height, static canvas =>
    {
        KenoStudio.PaintHall(canvas, Width, Height, 640);
        canvas.DrawStanding("arches", 500, 640, 1.4f);
        foreach (float x in (float[])[40, 400, 760])
            canvas.DrawStanding("truss", x, 96);
        canvas.DrawStanding("drum", 510, 700, 1.4f);
        // Lays the balls out in a spiral, each 2.4 radians further round. The distance grows with
        // the square root, which spreads them evenly: ball 0 is in the middle, ball 9 at 123.
        for (int i = 0; i < 15; i++)
        {
            (float sin, float cos) = MathF.SinCos(2.4f * i);
            canvas.DrawStanding(KenoArt.DrumBalls[i % KenoArt.DrumBalls.Length], 510 + 41 * MathF.Sqrt(i) * cos, 412 + 41 * MathF.Sqrt(i) * sin, 0.7f);
        }
        canvas.DrawStanding("glass", 510, 580, 1.4f);
        canvas.DrawStanding("bulbs", 510, 622, 1.4f);
        canvas.DrawStanding("emblem", 640, 900, 1.1f);
        canvas.Translate(200, 880);
        canvas.Scale(1.55f);
        KenoHost.PaintPortrait(canvas);
    });
}
