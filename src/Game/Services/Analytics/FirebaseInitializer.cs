// Checks once per run whether analytics is available. All callers await the same task.
using Orvel.Platform;

namespace Orvel.Services.Analytics;

public static class FirebaseInitializer
{
    /// <summary>Checks once per run whether the service can be used. Later calls return the first result, even if it was a failure.</summary>
    public static Task<DependencyStatus> CheckAndFixDependenciesAsync() => Runtime.Get<State>().Check;

    private sealed class State
    {
        public Task<DependencyStatus> Check { get; } = EventLog.Current.CheckAndFixDependenciesAsync();
    }
}
