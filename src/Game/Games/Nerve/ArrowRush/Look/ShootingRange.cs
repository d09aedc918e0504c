// Builds the playing area: the target, the archer, the owl and the sign.
using Orvel.Ui;
using Orvel.Ui.Effects;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Puts the scene of the game together and gives access to its named drawings. Build creates the
/// parts, catches the components it needs through Out and hands them to ArrowMachine. Part makes a
/// scene object from a drawing, and DrawStanding paints the same drawings onto a canvas for still
/// pictures.
/// </summary>
internal static class ShootingRange
{
    public static SceneObject Build()
    {
        // Gravity is negative in both bursts because y points up in the scene.
        var splinters = new Burst
        {
            Picture = ArrowArt.Splinter,
            Colors = [new(0xFFFFF0C8), new(0xFFE8A858)],
            Count = 6,
            Size = (16, 28),
            Speed = (260, 560), Gravity = -1500, Spin = 700,
            Life = (0.25f, 0.45f),
        };
        var leaves = new Burst
        {
            Picture = Foliage.Leaves[0],
            Colors = [SKColors.White, new(0xFFFFA080), new(0xFFFF6060)],
            Count = 8,
            Size = (34, 52),
            Speed = (380, 760), Gravity = -500, Drag = 2.6f, Spin = 320,
            Life = (0.6f, 1),
        };
        // Shared: a child of the range and also the object given to ArrowMachine.
        var arrows = new SceneObject("Arrows");
        var range = new SceneObject("Range") { Size = new Vector2(1080, 1040), Components = { new FreeCorners { Size = new Vector2(350, 330) } } };
        range.With(
            new SceneObject(WinShow.LightPlace),
            Part("stand").At(0, -352),
            Board.Build().At(0, 46).Out(out Board board),
            Part("stump", 0.95f).At(404, -436),
            Owl.Build().At(410, -388).Out(out Owl owl),
            Archer.Build().At(-402, -510).Out(out Archer archer),
            arrows,
            Signpost.Build().At(0, -448),
            new SceneObject("Splinters") { Components = { splinters } },
            new SceneObject("Leaves") { Components = { leaves } });
        // Must follow the With call above, whose Out arguments assign board, owl and archer.
        return range.With(new ArrowMachine(arrows) { Board = board, Archer = archer, Owl = owl, Splinters = splinters, Leaves = leaves });
    }

    /// <summary>Builds an object from one of this game's drawings.</summary>
    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("ArrowRush/" + name), scale, name);

    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) =>
        canvas.DrawStanding(Picture.Named("ArrowRush/" + name), x, y, scale);
}
