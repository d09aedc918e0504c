// Checks once per run whether analytics is available.
using Orvel.Platform;

namespace Orvel.Services.Analytics;

public static class FirebaseInitializer
{
    /// <summary>Checks whether the analytics service can be used; later calls return the first result.</summary>
    public static Task<DependencyStatus> CheckAndFixDependenciesAsync() => Runtime.Get<State>().Check;

    private sealed class State
    {
        public Task<DependencyStatus> Check { get; } = EventLog.Current.CheckAndFixDependenciesAsync();
    }
}
