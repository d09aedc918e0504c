// Builds the board of Dice: the parrot, the die, the treasure and the number line.
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Stating;
using static Orvel.Games.Table.Dice.DiceArt;

namespace Orvel.Games.Table.Dice;

/// <summary>
/// Assembles the board's scene and connects it to the DiceMachine that runs it. Build creates the
/// parts first, because the machine needs the labels, components and objects that they hand out,
/// then adds them to the board in drawing order and attaches the machine last. Treasure and Flare
/// supply the effects of a win.
/// </summary>
internal static class DiceBoard
{
    public static SceneObject Build()
    {
        SceneObject light = Part("sunburst").With(new Flare()).At(0, 40);
        // Sits exactly where the closed chest stands and is added after it, so that the open chest
        // covers the closed one when shown.
        SceneObject treasure = Treasure().Put(812, 530);
        SceneObject die = GreatDie.Build(out Label rolled, out SceneObject won, out SceneObject lost).Put(540, 636);
        SceneObject board = new SceneObject("Board") { Size = new Vector2(1080, 980), Components = { new FreeCorners { Size = new Vector2(200, 290) } } }.With(
            new SceneObject(WinShow.LightPlace),
            light,
            Part("barrel", 0.82f).Put(64, 622),
            Part("chest").Put(812, 530),
            treasure,
            Part("tub").Put(240, 558),
            Captain.Build().Put(160, 650).Out(out Captain captain),
            Part("scroll").Put(180, 20).With(Make.Text("", 64, Ink, weight: 800).Named("Verdict").Stretch(70, 0, 70, 14).Out(out Label verdict)),
            die,
            NumberLine.Build().Put(20, 826).Out(out NumberLine line));
        verdict.AutoShrink = true;
        return board.With(new DiceMachine
        {
            Die = die.Find<GreatDie>()!,
            Line = line,
            Captain = captain,
            RolledNumberText = rolled,
            Chest = treasure,
            Verdict = verdict,
            RollResultState = new StateBy<RollResult> { { RollResult.Win, won, light, treasure }, { RollResult.Lose, lost } },
            Celebration = [light, treasure],
        });
    }

    // The open chest with a burst of coins, shown after a win above the bet.
    private static SceneObject Treasure()
    {
        // Without drag, a coin thrown up at 850 would turn after 850 / 2400 = 0.35 seconds. It
        // lives for at least 0.5, so it's seen falling back.
        var coins = new Burst
        {
            Picture = Picture.Named("coin"), Colors = [], PlaysWhenShown = true, Count = 10, Spread = 40, Direction = 90,
            Speed = (500, 850), Gravity = -2400, Drag = 0.4f, Life = (0.5f, 0.75f), Size = (34, 48), Spin = 300, Area = new Vector2(60, 0),
        };
        return Part("chest-open").With(Make.Sparkles(220, 160, 4).At(0, 30), new SceneObject("Coins") { Components = { coins } }.At(0, 20));
    }

    // Only fades the sunburst, because rotating or scaling such a large picture would be slow.
    private sealed class Flare : Component
    {
        protected override void OnActivated()
        {
            // Ends a flare that is still running, since two sequences would fight over the same
            // alpha. Each run starts and ends at 0, which leaves the sunburst invisible
            // afterwards.
            Tween.Kill(Object);
            Object.Alpha = 0;
            new Sequence()
                .Append(Object.FadeTo(1, 0.1f))
                .Append(Object.FadeTo(0.6f, 0.2f).Loops(4, LoopMode.Yoyo))
                .Append(Object.FadeTo(0, 0.8f))
                .For(Object);
        }
    }
}
