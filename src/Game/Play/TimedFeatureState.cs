// States of a timed feature, such as a booster: hidden, ready to be earned, or counting down until it is available again.
namespace Orvel.Play;

public enum TimedFeatureState { Disabled, Enabled, Running }

public readonly record struct TimedFeatureStateChangedEvent(TimedFeatureState State, MenuType TargetMenu) : IEvent
{
    public string EventName => EventNames.TimedFeatureStateChanged;
}
