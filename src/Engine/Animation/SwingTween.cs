// Animates punches and shakes: swings a value around its rest value.
namespace Orvel.Engine.Animation;

internal interface ISwing
{
    void YieldTo(object target, Delegate write);
}

internal sealed class SwingTween<T> : Tween, ISwing where T : class
{
    private readonly T _object;
    private readonly Func<T, TweenValue> _read;
    private readonly Action<T, TweenValue> _write;
    private readonly Func<float, TweenValue> _swing;
    private TweenValue _rest, _shown;
    private bool _isReplaced;

    public SwingTween(T target, float seconds, Func<T, TweenValue> read, Action<T, TweenValue> write, Func<float, TweenValue> swing)
    {
        _object = target;
        _read = read;
        _write = write;
        _swing = swing;
        Seconds = seconds;
        Target = target;
        EaseKind = Animation.Ease.Linear;
    }

    // Restores the original value, so that a newer punch or shake starts from it. This one runs on without effect.
    void ISwing.YieldTo(object target, Delegate write)
    {
        if (!ReferenceEquals(target, _object) || !write.Equals(_write))
            return;
        Settle();
        _isReplaced = true;
    }

    private protected override void Begin()
    {
        List<ISwing> swings = Runtime.Get<TweenRunner>().Swings;
        foreach (ISwing other in swings)
            other.YieldTo(_object, _write);
        swings.Add(this);
        _rest = _shown = _read(_object);
    }

    private protected override void Show(int cycle, float progress, bool invokeCallbacks)
    {
        if (_isReplaced)
            return;
        TweenValue found = _read(_object);
        // If something else has moved the object meanwhile, swing around its new value.
        if (found != _shown)
            _rest = found;
        _write(_object, progress is <= 0 or >= 1 ? _rest : _rest + _swing(progress));
        _shown = _read(_object);
    }

    private protected override void OnStopped()
    {
        if (!HasBegun)
            return;
        Runtime.Get<TweenRunner>().Swings.Remove(this);
        Settle();
    }

    private void Settle()
    {
        if (!_isReplaced && _read(_object) == _shown)
            _write(_object, _rest);
        _shown = _rest;
    }
}

internal static class Swings
{
    /// <summary>Swings back and forth around the rest value, weaker each time.</summary>
    public static Func<float, TweenValue> Punch(TweenValue amount, float seconds, int vibrato, float elasticity)
    {
        int halves = Math.Max(2, (int)MathF.Round(vibrato * seconds));
        float peak = 0.5f / halves;
        return time =>
        {
            float wave = MathF.Sin(time * halves * MathF.PI) * Math.Min(1, (1 - time) / (1 - peak));
            return amount * (wave < 0 ? wave * elasticity : wave);
        };
    }

    /// <summary>Moves back and forth between random points on opposite sides of the rest position.</summary>
    /// <param name="randomness">How far a point may deviate from the exactly opposite direction, in degrees.</param>
    public static Func<float, TweenValue> Shake(Vector2 strength, float seconds, int vibrato, float randomness, bool fade)
    {
        var points = new Vector2[Math.Max(3, (int)MathF.Round(vibrato * seconds)) + 1];
        float angle = Rng.Range(0f, 360f);
        for (int i = 1; i < points.Length - 1; i++)
        {
            angle += 180 + Rng.Range(-randomness, randomness);
            float radians = angle * MathF.PI / 180;
            points[i] = strength * new Vector2(MathF.Cos(radians), MathF.Sin(radians)) * (fade ? 1 - (float)i / points.Length : 1);
        }
        return time =>
        {
            float position = time * (points.Length - 1);
            int index = Math.Min((int)position, points.Length - 2);
            return Vector2.Lerp(points[index], points[index + 1], Ease.InOutSine.At(position - index));
        };
    }
}
