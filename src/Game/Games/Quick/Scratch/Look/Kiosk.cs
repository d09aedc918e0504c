// Builds Scratch's board: the raccoon's kiosk and the counter with the scratch card.
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Games.Quick.Scratch;

internal static class Kiosk
{
    /// <summary>Builds the kiosk taller than the board, to reach behind the header and the control panel.</summary>
    public static SceneObject Build()
    {
        SceneObject seller = Raccoon.Build().Put(540, 366).Out(out Raccoon raccoon);
        var counter = new SceneObject("Counter")
        {
            Size = TicketFace.Size,
            Components = { new ScratchMachine(() => TicketFace.Build(raccoon)), new StaysAsPlayed() },
        };
        var board = new SceneObject("Board") { Size = new Vector2(1080, 1100), Components = { new FreeCorners { Size = new Vector2(250, 380) } } };
        return board.With(
            Part("kiosk").Put(-30, -300),
            Part("strip").Swinging(pivot: new(0.5f, 1), degrees: 3, seconds: 1.9f).At(-268, 470),
            Part("strip", 0.9f).Swinging(pivot: new(0.5f, 1), degrees: 3.5f, seconds: 2.3f).At(286, 470),
            Part("awning").Put(-30, -50),
            seller,
            Part("front").Put(-10, 356),
            counter.At(0, -194));
    }

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("Scratch/" + name), scale, name);

    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) =>
        canvas.DrawStanding(Picture.Named("Scratch/" + name), x, y, scale);
}
