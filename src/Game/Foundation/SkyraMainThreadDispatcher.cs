// Runs what other threads hand in on the main thread, in the next frame and in the order in which it came.
using System.Collections.Concurrent;

namespace Orvel.Foundation;

/// <summary>Only the main thread can make it: it must be touched there before another thread asks.</summary>
public sealed class SkyraMainThreadDispatcher : SingletonBehaviour<SkyraMainThreadDispatcher>
{
    private readonly ConcurrentQueue<Action> _executionQueue = new();

    public static void Enqueue(Action action)
    {
        if (IsInitialized)
            Instance._executionQueue.Enqueue(action);
        else
            Log.Error("Add SkyraMainThreadDispatcher in scene or call Init function");
    }

    // No lock is held while an action runs: it may wait for a thread that hands in another one.
    protected override void OnUpdate()
    {
        while (_executionQueue.TryDequeue(out Action? action))
            Guard.Run(action, "an action of another thread");
    }
}
