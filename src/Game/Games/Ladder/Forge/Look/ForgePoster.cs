// Picture of Forge for the list of games: the smith in front of the fire.
using static Orvel.Games.Ladder.Forge.ForgeArt;

namespace Orvel.Games.Ladder.Forge;

internal static class ForgePoster
{
    private const float Width = 1040, Height = 1300, Floor = 830;

    public static Picture Picture { get; } = Art.Poster("forge-poster", Width, Height, static canvas =>
    {
        ForgeWorld.PaintRoom(canvas, Width, Height, Floor);
        canvas.Save();
        canvas.Translate(Width / 2, Floor - 140);
        ForgeWorld.PaintFire(canvas, 0);
        canvas.DrawStanding(Drawing("hearth"), 0, 146);
        canvas.Restore();
        canvas.Translate(-24, 40);
        Smith.PaintPortrait(canvas, () => canvas.DrawStanding(Drawing("anvil"), Anvil.Face.X - 70, Anvil.Face.Y + 306), Sword.PictureOf(0, Sword.Stages));
    });
}
