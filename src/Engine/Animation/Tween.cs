// A motion over time: it starts by itself in the frame it was made, unless it becomes part of a sequence.
using System.Runtime.CompilerServices;

namespace Orvel.Engine.Animation;

public enum LoopMode
{
    /// <summary>Each time from the start.</summary>
    Restart,

    /// <summary>Forth and back.</summary>
    Yoyo,

    /// <summary>Each time on from where the last one ended.</summary>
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
        BornIn = Time.Frame;
        Runtime.Get<TweenRunner>().Add(this);
    }

    /// <summary>What <see cref="Kill(object, bool)"/> finds; when it is a scene object or a component, the tween ends with it.</summary>
    public object? Target { get; internal set; }

    /// <summary>Seconds of all loops, without the delay; endless loops have no end.</summary>
    public double Duration => Seconds <= 0 ? 0 : LoopCount < 0 ? double.PositiveInfinity : Seconds * LoopCount;

    /// <summary>Seconds since it started, without the delay.</summary>
    public double Elapsed => Math.Max(0, _position - DelaySeconds);

    public bool IsPlaying => !IsOver && !_paused;

    /// <summary>At its end or killed.</summary>
    public bool IsOver => IsKilled || IsAtEnd;

    internal double Seconds { get; set; }
    internal double DelaySeconds { get; set; }
    internal int LoopCount { get; set; } = 1;
    internal LoopMode LoopMode { get; set; }
    internal Func<float, float>? Easing { get; set; }
    internal Ease EaseKind { get; set; } = Animation.Ease.OutQuad;
    internal float Overshoot { get; set; } = Eases.Overshoot;
    internal float Period { get; set; }
    internal bool IsReal { get; set; }
    internal Action? Started { get; set; }
    internal Action? Updated { get; set; }
    internal Action? Done { get; set; }

    internal long BornIn { get; private set; }
    internal bool IsListed { get; set; }
    internal bool IsNested { get; private set; }
    internal bool HasBegun => _begun;
    internal bool IsKilled { get; private set; }
    internal bool IsAtEnd { get; private set; }

    /// <summary>The delay and all loops.</summary>
    internal double Length => DelaySeconds + Duration;

    internal bool TargetIsGone => Target is SceneObject { IsAlive: false } or Component { IsAlive: false };

    private int Cycles => LoopCount < 0 ? int.MaxValue : Math.Max(1, LoopCount);

    #region Making

    /// <summary>Runs a number; whole numbers count as floats, long ones as amounts that stay whole.</summary>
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

    /// <summary>Runs along straight legs at an even pace and tells when a point of the list is reached.</summary>
    public static Tween Path(IReadOnlyList<Vector2> points, float seconds, Action<Vector2> set, Action<int>? reached = null)
    {
        var lengths = new float[points.Count];
        for (int i = 1; i < lengths.Length; i++)
            lengths[i] = lengths[i - 1] + Vector2.Distance(points[i - 1], points[i]);
        int passed = 0;
        return Value(0f, 1f, seconds, progress =>
        {
            float way = progress * lengths[^1];
            int leg = 1;
            while (leg < lengths.Length - 1 && lengths[leg] < way)
                leg++;
            float length = lengths.Length < 2 ? 0 : lengths[leg] - lengths[leg - 1];
            set(length <= 0 ? points[^1] : Vector2.Lerp(points[leg - 1], points[leg], (way - lengths[leg - 1]) / length));
            for (; passed < lengths.Length && lengths[passed] <= way + 1e-4f; passed++)
                reached?.Invoke(passed);
        });
    }

    #endregion

    #region Running

    public void Pause() => _paused = true;

    /// <summary>Goes on; what has reached its end starts again.</summary>
    public void Play()
    {
        if (IsKilled)
            return;
        if (IsAtEnd)
            Seek(0);
        _paused = false;
        Runtime.Get<TweenRunner>().Add(this);
    }

    /// <summary>Moves to a time, the delay not counted, without callbacks.</summary>
    public void Seek(double seconds)
    {
        if (IsKilled)
            return;
        GoTo(seconds <= 0 ? 0 : DelaySeconds + seconds, call: false);
        // An end reached this way is reported by the next frame.
        IsAtEnd = false;
    }

    /// <summary>Ends it where it is, or at its end with all callbacks. Whoever awaits it goes on.</summary>
    public void Kill(bool complete = false)
    {
        if (complete)
            Complete();
        if (IsOver)
            return;
        IsKilled = true;
        Stopped();
        EndWaits();
    }

    /// <summary>Jumps to the end and calls everything on the way; endless loops end with the present one.</summary>
    public void Complete()
    {
        if (IsOver)
            return;
        if (LoopCount < 0)
            LoopCount = 1 + (int)(Seconds <= 0 ? 0 : Elapsed / Seconds);
        GoTo(Length, call: true);
    }

    /// <summary>Ends all tweens of a target, those inside sequences too.</summary>
    public static void Kill(object target, bool complete = false) => Runtime.Get<TweenRunner>().Kill(target, complete);

    public TaskAwaiter GetAwaiter() => (IsOver ? Task.CompletedTask : (_ended ??= new TaskCompletionSource()).Task).GetAwaiter();

    /// <summary>Waits for its end; cancelling kills the tween and throws.</summary>
    public async Task Wait(CancellationToken token = default)
    {
        using CancellationTokenRegistration cancel = token.Register(() => Kill());
        await this;
        if (IsKilled)
            token.ThrowIfCancellationRequested();
    }

    #endregion

    internal void Nest()
    {
        if (LoopCount < 0)
            throw new InvalidOperationException("An endless tween can't be part of a sequence.");
        IsNested = true;
    }

    /// <summary>One frame; false when there is nothing more to do.</summary>
    internal bool Advance(Clock clock)
    {
        if (IsOver || IsNested)
            return false;
        if (TargetIsGone)
            Kill();
        else if (!_paused)
            GoTo(_position + (BornIn == clock.Frame ? 0 : IsReal ? clock.RealDelta : clock.Delta), call: true);
        return !IsOver;
    }

    internal void GoTo(double position, bool call)
    {
        // A callback on the way may complete or rewind this tween: the rest of this move is then out of date.
        int move = ++_moves;
        double length = Length;
        bool wasAtEnd = IsAtEnd;
        IsAtEnd = position >= length - Clock.Tolerance;
        _position = IsAtEnd ? length : Math.Max(position, 0);
        if (_position < DelaySeconds)
        {
            if (_begun)
                Show(0, 0, call: false);
            return;
        }
        if (!_begun)
        {
            _begun = true;
            Begin();
            if (call)
                InvokeSafely(Started);
        }
        if (IsKilled || move != _moves)
            return;

        double at = Seconds <= 0 ? Cycles : (_position - DelaySeconds) / Seconds;
        int cycle = (int)Math.Min(at, Cycles - 1);
        double share = IsAtEnd ? 1 : at - cycle;
        Show(cycle, Eased((float)(LoopMode == LoopMode.Yoyo && cycle % 2 == 1 ? 1 - share : share)), call);
        Updated?.Invoke();
        if (!IsAtEnd || wasAtEnd || IsKilled || move != _moves)
            return;
        Stopped();
        if (call)
            InvokeSafely(Done);
        // The callback may have started it again.
        if (IsOver)
            EndWaits();
    }

    /// <summary>Back before its start without moving anything, for the next round of an incremental sequence.</summary>
    internal virtual void ResetForRound(int rounds)
    {
        _position = 0;
        IsAtEnd = false;
    }

    internal virtual void KillFor(object target, bool complete)
    {
        if (Equals(Target, target))
            Kill(complete);
    }

    /// <summary>Its start: the values it begins with are read here.</summary>
    private protected abstract void Begin();

    private protected abstract void Show(int cycle, float progress, bool call);

    /// <summary>At its end or killed.</summary>
    private protected virtual void Stopped() { }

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

/// <summary>What can be said about a tween while it is made; each answers with the tween itself.</summary>
public static class TweenOptions
{
    /// <summary>Without one a tween runs with OutQuad, a sequence evenly. For Elastic the overshoot is the amplitude.</summary>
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

    /// <summary>Runs so many times; -1 never ends.</summary>
    public static T Loops<T>(this T tween, int count, LoopMode mode = LoopMode.Restart) where T : Tween
    {
        (tween.LoopCount, tween.LoopMode) = (count, mode);
        return tween;
    }

    /// <summary>The end value is added to the start value.</summary>
    public static T Relative<T>(this T tween) where T : Tween
    {
        if (tween is IValueTween value)
            value.IsRelative = true;
        return tween;
    }

    /// <summary>Starts from this value, which is set at once, instead of the one found at the start.</summary>
    public static T From<T>(this T tween, TweenValue start) where T : Tween
    {
        if (tween is IValueTween value)
            value.SetStart(start);
        return tween;
    }

    /// <summary>Runs on real time: neither the time scale nor a pause of the game holds it up.</summary>
    public static T Real<T>(this T tween) where T : Tween
    {
        tween.IsReal = true;
        return tween;
    }

    /// <summary>Ties it to a target, which finds it and whose end ends it.</summary>
    public static T For<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Behind the delay, before the first value.</summary>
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

    /// <summary>At its end; not when it is killed.</summary>
    public static T Done<T>(this T tween, Action action) where T : Tween
    {
        tween.Done += action;
        return tween;
    }
}
