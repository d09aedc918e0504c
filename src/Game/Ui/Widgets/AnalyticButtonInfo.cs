// Sends an analytics event for each click of the button on the same object.
using Orvel.Services.Analytics;

namespace Orvel.Ui.Widgets;

public sealed class AnalyticButtonInfo(string buttonType, ButtonPlaces buttonPlace = ButtonPlaces.main_lobby) : OrvelBehaviour
{
    protected override void OnCreated() => Object.Require<Button>().Clicked += Report;

    protected override void OnDestroyed() => Object.Get<Button>()?.Clicked -= Report;

    private void Report() => AnalyticFactory.Instance.RegisterButtonEvent(buttonPlace.ToString(), buttonType);
}
