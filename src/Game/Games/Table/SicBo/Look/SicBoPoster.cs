// Picture of Sic Bo for the list of games: the red panda behind the dice.
using static Orvel.Games.Table.SicBo.SicBoArt;

namespace Orvel.Games.Table.SicBo;

/// <summary>
/// Composes the poster from back to front on a canvas of 800 by 1000: market, lanterns, panda,
/// counter, bowl, dice and glass. RedPanda and TumblingDie paint at the canvas's origin, so the
/// canvas is moved before each call.
/// </summary>
internal static class SicBoPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("sicbo-poster", Width, Height, static canvas =>
    {
        Market.Paint(canvas, Width, Height, 760);
        canvas.DrawStanding(Drawing("lantern"), 100, 300);
        canvas.DrawStanding(Drawing("lantern"), 710, 240, 0.8f);
        canvas.Save();
        canvas.Translate(400, 530);
        canvas.Scale(1.4f);
        RedPanda.PaintPortrait(canvas);
        canvas.Restore();
        canvas.DrawStanding(Drawing("counter"), 400, 680 + Drawing("counter").Size.Y);

        // This transform stays in force to the end, so bowl, dice and glass share one origin.
        canvas.Translate(400, 760);
        canvas.Scale(1.16f);
        canvas.DrawStanding(Drawing("bowl"), 0, 200);
        // The middle die, with the lowest Home.Y, comes last and overlaps the others.
        foreach ((Vector2 home, int number, float yaw) in Stall.Places.OrderByDescending(static place => place.Home.Y))
        {
            canvas.Save();
            canvas.Translate(home.X, -home.Y);
            TumblingDie.PaintLying(canvas, number, yaw);
            canvas.Restore();
        }
        canvas.DrawStanding(Drawing("glass"), 0, 140);
    });
}
