// Awaitable frames, delays and conditions, which resume on the main thread.
using System.Collections.Concurrent;

namespace Orvel.Engine;

public static class Frame
{
    private static FrameLoop Loop => Runtime.Current.Loop;

    public static Task Next(CancellationToken token = default) => Loop.Wait(new FrameWait { Frame = Time.Frame + 1 }, token);

    /// <summary>Waits in game time, which slows down and stops with the game.</summary>
    public static Task Delay(double seconds, CancellationToken token = default) =>
        seconds <= 0 ? Ended(token) : Loop.Wait(new FrameWait { Game = Time.Game + seconds }, token);

    public static Task DelayReal(double seconds, CancellationToken token = default) =>
        seconds <= 0 ? Ended(token) : Loop.Wait(new FrameWait { Real = Time.Real + seconds }, token);

    /// <summary>Waits until a condition holds, checking it once a frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default) =>
        condition() ? Ended(token) : Loop.Wait(new FrameWait { Condition = condition }, token);

    /// <summary>Runs heavy work on another thread, then continues on the main thread.</summary>
    public static Task<T> Run<T>(Func<T> work) => Loop.Run(work);

    public static Task Run(Action work) => Loop.Run(() => { work(); return true; });

    /// <summary>Runs an action on the main thread; can be called from any thread.</summary>
    public static void Post(Action action) => Loop.Context.Post(static state => ((Action)state!)(), action);

    /// <summary>Logs the errors of a task that nobody awaits.</summary>
    public static void Forget(this Task task, string name = "a task") => _ = Watch(task, name);

    // Not `async void`, because the test framework waits until such methods have ended.
    private static async Task Watch(Task task, string name)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            Log.Exception(error, name);
        }
    }

    private static Task Ended(CancellationToken token) => token.IsCancellationRequested ? Task.FromCanceled(token) : Task.CompletedTask;
}

internal sealed class FrameWait : TaskCompletionSource
{
    public long Frame { get; init; }
    public double Game { get; init; }
    public double Real { get; init; }
    public Func<bool>? Condition { get; init; }
    public CancellationTokenRegistration Cancellation { get; set; }

    public bool IsDue(Clock clock) =>
        clock.Frame >= Frame
        && clock.Game >= Game - Clock.Tolerance
        && clock.Real >= Real - Clock.Tolerance
        && (Condition == null || Condition());
}

/// <summary>Once a frame, resumes waiting tasks and routines, and runs actions posted by other threads.</summary>
public sealed class FrameLoop
{
    private readonly Clock _clock;
    private readonly List<FrameWait> _waits = [];
    private readonly List<Routine> _routines = [];
    private int _undeliveredResults;
    private int _runningWorkers;

    internal FrameLoop(Clock clock)
    {
        _clock = clock;
        Context = new FrameContext();
    }

    /// <summary>Raised once a frame, after the updates, to advance the tweens.</summary>
    public event Action? Ticked;

    /// <summary>Raised after all changes of a frame, so that a save matches what the player sees.</summary>
    public event Action? Ended;

    public FrameContext Context { get; }

    internal Task Wait(FrameWait wait, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        if (token.CanBeCanceled)
            wait.Cancellation = token.Register(() => wait.TrySetCanceled(token));
        _waits.Add(wait);
        return wait.Task;
    }

    internal Task<T> Run<T>(Func<T> work)
    {
        var result = new TaskCompletionSource<T>();
        _undeliveredResults++;
        Interlocked.Increment(ref _runningWorkers);
        Task.Run(() =>
        {
            try
            {
                T value = work();
                Finish(() => result.TrySetResult(value));
            }
            catch (Exception error)
            {
                Finish(() => result.TrySetException(error));
            }
            Interlocked.Decrement(ref _runningWorkers);
        });
        return result.Task;

        void Finish(Action report) => Context.Post(_ => { _undeliveredResults--; report(); }, null);
    }

    /// <summary>Blocks until all work on other threads is done, so that tests are repeatable.</summary>
    public void FinishWork()
    {
        while (_undeliveredResults > 0)
        {
            Thread.Yield();
            RunPosted();
        }
    }

    /// <summary>Waits up to 2 seconds for worker threads, which may still use the game's data.</summary>
    internal void WaitForOtherThreads() =>
        SpinWait.SpinUntil(() => Volatile.Read(ref _runningWorkers) == 0, TimeSpan.FromSeconds(2));

    internal void Add(Routine routine) => _routines.Add(routine);

    internal void RunPosted() => Context.RunPosted();

    internal void Tick()
    {
        ResumeWaits();
        int count = _routines.Count;
        for (int i = 0; i < count && i < _routines.Count; i++)
            _routines[i].Step();
        _routines.RemoveAll(static routine => !routine.IsRunning);
        Guard.Raise(Ticked, "a frame's tick");
    }

    internal void End() => Guard.Raise(Ended, "a frame's end");

    internal void Clear()
    {
        foreach (Routine routine in _routines.ToArray())
            routine.Stop();
        _routines.Clear();
        _waits.Clear();
        Ticked = Ended = null;
    }

    private void ResumeWaits()
    {
        int count = _waits.Count;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            FrameWait wait = _waits[i];
            if (wait.Task.IsCompleted)
                continue;
            bool due;
            try
            {
                due = wait.IsDue(_clock);
            }
            catch (Exception error)
            {
                wait.Cancellation.Unregister();
                wait.TrySetException(error);
                continue;
            }
            if (due)
            {
                wait.Cancellation.Unregister();
                wait.TrySetResult();
            }
            else
            {
                _waits[kept++] = wait;
            }
        }
        // Remove the waits that have ended; if the game ended meanwhile, the list is already empty.
        if (_waits.Count >= count)
            _waits.RemoveRange(kept, count - kept);
    }
}

/// <summary>Resumes async methods on the main thread after an await.</summary>
public sealed class FrameContext : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();

    public override void Post(SendOrPostCallback d, object? state) => _posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Current == this)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ => { try { d(state); } finally { done.Set(); } }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void RunPosted()
    {
        for (int left = _posted.Count; left > 0 && _posted.TryDequeue(out var next); left--)
        {
            try
            {
                next.Callback(next.State);
            }
            catch (Exception error)
            {
                Log.Exception(error, "a posted action");
            }
        }
    }
}
