using Orvel.Platform;

namespace Orvel.Services.Analytics;

public static class FirebaseInitializer
{
    /// <summary>Checks once per run whether the analytics service is available. Despite the name, there is nothing to fix.</summary>
    public static Task<DependencyStatus> CheckAndFixDependenciesAsync() => Runtime.Get<State>().Check;

    private sealed class State
    {
        public Task<DependencyStatus> Check { get; } = EventLog.Current.CheckAndFixDependenciesAsync();
    }
}
