// Buttons beside the board that show a countdown, and the component that updates them every second.
using Orvel.Play;
using Orvel.Ui.Widgets;

namespace Orvel.Meta;

/// <summary>Calls a method whenever the second of the system clock changes. A timer wouldn't notice if the clock was set back.</summary>
public sealed class EverySecond(Action tick) : Component
{
    private long _second;

    protected override void OnUpdate()
    {
        long second = Time.UtcMilliseconds / 1000;
        if (second == _second)
            return;
        _second = second;
        tick();
    }
}

/// <summary>A side button that updates its visibility and countdown every second.</summary>
public abstract class ClockedButton : BaseTimedButton
{
    protected SceneObject Wrap(SceneObject sideButton)
    {
        Container = sideButton;
        TimerText = sideButton.Require<SideButton>().Caption;
        LayoutElement = new LayoutItem();
        sideButton.Require<Button>().Clicked = OnClick;
        return new SceneObject("Clocked") { Components = { LayoutElement, this, new EverySecond(UpdateVisibility) }, Children = { sideButton } };
    }
}
