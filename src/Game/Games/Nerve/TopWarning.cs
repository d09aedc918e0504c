// A flight that reaches the top of its board is lost like any other: this says so while there is time to take it.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve;

public sealed class TopWarning(string key, Label label) : Component
{
    private const float WarnFrom = 0.6f;

    private BaseFlightMachine? _machine;

    /// <summary>To stand anywhere below the machine's object.</summary>
    /// <param name="key">Its {0} is the top.</param>
    /// <param name="ink">The dark tone of the game's world.</param>
    public static SceneObject Build(string key, Color color, Color ink)
    {
        SceneObject text = Make.Text("", 42, color, 700, outline: 5, outlineColor: ink).Out(out Label label);
        text.Active = false;
        return new SceneObject("Warning").With(new TopWarning(key, label)).With(text);
    }

    protected override void OnLateUpdate()
    {
        _machine ??= Object.FindAbove<BaseFlightMachine>()!;
        bool isNear = _machine.CanCashOut && _machine.MultiplierController.Value > WarnFrom * _machine.Config.EndMultiplier;
        if (isNear && !label.Object.Active)
            label.Text = Text(key, FormattableString.Invariant($"{_machine.Config.EndMultiplier}x"));
        label.Object.Active = isNear;
    }
}
