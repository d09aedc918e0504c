// The great number of a flight: it climbs, heats up through its colours, beats to rising notes, and tells when it is too late.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve;

public static class ClimbingNumber
{
    public const float Size = 216;

    /// <summary>Carries a <see cref="MultiplierController"/> and its <see cref="PlanePhaseController"/>; its origin is the middle of the number.</summary>
    /// <param name="ink">The dark tone of the game's world.</param>
    /// <param name="crashKey">The word that is stamped below it at the crash.</param>
    /// <param name="create">Makes a game's own controller for the digits and the stamp.</param>
    public static SceneObject Build(Color ink, string crashKey, Func<Digits, SceneObject, MultiplierController>? create = null)
    {
        var digits = new Digits(Size, 9, ink) { Depth = 14, OutlineTint = 0.3f };
        SceneObject stamp = Stamp(Text(crashKey)).At(0, -156);
        MultiplierController number = create?.Invoke(digits, stamp) ?? new MultiplierController { Text = digits, FlyAwayState = stamp };
        var phases = new PlanePhaseController(number);
        int beats = 0;
        phases.OnPhaseChanged += phase => beats = 2 * phase - 2;
        phases.OnPulse += _ => Sounds.Play(Sounds.GemTick, Sounds.Step(Math.Min(beats++, 9) - 5));
        return new SceneObject("Number").With(number).With(phases).With(new SceneObject("Digits").With(digits), stamp);
    }

    private static SceneObject Stamp(string text)
    {
        SceneObject word = Make.Text(text, 64, weight: 800, outline: 5, outlineColor: Look.Danger.Outline).Out(out Label label);
        SceneObject stamp = Make.Box(Look.Danger.Surface with { Radius = 30, Depth = 8 }, label.PreferredSize.X + 80, 92, "FlewAway").With(word).With(new Slam());
        (stamp.Active, stamp.Rotation) = (false, 3);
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
