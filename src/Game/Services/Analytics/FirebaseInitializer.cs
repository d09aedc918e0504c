// The one check of the process whether reports are taken; whoever needs the answer awaits the same task.
using Orvel.Platform;

namespace Orvel.Services.Analytics;

public static class FirebaseInitializer
{
    /// <summary>A check that failed stays failed.</summary>
    public static Task<DependencyStatus> CheckAndFixDependenciesAsync() => Runtime.Get<State>().Check;

    private sealed class State
    {
        public Task<DependencyStatus> Check { get; } = EventLog.Current.CheckAndFixDependenciesAsync();
    }
}
