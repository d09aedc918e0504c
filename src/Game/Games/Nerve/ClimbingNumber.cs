// Builds the large multiplier of a crash game, and a stamp such as "CRASHED!".
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve;

public static class ClimbingNumber
{
    public const float Size = 216;

    /// <summary>Builds the multiplier, with one controller for its value and another for its colours and pulses.</summary>
    /// <param name="ink">Outline colour.</param>
    /// <param name="crashKey">Localization key of the stamp shown at the crash.</param>
    /// <param name="create">Creates the controller of the value; null uses the standard one.</param>
    public static SceneObject Build(Color ink, string crashKey, Func<Digits, SceneObject, MultiplierController>? create = null)
    {
        var digits = new Digits(Size, 9, ink) { Depth = 14, OutlineTint = 0.3f };
        SceneObject stamp = Stamp(Text(crashKey)).At(0, -156);
        MultiplierController number = create?.Invoke(digits, stamp) ?? new MultiplierController { Text = digits, CrashMark = stamp };
        var phases = new PlanePhaseController(number);
        // Play rising notes as the number pulses; each new colour restarts them, a little higher.
        int note = 0;
        phases.OnPhaseChanged += phase => note = 2 * phase - 2;
        phases.OnPulse += _ => Sounds.Play(Sounds.GemTick, Sounds.Step(Math.Min(note++, 9) - 5));
        return new SceneObject("Number").With(number).With(phases).With(new SceneObject("Digits").With(digits), stamp);
    }

    private static SceneObject Stamp(string text)
    {
        SceneObject word = Make.Text(text, 64, weight: 800, outline: 5, outlineColor: Look.Danger.Outline).Out(out Label label);
        SceneObject stamp = Make.Box(Look.Danger.Surface with { Radius = 30, Depth = 8 }, label.PreferredSize.X + 80, 92, "FlewAway")
            .With(word)
            .With(new Slam());
        stamp.Active = false;
        stamp.Rotation = 3;
        return stamp;
    }

    private sealed class Slam : Component
    {
        protected override void OnActivated()
        {
            Object.PopFrom(0.3f, 0.25f, 3);
        }
    }
}
