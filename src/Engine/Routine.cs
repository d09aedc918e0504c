// Steps written as an iterator, resumed once a frame until they end, are stopped, or their component is switched off.
using System.Collections;

namespace Orvel.Engine;

/// <summary>What a routine yields to wait for; null waits for the next frame.</summary>
public sealed class Wait
{
    private readonly Func<bool> _over;

    private Wait(Func<bool> over) => _over = over;

    internal bool IsOver => _over();

    public static Wait Seconds(double seconds)
    {
        double end = Time.Game + seconds;
        return new Wait(() => Time.Game >= end - Clock.Tolerance);
    }

    public static Wait Until(Func<bool> condition) => new(condition);
}

public sealed class Routine
{
    private readonly Stack<IEnumerator> _steps = new();
    private readonly Component _owner;
    private object? _waiting;
    private bool _stepping;
    private long _steppedIn = -1;

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Ends the routine; nested steps are disposed from the inside out, so their finally blocks run.</summary>
    public void Stop()
    {
        IsRunning = false;
        if (!_stepping)
            DisposeSteps();
    }

    internal void Step()
    {
        if (!IsRunning || _steppedIn == Time.Frame)
            return;
        _steppedIn = Time.Frame;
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
                continue;
            }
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

    // What went wrong in a task goes wrong in the routine that waits for it.
    private static bool IsOver(object waiting)
    {
        if (waiting is Task { IsFaulted: true } failed)
            failed.GetAwaiter().GetResult();
        return waiting is Wait { IsOver: true } or Task { IsCompleted: true };
    }

    private void DisposeSteps()
    {
        while (_steps.TryPop(out IEnumerator? steps))
            Guard.Run(steps as IDisposable, static one => one?.Dispose(), "the end of a routine");
    }
}
