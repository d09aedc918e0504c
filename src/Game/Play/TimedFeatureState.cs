// Whether a timed feature may be earned, or runs.
namespace Orvel.Play;

public enum TimedFeatureState { Disabled, Enabled, Running }

public readonly record struct TimedFeatureStateChangedEvent(TimedFeatureState State, MenuType TargetMenu) : IEvent { public string EventName => EventNames.TimedFeatureStateChanged; }
