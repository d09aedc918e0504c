// The picture of Video Poker among the other games: a royal flush in the diner, and the shake who cheers it.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

internal static class VideoPokerPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("poker-poster", Width, Height, static canvas =>
    {
        Diner.PaintRoom(canvas, Width, Height, 800);
        Landscape.Glow(canvas, 0, -450, 520, new(0xB3FFF0A8));
        for (int i = 0; i < ComboGeneratorBase.HandSize; i++)
        {
            canvas.Save();
            canvas.Translate(0, 10);
            canvas.RotateDegrees(10.5f * (i - 2));
            canvas.Stand(CardArt.Faces[i == 0 ? 0 : 8 + i], 0, -420, 1.75f);
            canvas.Restore();
        }
        canvas.Stand(Named("jukebox"), -240, 70, 0.55f);
        canvas.Stand(Named("stool"), 170, 290, 1.1f);
        canvas.Stand(Named("shake"), 170, -20, 1.3f);
        canvas.Stand(Named("face-glad"), 170, -130, 1.3f);
        canvas.Stand(Named("cherry"), 170, -322, 1.3f);
    });
}
