// Base class of all tweens: animations with a duration, a delay, loops and callbacks. They start by themselves.
using System.Runtime.CompilerServices;

namespace Orvel.Engine.Animation;

public enum LoopMode
{
    /// <summary>Each loop starts from the beginning.</summary>
    Restart,

    /// <summary>Every second loop runs backwards.</summary>
    Yoyo,

    /// <summary>Each loop continues from the last one's end: 0 to 10, then 10 to 20.</summary>
    Incremental,
}

public abstract class Tween
{
    private TaskCompletionSource? _ended;
    private double _position;
    private bool _paused, _begun;
    private int _moves;

    private protected Tween()
    {
        CreatedIn = Time.Frame;
        Runtime.Get<TweenRunner>().Add(this);
    }

    /// <summary>The tween's owner, for <see cref="Kill(object, bool)"/>. The tween also ends if this object is destroyed.</summary>
    public object? Target { get; internal set; }

    /// <summary>Total length of all loops in seconds, without the delay.</summary>
    public double Duration => Seconds switch
    {
        <= 0 => 0,
        _ when LoopCount < 0 => double.PositiveInfinity,
        _ => Seconds * LoopCount,
    };

    /// <summary>Seconds since the start, without the delay.</summary>
    public double Elapsed => Math.Max(0, _position - DelaySeconds);

    public bool IsPlaying => !IsOver && !_paused;

    public bool IsOver => IsKilled || IsAtEnd;

    internal double Seconds { get; set; }
    internal double DelaySeconds { get; set; }
    internal int LoopCount { get; set; } = 1;
    internal LoopMode LoopMode { get; set; }
    internal Func<float, float>? Easing { get; set; }
    internal Ease EaseKind { get; set; } = Animation.Ease.OutQuad;
    internal float Overshoot { get; set; } = Eases.Overshoot;
    internal float Period { get; set; }
    internal bool UsesRealTime { get; set; }
    internal Action? Started { get; set; }
    internal Action? Updated { get; set; }
    internal Action? Done { get; set; }

    internal long CreatedIn { get; private set; }
    internal bool IsListed { get; set; }
    internal bool IsNested { get; private set; }
    internal bool HasBegun => _begun;
    internal bool IsKilled { get; private set; }
    internal bool IsAtEnd { get; private set; }

    internal double DurationWithDelay => DelaySeconds + Duration;

    internal bool TargetIsGone => Target is SceneObject { IsAlive: false } or Component { IsAlive: false };

    private int Cycles => LoopCount < 0 ? int.MaxValue : Math.Max(1, LoopCount);

    #region Creating

    /// <summary>Moves a number from one value to another, and calls <paramref name="set"/> with it in every frame.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        new ValueTween<Action<float>>(set, seconds, read: null, static (call, value) => call(value.Number), to) { Start = from };

    /// <inheritdoc cref="Value(float, float, float, Action{float})"/>
    public static Tween Value(int from, int to, float seconds, Action<float> set) => Value((float)from, to, seconds, set);

    public static Tween Value(double from, double to, float seconds, Action<double> set) =>
        new ValueTween<Action<double>>(set, seconds, read: null, static (call, value) => call(value.X), to) { Start = from };

    public static Tween Value(long from, long to, float seconds, Action<long> set) =>
        Value(0.0, 1.0, seconds, progress => set(progress == 1 ? to : from + (long)Math.Round((to - from) * progress)));

    public static Tween Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> set) =>
        new ValueTween<Action<Vector2>>(set, seconds, read: null, static (call, value) => call(value.Point), to) { Start = from };

    public static Tween Value(Color from, Color to, float seconds, Action<Color> set) =>
        new ValueTween<Action<Color>>(set, seconds, read: null, static (call, value) => call(value.Color), to) { Start = from };

    /// <summary>Moves along straight lines from point to point.</summary>
    /// <param name="reached">Called with each point's index.</param>
    public static Tween Path(IReadOnlyList<Vector2> points, float seconds, Action<Vector2> set, Action<int>? reached = null)
    {
        var distances = new float[points.Count];
        for (int i = 1; i < distances.Length; i++)
            distances[i] = distances[i - 1] + Vector2.Distance(points[i - 1], points[i]);
        int passed = 0;
        return Value(0f, 1f, seconds, progress =>
        {
            float travelled = progress * distances[^1];
            int end = 1;
            while (end < distances.Length - 1 && distances[end] < travelled)
                end++;
            float length = distances.Length < 2 ? 0 : distances[end] - distances[end - 1];
            set(length <= 0 ? points[^1] : Vector2.Lerp(points[end - 1], points[end], (travelled - distances[end - 1]) / length));
            for (; passed < distances.Length && distances[passed] <= travelled + 1e-4f; passed++)
                reached?.Invoke(passed);
        });
    }

    #endregion

    #region Controlling

    public void Pause() => _paused = true;

    /// <summary>Continues after a pause, or starts a finished tween again.</summary>
    public void Play()
    {
        if (IsKilled)
            return;
        if (IsAtEnd)
            Seek(0);
        _paused = false;
        Runtime.Get<TweenRunner>().Add(this);
    }

    /// <summary>Jumps to a time in seconds, not counting the start delay.</summary>
    public void Seek(double seconds)
    {
        if (IsKilled)
            return;
        GoTo(seconds <= 0 ? 0 : DelaySeconds + seconds, invokeCallbacks: false);
        // Let the next frame end the tween and call its `Done` callback: seeking calls none.
        IsAtEnd = false;
    }

    /// <summary>Stops the tween where it is or, if <paramref name="complete"/> is true, at its end. Code that awaits it continues.</summary>
    public void Kill(bool complete = false)
    {
        if (complete)
            Complete();
        if (IsOver)
            return;
        IsKilled = true;
        OnStopped();
        EndWaits();
    }

    /// <summary>Jumps to the end and calls all callbacks on the way.</summary>
    public void Complete()
    {
        if (IsOver)
            return;
        // An endless tween ends with its current loop.
        if (LoopCount < 0)
            LoopCount = 1 + (int)(Seconds <= 0 ? 0 : Elapsed / Seconds);
        GoTo(DurationWithDelay, invokeCallbacks: true);
    }

    /// <summary>Kills all tweens that belong to an object, including those inside sequences.</summary>
    public static void Kill(object target, bool complete = false) => Runtime.Get<TweenRunner>().Kill(target, complete);

    public TaskAwaiter GetAwaiter() => (IsOver ? Task.CompletedTask : (_ended ??= new TaskCompletionSource()).Task).GetAwaiter();

    /// <summary>Waits until the tween ends; cancelling the token kills the tween and throws.</summary>
    public async Task Wait(CancellationToken token = default)
    {
        using CancellationTokenRegistration cancel = token.Register(() => Kill());
        await this;
        if (IsKilled)
            token.ThrowIfCancellationRequested();
    }

    #endregion

    internal void MarkAsNested()
    {
        if (LoopCount < 0)
            throw new InvalidOperationException("An endless tween can't be part of a sequence.");
        IsNested = true;
    }

    /// <summary>Advances the tween by one frame; returns false if it has ended, or if a sequence advances it instead.</summary>
    internal bool Advance(Clock clock)
    {
        if (IsOver || IsNested)
            return false;
        if (TargetIsGone)
        {
            Kill();
        }
        else if (!_paused)
        {
            float passed = UsesRealTime ? clock.RealDelta : clock.Delta;
            GoTo(_position + (CreatedIn == clock.Frame ? 0 : passed), invokeCallbacks: true);
        }
        return !IsOver;
    }

    internal void GoTo(double position, bool invokeCallbacks)
    {
        // A callback below may move the tween again: then this call must stop.
        int move = ++_moves;
        double length = DurationWithDelay;
        bool wasAtEnd = IsAtEnd;
        IsAtEnd = position >= length - Clock.Tolerance;
        _position = IsAtEnd ? length : Math.Max(position, 0);
        if (_position < DelaySeconds)
        {
            if (_begun)
                Show(0, 0, invokeCallbacks: false);
            return;
        }
        if (!_begun)
        {
            _begun = true;
            Begin();
            if (invokeCallbacks)
                InvokeSafely(Started);
        }
        if (IsKilled || move != _moves)
            return;

        double cycles = Seconds <= 0 ? Cycles : (_position - DelaySeconds) / Seconds;
        int cycle = (int)Math.Min(cycles, Cycles - 1);
        double progress = IsAtEnd ? 1 : cycles - cycle;
        if (LoopMode == LoopMode.Yoyo && cycle % 2 == 1)
            progress = 1 - progress;
        Show(cycle, Eased((float)progress), invokeCallbacks);
        Updated?.Invoke();
        if (!IsAtEnd || wasAtEnd || IsKilled || move != _moves)
            return;
        OnStopped();
        if (invokeCallbacks)
            InvokeSafely(Done);
        // Check again, because the callback may have restarted the tween.
        if (IsOver)
            EndWaits();
    }

    /// <summary>Rewinds this tween for the next loop of its sequence.</summary>
    internal virtual void ResetForLoop(int loop)
    {
        _position = 0;
        IsAtEnd = false;
    }

    internal virtual void KillFor(object target, bool complete)
    {
        if (Equals(Target, target))
            Kill(complete);
    }

    /// <summary>Called at the start, after the delay, to read the start values.</summary>
    private protected abstract void Begin();

    private protected abstract void Show(int cycle, float progress, bool invokeCallbacks);

    /// <summary>Called when the tween has finished or been killed.</summary>
    private protected virtual void OnStopped() { }

    private protected static void InvokeSafely(Action? action)
    {
        if (action != null)
            Guard.Run(action, "a tween's callback");
    }

    private float Eased(float time) => Easing != null ? Easing(time) : EaseKind.At(time, Overshoot, Period);

    private void EndWaits()
    {
        TaskCompletionSource? ended = _ended;
        _ended = null;
        ended?.TrySetResult();
    }
}

/// <summary>Chainable options for a new tween.</summary>
public static class TweenOptions
{
    /// <summary>Sets the easing, which is otherwise OutQuad for a tween and Linear for a sequence.</summary>
    public static T Ease<T>(this T tween, Ease ease, float overshoot = Eases.Overshoot, float period = 0) where T : Tween
    {
        tween.EaseKind = ease;
        tween.Overshoot = overshoot;
        tween.Period = period;
        tween.Easing = null;
        return tween;
    }

    public static T Ease<T>(this T tween, Curve curve) where T : Tween => tween.Ease(curve.At);

    public static T Ease<T>(this T tween, Func<float, float> ease) where T : Tween
    {
        tween.Easing = ease;
        return tween;
    }

    public static T Delay<T>(this T tween, double seconds) where T : Tween
    {
        tween.DelaySeconds = seconds;
        return tween;
    }

    /// <summary>Sets how many times the tween runs in total; -1 is endless.</summary>
    public static T Loops<T>(this T tween, int count, LoopMode mode = LoopMode.Restart) where T : Tween
    {
        tween.LoopCount = count;
        tween.LoopMode = mode;
        return tween;
    }

    /// <summary>Makes the end value an offset from the start value.</summary>
    public static T Relative<T>(this T tween) where T : Tween
    {
        if (tween is IValueTween value)
            value.IsRelative = true;
        return tween;
    }

    /// <summary>Starts from this value instead of the current one, and sets it immediately, before any delay.</summary>
    public static T From<T>(this T tween, TweenValue start) where T : Tween
    {
        if (tween is IValueTween value)
            value.SetStart(start);
        return tween;
    }

    /// <summary>Runs on real time, unaffected by the time scale and pauses of the game.</summary>
    public static T Real<T>(this T tween) where T : Tween
    {
        tween.UsesRealTime = true;
        return tween;
    }

    /// <summary>Makes an object the tween's owner: destroying the object also ends the tween.</summary>
    public static T For<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Adds an action to call after the delay, before the first value is set.</summary>
    public static T Started<T>(this T tween, Action action) where T : Tween
    {
        tween.Started += action;
        return tween;
    }

    public static T Updated<T>(this T tween, Action action) where T : Tween
    {
        tween.Updated += action;
        return tween;
    }

    /// <summary>Adds an action to call at the end, but not if the tween is killed.</summary>
    public static T Done<T>(this T tween, Action action) where T : Tween
    {
        tween.Done += action;
        return tween;
    }
}
