// Builds the board of Keno: host, drum and monitor above the numbers and pay table.
using static Orvel.Games.Table.Keno.KenoArt;

namespace Orvel.Games.Table.Keno;

internal static class KenoBoard
{
    /// <summary>
    /// Builds in order of need: the effects take the drum, host and labels, the machine takes the
    /// grid and effects, and the pay table takes the machine. The number cells are still missing at
    /// the end, as KenoMachine.Setup creates them.
    /// </summary>
    public static SceneObject Build()
    {
        // Shared by the "Numbers" object, which it lays out, and the machine, which fills it with
        // cells.
        var grid = new GridLayout { Spacing = new Vector2(12, 8) };
        var stars = new Burst
        {
            Picture = Drawing("star"), Colors = [], Count = 12, Speed = (350, 750), Gravity = -900, Drag = 2,
            Life = (0.4f, 0.7f), Size = (26, 54), Spin = 300,
        };
        SceneObject board = new SceneObject("Board") { Size = new Vector2(1080, 1080) }.With(
            Part("arches").Put(0, 0),
            Part("wall").Put(0, 376),
            Part("monitor").Put(744, 44).With(
                OnAirText(new Color(0xFF96588A)).At(0, 142),
                Part("on-air").Top(-14).Named("OnAir").With(OnAirText(SKColors.White)),
                Make.Text("", 38, new Color(0xFF7DEBFF), weight: 800).Named("Caption").At(0, 50).Out(out Label caption),
                Make.Text("", 84, SKColors.White, weight: 800).Named("Value").Stretch(36, 146, 36, 104).Out(out Label value)),
            KenoDrum.Build().Pin(0, 1, 540, -180).Out(out KenoDrum drum),
            KenoHost.Build().Pin(0, 1, 172, -396).Out(out KenoHost host),
            new SceneObject("Numbers") { Size = new Vector2(1000, 478), Components = { grid } }.Put(40, 442));
        value.AutoShrink = true;
        SceneObject ball = KenoBall.Build(KenoEffects.BallSize).Named("FlyingBall");
        SceneObject confetti = Make.Confetti(50).At(0, 300);
        // Gets references to parts of the board, so "OnAir" must keep its name for the lookup
        // below to find it.
        var effects = new KenoEffects
        {
            Drum = drum,
            Host = host,
            Ball = ball.Require<KenoBall>(),
            Caption = caption,
            Value = value,
            OnAir = board.Child("OnAir")!,
            Stars = stars,
            Confetti = confetti.Find<Burst>()!,
        };
        // The machine reads grid.Object while it is constructed, to give its pool a parent. The
        // grid must therefore belong to the "Numbers" object by now.
        var machine = new KenoMachine(grid, effects);
        return board
            .With(
                KenoHitController.Build(machine).Put(36, 924),
                ball,
                new SceneObject("Stars") { Size = board.Size, Components = { stars } },
                confetti)
            .With(effects)
            .With(machine);
    }

    /// <summary>
    /// Used for both the dim and the white sign, so that their wording and size match.
    /// </summary>
    private static SceneObject OnAirText(Color color) => Make.Text(Text("KENO.ON_AIR"), 36, color, weight: 800);
}
