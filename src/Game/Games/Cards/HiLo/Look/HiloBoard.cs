// Builds Hi-Lo's board: the table, the alligator who deals, and the card pile.
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Assembles the board as one object tree and wires the components that run it. Build works from
/// the inside out, because each constructor takes objects made before it: CardTable gets the pile
/// and the dealer, then HiloMachine gets that table and the label from the `Remaining` box.
/// </summary>
internal static class HiloBoard
{
    public const float Side = 346, GuessRow = -206, FootRow = -420, MultiplierRow = -438;

    private static readonly Vector2 s_size = new(1080, 1040);

    public static SceneObject Build()
    {
        SceneObject idle = new SceneObject("Idle") { Scale = new Vector2(0.95f) }.At(0, -11);
        SceneObject playing = new("Playing");
        // Both states are also added to `Things` beside the pile, so all three share one
        // coordinate system.
        SceneObject pile = new SceneObject("Pile").With(new RectStater { States = [idle, playing] });
        SceneObject stage = new SceneObject("Table") { Size = new Vector2(1080, 900) }.At(0, -70);
        SceneObject alligator = Alligator.Build(out SceneObject headAndHands).Out(out Alligator dealer);
        // The alligator comes in two pieces, so that the table and the pack go between its body
        // and `headAndHands`.
        SceneObject things = new SceneObject("Things").At(0, 70)
            .With(alligator, HiloArt.Part("table").At(0, -240), CardTable.BuildPack(), headAndHands, idle, playing, pile);
        CardTable table = stage.With(things).Add(new CardTable(pile, dealer));
        SceneObject remainingBox = Make.Box(HiloArt.Inlay, 280, 66, "Remaining").At(-Side, FootRow)
            .With(HiloArt.ShrinkingText(36, HiloArt.Cream).Stretch(16, 0, 16, 0).Out(out Label remaining));
        SceneObject machine = new SceneObject("Machine").Stretch()
            .With(stage, remainingBox)
            .With(new HiloMachine(table, remaining));
        // Tutorials draw `machine` on top of everything: keep out the table's legs, which would hide buttons.
        return new SceneObject("Board") { Size = s_size }.With(HiloArt.Part("legs").At(0, -600), machine);
    }
}
