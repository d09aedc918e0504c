// What is written around the number: which fish bites before the cast, a warning near the top, and the catch after it.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve.IceFishing;

public sealed class FishingSigns : Component
{
    private const float WarnFrom = 0.6f;

    private readonly SceneObject _idle, _plate;
    private readonly Label _name, _warning, _caught;
    private float _max;

    private FishingSigns()
    {
        _idle = new SceneObject("Idle").With(
            Make.Text("", 92, new(0xFFE4FBFF), 800, outline: 7, outlineColor: FishingSpot.Ink).At(-30, 40).Out(out _name),
            Sentence(LocalizationUtils.GetLocalizedString("ICE_FISHING.HINT"), SKColors.White).At(-30, -36));
        _plate = Make.Box(Look.Gold.Surface with { Radius = 34, Depth = 8 }, 0, 100, "Caught").At(50, -84).With(Make.Text("", 58, Look.Gold.Text, 800).Out(out _caught));
        _plate.Active = false;
        Sentence("", Look.Bright).Named("Warning").At(60, -134).Out(out _warning);
    }

    public static SceneObject Build(IceFishingMultiplierController number)
    {
        var signs = new FishingSigns();
        // A cast that reaches the top is lost like any other.
        number.OnMultiplierUpdated += multiplier => signs._warning.Object.Active = !number.IsCaught && multiplier > WarnFrom * signs._max;
        number.Crashed += () => signs._warning.Object.Active = false;
        number.CatchShown += signs.ShowCatch;
        return new SceneObject("Signs").With(signs).With(signs._idle, signs._warning.Object, signs._plate);
    }

    public void Setup(Species species, float maxMultiplier)
    {
        (_max, _name.Text) = (maxMultiplier, LocalizationUtils.GetLocalizedString(species.NameKey));
        _warning.Text = LocalizationUtils.GetLocalizedString("ICE_FISHING.NEAR_TOP", FormattableString.Invariant($"{maxMultiplier}x"));
    }

    public void ShowRunning(bool isRunning)
    {
        _plate.Active = false;
        Tween.Kill(_idle);
        _idle.FadeTo(isRunning ? 0 : 1, isRunning ? 0.15f : 0.25f);
    }

    private static SceneObject Sentence(string text, Color color) => Make.Text(text, 42, color, 700, outline: 5, outlineColor: FishingSpot.Ink);

    private void ShowCatch(float multiplier)
    {
        _caught.Text = LocalizationUtils.GetLocalizedString("ICE_FISHING.CAUGHT", MultiplierController.MultiplierText(multiplier));
        (_plate.Size, _plate.Active, _plate.Scale) = (new Vector2(_caught.PreferredSize.X + 70, 100), true, new Vector2(0.7f));
        _plate.ScaleTo(1, 0.25f).Ease(Ease.OutBack, 3);
    }
}
