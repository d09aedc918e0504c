// Coroutines: iterators resumed once a frame until they end, are stopped, or their component is deactivated.
using System.Collections;

namespace Orvel.Engine;

/// <summary>Yielded by a routine to wait for a time or a condition.</summary>
public sealed class Wait
{
    private readonly Func<bool> _isOver;

    private Wait(Func<bool> isOver) => _isOver = isOver;

    internal bool IsOver => _isOver();

    public static Wait Seconds(double seconds)
    {
        // The end is fixed when the Wait is created, not when it is yielded, so a Wait kept for
        // later may already be over.
        double end = Time.Game + seconds;
        return new Wait(() => Time.Game >= end - Clock.Tolerance);
    }

    public static Wait Until(Func<bool> condition) => new(condition);
}

public sealed class Routine
{
    private readonly Stack<IEnumerator> _steps = new();
    private readonly Component _owner;
    /// <summary>
    /// The value that suspended the routine. Only a Wait or Task can hold it back for longer;
    /// anything else, such as null, lasts until the next frame's step.
    /// </summary>
    private object? _waiting;
    /// <summary>
    /// True while the iterators run. An iterator can't run its finally blocks from outside during
    /// its own MoveNext, so Stop then leaves the disposal to Step.
    /// </summary>
    private bool _stepping;
    private long _lastFrame = -1;

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Ends the routine and runs its finally blocks.</summary>
    public void Stop()
    {
        IsRunning = false;
        if (!_stepping)
            DisposeSteps();
    }

    internal void Step()
    {
        // A second call in the same frame does nothing.
        if (!IsRunning || _lastFrame == Time.Frame)
            return;
        _lastFrame = Time.Frame;
        _stepping = true;
        try
        {
            Advance();
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Exception(error, "a routine of " + _owner);
        }
        _stepping = false;
        if (!IsRunning)
            DisposeSteps();
    }

    private void Advance()
    {
        if (_waiting is Wait or Task && !IsOver(_waiting))
            return;
        _waiting = null;
        while (IsRunning)
        {
            IEnumerator top = _steps.Peek();
            if (!top.MoveNext())
            {
                (_steps.Pop() as IDisposable)?.Dispose();
                if (_steps.Count == 0)
                    IsRunning = false;
                // The outer iterator resumes in the same frame, just as a nested one starts in the
                // frame that yields it.
                continue;
            }
            // The iterator may have stopped its own routine; what it yielded is then ignored.
            if (!IsRunning)
                return;
            switch (top.Current)
            {
                case IEnumerator nested:
                    _steps.Push(nested);
                    continue;
                case Wait or Task when IsOver(top.Current):
                    continue;
                default:
                    _waiting = top.Current;
                    return;
            }
        }
    }

    // A failed task throws here, so that the waiting routine fails too.
    private static bool IsOver(object waiting)
    {
        // GetResult throws the task's own exception, which Step logs. A cancelled task isn't
        // faulted and counts as over.
        if (waiting is Task { IsFaulted: true } failed)
            failed.GetAwaiter().GetResult();
        return waiting is Wait { IsOver: true } or Task { IsCompleted: true };
    }

    private void DisposeSteps()
    {
        // Innermost first, as nested finally blocks would run. Guard logs a failing one, and the
        // rest are still disposed.
        while (_steps.TryPop(out IEnumerator? steps))
            Guard.Run(steps as IDisposable, static one => one?.Dispose(), "the end of a routine");
    }
}
