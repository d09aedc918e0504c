// What is played with: the wall of stones in the timbers of a shaft, and on their beam the mole between his counts and the chest.
using Orvel.Games.Common.Cells;
using static Orvel.Games.Ladder.Zuzur.ZuzurArt;

namespace Orvel.Games.Ladder.Zuzur;

internal static class ZuzurBoard
{
    private const float Beam = 124, Side = 764;

    public static SceneObject Build(out Label gems, out Label mines)
    {
        var grid = new GridLayout { Spacing = new Vector2(10) };
        var machine = new MineMachine { GridLayoutGroup = grid, CellTemplate = static () => Cell.Build(ZuzurSounds.Close) };
        SceneObject wall = new SceneObject("Wall") { Size = new Vector2(Side) }.With(grid).Top(Beam + 91);
        SceneObject miner = Mole.Build().Put(520, Beam + 72).Out(out Mole mole);
        var effects = new PickEffects(machine, mole, wall);
        return new SceneObject("Board") { Size = new Vector2(1040, Beam + 916) }.With(machine).With(effects).With(
            Part("crystals-pink", 0.33f).Put(30, Beam - 126),
            Part("crystals-amber", 0.24f).Put(900, Beam - 90),
            Part("frame").Put(0, Beam),
            Lantern(0.7f, 2.1f).Put(34, Beam + 78),
            Lantern(0.7f, 2.4f).Put(1006, Beam + 78),
            Count(Picture.Named("gem"), 62, out gems).Put(170, Beam - 16),
            Count(Named("mine"), 76, out mines).Put(680, Beam - 16),
            MineKeyManager.Build().Put(874, Beam - 114),
            wall,
            miner,
            effects.Build());
    }

    private static SceneObject Count(Picture icon, float size, out Label count) =>
        Part("plaque").With(Make.Drawing(icon, size / icon.Size.X).At(-44, 0), Make.Text("", 60, null, 800).At(36, 0).Out(out count));
}
