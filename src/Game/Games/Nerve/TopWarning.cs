// Warns that the multiplier is close to the board's maximum, where every flight crashes.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve;

public sealed class TopWarning(string key, Label label) : Component
{
    private const float WarnFrom = 0.6f, Margin = 28;

    private BaseFlightMachine? _machine;

    /// <summary>Builds the warning that the multiplier is close to its maximum. Add it inside an object with a <see cref="BaseFlightMachine"/>.</summary>
    /// <param name="key">Localization key of the warning; {0} is the board's highest multiplier.</param>
    public static SceneObject Build(string key, Color color, Color ink)
    {
        SceneObject plate = Make.Box(SurfaceLook.Plain(ink.Fade(0.85f), 34), 0, 68)
            .With(Make.Text("", 42, color, weight: 700).Out(out Label label));
        plate.Active = false;
        return new SceneObject("Warning").With(new TopWarning(key, label)).With(plate);
    }

    protected override void OnLateUpdate()
    {
        _machine ??= Object.FindAbove<BaseFlightMachine>()!;
        bool isNear = _machine.CanCashOut && _machine.MultiplierController.Value > WarnFrom * _machine.Config.EndMultiplier;
        SceneObject plate = label.Object.Parent!;
        if (isNear && !plate.Active)
        {
            label.Text = Text(key, FormattableString.Invariant($"{_machine.Config.EndMultiplier}x"));
            plate.Size = plate.Size with { X = label.PreferredSize.X + 2 * Margin };
        }
        plate.Active = isNear;
    }
}
