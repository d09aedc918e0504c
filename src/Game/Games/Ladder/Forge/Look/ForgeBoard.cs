// Builds the board of Forge: the smith, the anvil, the sword and the multipliers.
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.Forge;

internal static class ForgeBoard
{
    private const float Zoom = 1.05f;

    private static readonly Vector2 s_size = new(1080, 1020);

    public static SceneObject Build()
    {
        SceneObject sword = Sword.Build(out SceneObject shards);
        SceneObject sheet = new("Sheet");
        SceneObject smith = Smith.Build(sword, out SceneObject arms);
        SceneObject anvil = Anvil.Build(sheet, out SceneObject sparks);
        SceneObject corner = new SceneObject("Corner").Put(0, 0).With(sheet.With(smith, anvil, arms), shards, sparks);
        SceneObject stage = new SceneObject("Smithy") { Size = s_size }.With(corner);
        SceneObject idle = Frame("Idle", 1), playing = Frame("Playing", Zoom);
        SceneObject view = Frame("View", 1).With(stage).With(new ScalerByRectChange(stage)).With(new RectStater { States = [idle, playing] });
        return new SceneObject("Board") { Size = s_size }
            .With(MultiplierDisplay.Build().Top(4).Out(out MultiplierDisplay display), idle, playing, view)
            .With(new ForgeMachine
            {
                MultiplierDisplay = display,
                Smith = smith.Require<Smith>(),
                Sword = sword.Require<Sword>(),
                Anvil = anvil.Require<Anvil>(),
            });
    }

    // Builds an empty object as a size template: `RectStater` enlarges the smithy to it during rounds.
    private static SceneObject Frame(string name, float scale) => new SceneObject(name) { Size = scale * s_size }.Bottom(0);
}
