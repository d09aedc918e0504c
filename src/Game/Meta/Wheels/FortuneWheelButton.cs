// Side button of the game screen that opens the fortune wheel.
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Wheels;

/// <summary>
/// Takes its state from FortuneWheel.RemainingMs: above zero the button is violet and counts down,
/// at zero or below it turns gold and invites to spin. CanRun of the wheel's configuration goes to
/// the layout.
/// </summary>
public sealed class FortuneWheelButton : ClockedButton
{
    public override MenuType TargetMenu => MenuType.FortuneWheel;

    public static SceneObject Build() => new FortuneWheelButton().Wrap(SideButton.Build("wheel").Named("WheelButton"));

    protected override void UpdateVisibility()
    {
        long remaining = FortuneWheel.RemainingMs;
        ConfigureLayout(Configs.FortuneWheel.CanRun);
        TimerText.Text = remaining > 0 ? DateUtils.ToCountdown(remaining) : Text("FORTUNE_WHEEL.SPIN");
        Container.Require<SideButton>().SetLook(remaining > 0 ? Look.Violet : Look.Gold);
    }
}
