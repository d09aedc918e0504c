// What is played with: the die on its tub between the captain and his chest, the verdict above, the line of numbers below.
using Orvel.Ui.Effects;
using Orvel.Ui.Stating;
using static Orvel.Games.Table.Dice.DiceArt;

namespace Orvel.Games.Table.Dice;

internal static class DiceBoard
{
    private static readonly Picture s_winLight = Art.Light("dice-win-light", [0, 0.5f, 1], 0xE0FFF0A0, 0x70FFD84D, 0x00FFC52E);

    public static SceneObject Build()
    {
        SceneObject light = new SceneObject("WinLight") { Size = new Vector2(900), Components = { new Image(s_winLight) } }.Put(90, 0);
        SceneObject treasure = Treasure().Put(812, 530);
        SceneObject die = GreatDie.Build(out Label rolled, out SceneObject won, out SceneObject lost).Put(540, 636);
        SceneObject board = new SceneObject("Board") { Size = new Vector2(1080, 980) }.With(
            new SceneObject(WinShow.LightPlace),
            light,
            Part("barrel", 0.86f).Put(34, 612),
            Part("chest").Put(812, 530),
            treasure,
            Part("tub").Put(240, 558),
            Captain.Build().Put(136, 642).Out(out Captain captain),
            Part("scroll").Put(180, 20).With(Make.Text("", 64, Ink, 800).Named("Verdict").Stretch(70, 0, 70, 14).Out(out Label verdict)),
            die,
            NumberLine.Build().Put(20, 826).Out(out NumberLine line));
        verdict.AutoShrink = true;
        return board.With(new DiceMachine
        {
            Die = die.Find<GreatDie>()!,
            Line = line,
            Captain = captain,
            RolledNumberText = rolled,
            Verdict = verdict,
            RollResultState = new StateBy<RollResult> { { RollResult.Win, won, light, treasure }, { RollResult.Lose, lost } },
        });
    }

    // Lies over the closed chest, and throws coins whenever it is shown.
    private static SceneObject Treasure()
    {
        var coins = new Burst
        {
            Picture = Picture.Named("coin"), Colors = [], PlaysWhenShown = true, Count = 14, Spread = 24, Direction = 95,
            Speed = (700, 1250), Gravity = -2400, Drag = 0.4f, Life = (0.7f, 1), Size = (36, 56), Spin = 300, Area = new Vector2(60, 0),
        };
        return Part("chest-open").With(Make.Sparkles(220, 160, 4).At(0, 30), new SceneObject("Coins") { Components = { coins } }.At(0, 20));
    }
}
