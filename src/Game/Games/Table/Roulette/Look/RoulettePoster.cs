// Picture of Roulette for the list of games: the croupier and her wheel.
namespace Orvel.Games.Table.Roulette;

internal static class RoulettePoster
{
    private const float Width = 800, Height = 1000;

    /// <summary>
    /// The initialiser runs once and the picture is then reused. Later calls paint over earlier
    /// ones, so the table covers the croupier's lower edge and the wheel lies on top.
    /// </summary>
    public static Picture Picture { get; } = Art.Poster("roulette-poster", Width, Height, static canvas =>
    {
        RouletteWorld.Paint(canvas, Width, Height, 760);
        canvas.DrawStanding(RouletteArt.Drawing("chandelier"), 170, 260, 0.8f);
        // Save and Restore confine the shift and scale to the croupier, who fills 468 by 572 from
        // (270, 50).
        canvas.Save();
        canvas.Translate(270, 50);
        canvas.Scale(1.3f);
        Croupier.PaintPortrait(canvas);
        canvas.Restore();
        canvas.DrawStanding(RouletteArt.Drawing("table"), 720, 2840, 1.2f);

        var camera = new WheelCamera(new(400, 720), 38, 6.7f);
        var art = new WheelArt();
        WheelArt.PaintBowl(canvas, camera);
        art.PaintRotor(canvas, camera, 170);
        art.PaintBall(canvas, camera, RouletteWheelView.PointAt(128, 0.98f, 0.1f), RouletteWheelView.PointAt(138, 0.98f, 0.1f));
    });
}
