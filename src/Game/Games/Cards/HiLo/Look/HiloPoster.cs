// Hi-Lo's picture in the list of games: the dealer at the table with two cards.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.HiLo.HiloArt;

namespace Orvel.Games.Cards.HiLo;

internal static class HiloPoster
{
    private const float Width = 800, Height = 1000, Middle = 430, Floor = Middle + 190, Above = 110;

    public static Picture Picture { get; } = Art.Poster("hilo-poster", Width, Height, static canvas =>
    {
        // Move the room up, so that the picture cuts off its ceiling.
        canvas.Translate(0, -Above);
        Saloon.PaintRoom(canvas, Width, Height + Above, Floor + Above);
        canvas.Translate(0, Above);
        Saloon.PaintWindow(canvas, 70, Floor, 330);
        Saloon.PaintWindow(canvas, Width - 70, Floor, -150);
        canvas.Translate(Width / 2, Middle);
        Alligator.PaintPortrait(canvas, () => canvas.DrawStanding(Drawing("table"), 0, 240 + Drawing("table").Size.Y / 2));
        canvas.DrawStanding(Drawing("lower"), -262, 290, 1.6f);
        canvas.DrawStanding(Drawing("higher"), 262, 290, 1.6f);
        canvas.RotateDegrees(-9, 0, 200);
        canvas.DrawStanding(CardArt.Back, -10, 350, 1.9f);
        canvas.RotateDegrees(14, 0, 200);
        canvas.DrawStanding(CardArt.Faces[6], 10, 350, 1.9f);
    });
}
