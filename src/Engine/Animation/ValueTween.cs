// A tween from one value to another; what it sets is told by two functions of its object, so that it needs no closures.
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
    private int _rounds;

    public ValueTween(T of, float seconds, Func<T, TweenValue>? read, Action<T, TweenValue> write, TweenValue to)
    {
        _object = of;
        _read = read;
        _write = write;
        _to = to;
        Seconds = seconds;
        if (read != null)
            Target = of;
    }

    public TweenValue? Start { get; set; }
    public bool IsRelative { get; set; }

    public void SetStart(TweenValue start)
    {
        Start = start;
        _write(_object, start);
    }

    internal override void ResetForRound(int rounds)
    {
        base.ResetForRound(rounds);
        _rounds = rounds;
    }

    private protected override void Begin()
    {
        _from = Start ?? _read!(_object);
        if (IsRelative)
            _to += _from;
    }

    private protected override void Show(int cycle, float progress, bool call)
    {
        int rounds = _rounds + (LoopMode == LoopMode.Incremental ? cycle : 0);
        // The end value is set as it was given, not as it is reckoned.
        _write(_object, progress == 1 && rounds == 0 ? _to : _from + (_to - _from) * (progress + rounds));
    }
}
