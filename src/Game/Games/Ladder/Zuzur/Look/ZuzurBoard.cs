// The board of Zuzur: the wall of stones, the mole, the chest, and the numbers of gems and mines.
using Orvel.Games.Common.Cells;
using static Orvel.Games.Ladder.Zuzur.ZuzurArt;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// Build also makes the MineMachine and the MineKeyManager as parts of the board, and ZuzurGame
/// takes them back out of it to give them to the menu, so both must stay attached to what Build
/// returns.
/// </summary>
internal static class ZuzurBoard
{
    /// <summary>
    /// Heights count from Beam, where the frame starts: the wall begins at 132 + 86 = 218 and ends
    /// at 218 + 774 = 992, inside a board 1048 high.
    /// </summary>
    private const float Beam = 132, Side = 774;

    public static SceneObject Build(out Label gems, out Label mines)
    {
        SceneObject miner = Mole.Build().Put(520, Beam + 62).Out(out Mole mole);
        var grid = new GridLayout();
        var machine = new MineMachine { GridLayoutGroup = grid, Miner = mole, CellTemplate = static () => Cell.Build(ZuzurSounds.Close) };
        SceneObject wall = new SceneObject("Wall") { Size = new Vector2(Side) }.With(grid).Top(Beam + 86);
        var effects = new PickEffects(machine, wall);
        return new SceneObject("Board") { Size = new Vector2(1040, Beam + 916) }.With(machine).With(effects).With(
            Part("crystals-pink", 0.33f).Put(30, Beam - 126),
            Part("crystals-amber", 0.28f).Put(900, Beam - 106),
            Part("mole-body").Put(385, Beam - 62),
            Part("frame").Put(0, Beam),
            Lantern(0.7f, 2.1f).Put(34, Beam + 78),
            Lantern(0.7f, 2.4f).Put(1006, Beam + 78),
            Count(Picture.Named("gem"), 62, out gems).Put(166, Beam - 16),
            Count(Named("mine"), 80, out mines).Put(684, Beam - 16),
            MineKeyManager.Build().Put(876, Beam - 114),
            wall,
            Make.Sparkles(Side, Side, 4).Top(Beam + 86),
            miner,
            effects.Build());
    }

    /// <summary>
    /// Dividing by the picture's own width makes the icon `size` units wide whatever its source
    /// size. The text stays empty until the menu sends its first counts.
    /// </summary>
    private static SceneObject Count(Picture icon, float size, out Label count) =>
        Part("plaque").With(
            Make.Drawing(icon, size / icon.Size.X).At(-44, 0),
            Make.Text("", 60, weight: 800, outline: 4, outlineColor: DarkTeal).At(36, 0).Out(out count));
}
