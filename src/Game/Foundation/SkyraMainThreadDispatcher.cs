// Runs actions from other threads on the main thread, in the next frame and in order.
using System.Collections.Concurrent;

namespace Orvel.Foundation;

/// <summary>Call <c>Instance.Touch()</c> on the main thread before the first use, because other threads can't create the dispatcher.</summary>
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

    // Don't lock the queue while actions run: they may wait for threads that use it.
    // If an action fails, those after it run in the next frame.
    protected override void OnUpdate()
    {
        while (_executionQueue.TryDequeue(out Action? action))
            action();
    }
}
