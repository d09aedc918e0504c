// What waits for hours asks the wall clock each second: a timer would miss a clock that is set back.
using Orvel.Play;
using Orvel.Ui.Widgets;

namespace Orvel.Meta;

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

/// <summary>A side button whose look follows from the time alone.</summary>
public abstract class ClockedButton : BaseTimedButton
{
    protected SceneObject Dress(SceneObject sideButton)
    {
        Container = sideButton;
        TimerText = sideButton.Require<SideButton>().Caption;
        LayoutElement = new LayoutItem();
        sideButton.Require<Button>().Clicked = OnClick;
        return new SceneObject("Clocked") { Components = { LayoutElement, this, new EverySecond(UpdateVisibility) }, Children = { sideButton } };
    }
}
