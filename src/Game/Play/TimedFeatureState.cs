// States of a booster's button: hidden, ready to offer the booster, or counting down to the next offer.
namespace Orvel.Play;

public enum TimedFeatureState { Disabled, Enabled, Running }

public readonly record struct TimedFeatureStateChangedEvent(TimedFeatureState State, MenuType TargetMenu) : IEvent
{
    public string EventName => EventNames.TimedFeatureStateChanged;
}
