// Checks once per run whether analytics is available. All callers await the same task.
using Orvel.Platform;

namespace Orvel.Services.Analytics;

public static class FirebaseInitializer
{
    /// <summary>Returns the result of the run's only check. A failed check isn't repeated.</summary>
    public static Task<DependencyStatus> CheckAndFixDependenciesAsync() => Runtime.Get<State>().Check;

    private sealed class State
    {
        public Task<DependencyStatus> Check { get; } = EventLog.Current.CheckAndFixDependenciesAsync();
    }
}
