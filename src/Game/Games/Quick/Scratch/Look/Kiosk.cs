// What is played with: the kiosk with its keeper in the window, and the card that leans on its front.
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Games.Quick.Scratch;

internal static class Kiosk
{
    /// <summary>Roof and foot reach beyond the board, behind the header and the controls.</summary>
    public static SceneObject Build()
    {
        SceneObject seller = Raccoon.Build().Put(540, 366).Out(out Raccoon raccoon);
        return new SceneObject("Board") { Size = new Vector2(1080, 1100), Components = { new FreeCorners { Size = new Vector2(250, 380) } } }.With(
            Part("kiosk").Put(-30, -300),
            Part("strip").Swinging(pivot: new(0.5f, 1), degrees: 3, seconds: 1.9f).At(-268, 470),
            Part("strip", 0.9f).Swinging(pivot: new(0.5f, 1), degrees: 3.5f, seconds: 2.3f).At(286, 470),
            Part("awning").Put(-30, -50),
            seller,
            Part("front").Put(-10, 356),
            new SceneObject("Counter") { Size = TicketFace.Size, Components = { new ScratchMachine(() => TicketFace.Build(raccoon)), new StaysAsPlayed() } }.At(0, -194));
    }

    /// <summary>A drawing of this folder at so many times its own size.</summary>
    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("Scratch/" + name), scale, name);

    public static void Stand(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.Stand(Picture.Named("Scratch/" + name), x, y, scale);
}
