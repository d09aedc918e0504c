// An animation curve: smooth interpolation between keys that have a time, a value and slopes.
namespace Orvel.Engine.Animation;

public readonly record struct Key(float Time, float Value, float InTangent = 0, float OutTangent = 0);

public sealed class Curve
{
    private readonly Key[] _keys;

    public Curve(params Key[] keys) => _keys = [.. keys.OrderBy(static key => key.Time)];

    public IReadOnlyList<Key> Keys => _keys;

    /// <summary>Creates a curve that connects these points with straight lines.</summary>
    public static Curve Through(params Vector2[] points)
    {
        float Slope(int from) => from < 0 || from + 1 >= points.Length || points[from + 1].X - points[from].X < 1e-6f
            ? 0
            : (points[from + 1].Y - points[from].Y) / (points[from + 1].X - points[from].X);
        return new Curve([.. points.Select((point, i) => new Key(point.X, point.Y, Slope(i - 1), Slope(i)))]);
    }

    /// <summary>The interpolated value, constant before the first key and after the last.</summary>
    public float At(float time)
    {
        if (_keys.Length == 0)
            return 0;
        if (time <= _keys[0].Time)
            return _keys[0].Value;
        for (int i = 1; i < _keys.Length; i++)
            if (time < _keys[i].Time)
                return Between(_keys[i - 1], _keys[i], time);
        return _keys[^1].Value;
    }

    private static float Between(Key from, Key to, float time)
    {
        float span = to.Time - from.Time, t = (time - from.Time) / span, u = 1 - t;
        return u * u * (1 + 2 * t) * from.Value + t * t * (3 - 2 * t) * to.Value
            + t * u * u * span * from.OutTangent - t * t * u * span * to.InTangent;
    }
}
