// The sign below the target: shows the top prize, or the running booster with its remaining time.
using Orvel.App.Models;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Shows one of two things on a plank: the top prize, or the name and timer of a running booster.
/// Build wires up the labels and the timer bar, and must be what creates the component; afterwards
/// ShowTopPrize sets the prize text and ShowFeature switches between the two.
/// </summary>
public sealed class Signpost : Component
{
    private Label _prize = null!, _featureName = null!;

    public TimerBar TimerBar { get; private set; } = null!;

    public static SceneObject Build()
    {
        var sign = new Signpost();
        SceneObject name = Make.Text("", 38, Look.Bright, weight: 800).Named("Booster").At(0, 19).Out(out sign._featureName);
        name.Active = false;
        SceneObject plank = ShootingRange.Part("sign").With(sign).With(
            Make.Text("", 50, new Color(0xFFFFF0D0), weight: 800).Named("TopPrize").Out(out sign._prize),
            name,
            TimerBar.Build(360, 28, Look.Green).At(0, -20).Out(out TimerBar bar));
        sign.TimerBar = bar;
        return plank;
    }

    public void ShowTopPrize(float multiplier) => _prize.Text = Text("ARROW_RUSH.TOP_PRIZE", RingLabel.FormatMultiplier(multiplier));

    /// <param name="feature">The running booster, or null to show the top prize.</param>
    public void ShowFeature(TimedFeatureModel? feature, Action onOver)
    {
        bool isRunning = feature != null;
        // The label's active state remembers what was shown, so sound and punch come on a switch
        // and not when one booster replaces another.
        if (isRunning != _featureName.Object.Active)
        {
            Sounds.Play(isRunning ? ArrowRushSounds.BoosterStarts : ArrowRushSounds.BoosterEnds);
            // Finishes a punch still running, so the new one starts from the normal scale.
            Tween.Kill(Object, complete: true);
            Object.PunchScale(0.15f, 0.5f, 6);
        }
        _prize.Object.Active = !isRunning;
        _featureName.Object.Active = isRunning;
        if (feature == null)
        {
            TimerBar.StopTimer();
            return;
        }
        _featureName.Text = Text(feature is TwinArrowModel ? "ARROW_RUSH.TWIN_ARROW.TITLE" : "ARROW_RUSH.NO_LOSS.TITLE");
        // Math.Max passes at least 1 ms, even when the account reports 0 or less.
        TimerBar.StartTimer(Math.Max(1, GameManager.Instance.Account.GetUsage(feature).ActiveRemainingMs), feature.DurationMs, onOver);
    }
}
