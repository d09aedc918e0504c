// What is played with: the table, the alligator who deals behind it, and the pile in its middle. Places count from the board's middle.
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.HiLo;

internal static class HiloBoard
{
    public const float Side = 346, GuessRow = -206, FootRow = -420, MultiplierRow = -438;

    private static readonly Vector2 s_size = new(1080, 1040);

    public static SceneObject Build()
    {
        SceneObject idle = new SceneObject("Idle") { Scale = new Vector2(0.95f) }.At(0, -11), playing = new("Playing");
        SceneObject pile = new SceneObject("Pile").With(new RectStater { States = [idle, playing] });
        SceneObject stage = new SceneObject("Table") { Size = new Vector2(1080, 900) }.At(0, -70);
        SceneObject alligator = Alligator.Build(out SceneObject front).Out(out Alligator dealer);
        SceneObject things = new SceneObject("Things").At(0, 70).With(alligator, HiloArt.Part("table").At(0, -240), CardTable.BuildPack(), front, idle, playing, pile);
        CardTable table = stage.With(things).Add(new CardTable(pile, dealer));
        SceneObject machine = new SceneObject("Machine").Stretch()
            .With(stage, Make.Box(HiloArt.Inlay, 280, 66, "Remaining").At(-Side, FootRow).With(HiloArt.Fitted(36, HiloArt.Cream).Stretch(16, 0, 16, 0).Out(out Label remaining)))
            .With(new HiloMachine(table, remaining));
        // The legs reach down behind the controls: a lesson that lights the machine leaves them there.
        return new SceneObject("Board") { Size = s_size }.With(HiloArt.Part("legs").At(0, -600), machine);
    }
}
