// States of a timed feature: hidden, ready to be earned, or counting down.
namespace Orvel.Play;

public enum TimedFeatureState { Disabled, Enabled, Running }

public readonly record struct TimedFeatureStateChangedEvent(TimedFeatureState State, MenuType TargetMenu) : IEvent
{
    public string EventName => EventNames.TimedFeatureStateChanged;
}
