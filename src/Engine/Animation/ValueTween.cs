// Animates one value of an object without allocating a closure for each tween.
namespace Orvel.Engine.Animation;

internal interface IValueTween
{
    bool IsRelative { get; set; }
    void SetStart(TweenValue start);
}

internal sealed class ValueTween<T> : Tween, IValueTween where T : class
{
    private readonly T _object;
    private readonly Func<T, TweenValue>? _read;
    private readonly Action<T, TweenValue> _write;
    private TweenValue _from, _to;
    private int _loop;

    public ValueTween(T target, float seconds, Func<T, TweenValue>? read, Action<T, TweenValue> write, TweenValue to)
    {
        _object = target;
        _read = read;
        _write = write;
        _to = to;
        Seconds = seconds;
        // Target is set here only if there is a reader.
        if (read != null)
            Target = target;
    }

    public TweenValue? Start { get; set; }
    public bool IsRelative { get; set; }

    public void SetStart(TweenValue start)
    {
        Start = start;
        // Writes at once, so the object shows the start value before Begin runs.
        _write(_object, start);
    }

    internal override void ResetForLoop(int loop)
    {
        base.ResetForLoop(loop);
        _loop = loop;
    }

    private protected override void Begin()
    {
        // An explicit Start wins over the object's current value. Without a reader, Start must be
        // set by now, or this throws.
        _from = Start ?? _read!(_object);
        // Turns the offset into an end value: from 10 with an offset of 5, _to becomes 15.
        if (IsRelative)
            _to += _from;
    }

    private protected override void Show(int cycle, float progress, bool invokeCallbacks)
    {
        // Each completed loop shifts the value by one full distance. From 0 to 10, with loops at 2
        // and progress at 0.5, it writes 25.
        int loops = _loop + (LoopMode == LoopMode.Incremental ? cycle : 0);
        // End on the exact value that was given, without rounding errors.
        _write(_object, progress == 1 && loops == 0 ? _to : _from + (_to - _from) * (progress + loops));
    }
}
