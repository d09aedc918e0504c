// Texts around the multiplier, such as the fish's name and the multiplier of a catch.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve.IceFishing;

public sealed class FishingSigns : Component
{
    /// <summary>
    /// `_idle` holds the fish's name and the hint shown between rounds; `_plate` carries the
    /// multiplier of a catch.
    /// </summary>
    private readonly SceneObject _idle, _plate;
    private readonly Label _name, _held, _caught;

    private FishingSigns()
    {
        _idle = new SceneObject("Idle").With(
            Make.Text("", 92, new(0xFFE4FBFF), weight: 800, outline: 7, outlineColor: FishingSpot.Ink).At(-30, 40).Out(out _name),
            Sentence(Text("ICE_FISHING.HINT"), SKColors.White).At(-30, -36));
        _plate = Make.Box(Look.Gold.Surface with { Radius = 34, Depth = 8 }, 0, 100, "Caught").At(50, -84)
            .With(Make.Text("", 58, Look.Gold.Text, weight: 800).Out(out _caught));
        _plate.Active = false;
        Make.Text("", 54, IceFishingMultiplierController.Pale, weight: 800, outline: 5, outlineColor: FishingSpot.Ink).Named("Held").At(0, 36)
            .Out(out _held);
    }

    public static SceneObject Build(IceFishingMultiplierController number)
    {
        var signs = new FishingSigns();
        // The multiplier controller decides when these texts appear; the signs just react to its
        // events.
        number.CrashPointReached += signs.ShowHeld;
        number.CatchShown += signs.ShowCatch;
        return new SceneObject("Signs").With(signs).With(
            signs._idle,
            TopWarning.Build("ICE_FISHING.NEAR_TOP", Look.Bright, FishingSpot.Ink).At(60, -134),
            signs._held.Object,
            signs._plate);
    }

    public void Setup(Species species) => _name.Text = Text(species.NameKey);

    public void ShowRunning(bool isRunning)
    {
        // Runs at the start and at the end of a round, so in both cases the plate and held text of
        // the previous result are cleared.
        _plate.Active = false;
        _held.Text = "";
        // Stops a fade still under way, which would otherwise compete with the new one for the
        // same alpha.
        Tween.Kill(_idle);
        _idle.FadeTo(isRunning ? 0 : 1, isRunning ? 0.15f : 0.25f);
    }

    private static SceneObject Sentence(string text, Color color) => Make.Text(text, 42, color, weight: 700, outline: 5, outlineColor: FishingSpot.Ink);

    private void ShowHeld(float multiplier)
    {
        _held.Text = Text("ICE_FISHING.HELD", MultiplierController.MultiplierText(multiplier));
        // Set back to 0.7 before each tween, so that the text pops up anew; OutBack overshoots 1
        // briefly before settling.
        _held.Object.Scale = new Vector2(0.7f);
        _held.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }

    private void ShowCatch(float multiplier)
    {
        _caught.Text = Text("ICE_FISHING.CAUGHT", MultiplierController.MultiplierText(multiplier));
        // The text must be set first, because the plate is fitted to it: a text 200 wide gets a
        // plate 270 wide, with 35 to spare on both sides.
        _plate.Size = new Vector2(_caught.PreferredSize.X + 70, 100);
        _plate.Active = true;
        _plate.Scale = new Vector2(0.7f);
        _plate.ScaleTo(1, 0.25f).Ease(Ease.OutBack, 3);
    }
}
