// Video Poker's picture in the list of games: the waitress laughs over a royal flush.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Paints the poster from back to front: kitchen, glow, waitress, machine and a fan of cards. The
/// order matters, because the machine has to cover the waitress below her chest.
/// </summary>
internal static class VideoPokerPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("poker-poster", Width, Height, static canvas =>
    {
        canvas.Translate(Width / 2, 0);
        canvas.DrawStanding(Named("kitchen"), 0, 672, 1.5f);
        Landscape.Glow(canvas, 0, 330, 520, new(0xB3FFF6C8));
        canvas.Save();
        canvas.Translate(0, 640);
        canvas.Scale(1.42f);
        Waitress.PaintPortrait(canvas);
        canvas.Restore();
        // The y passed is the bottom edge, so adding the height puts the machine's top at 620,
        // just above the waitress's origin at 640.
        canvas.DrawStanding(Named("machine"), 0, 620 + Named("machine").Size.Y);
        for (int i = 0; i < ComboGeneratorBase.HandSize; i++)
        {
            canvas.Save();
            // Turning about a point far below spreads the cards from -18 to 18 degrees.
            canvas.RotateDegrees(9f * (i - 2), 0, 1500);
            // Yields faces 9, 10, 11, 12 and 0, so the ace comes last.
            canvas.DrawStanding(CardArt.Faces[(9 + i) % 13], 0, 940, 1.75f);
            canvas.Restore();
        }
    });
}
