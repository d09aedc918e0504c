// A value that tweens can animate: a number, a point or a colour.
namespace Orvel.Engine.Animation;

public readonly record struct TweenValue(double X, double Y, double Z, double W)
{
    /// <summary>
    /// A number fills all four parts, so 128 read as Color gives 128 in every channel, alpha
    /// included, while Number reads X alone.
    /// </summary>
    public static implicit operator TweenValue(double value) => new(value, value, value, value);
    public static implicit operator TweenValue(Vector2 value) => new(value.X, value.Y, 0, 0);
    public static implicit operator TweenValue(Color value) => new(value.Red, value.Green, value.Blue, value.Alpha);

    public static TweenValue operator +(TweenValue a, TweenValue b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W);
    public static TweenValue operator -(TweenValue a, TweenValue b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W);
    public static TweenValue operator *(TweenValue a, double by) => new(a.X * by, a.Y * by, a.Z * by, a.W * by);

    public float Number => (float)X;
    public Vector2 Point => new((float)X, (float)Y);
    public Color Color => new(Channel(X), Channel(Y), Channel(Z), Channel(W));

    /// <summary>
    /// Clamping comes before the cast because an animation may overshoot: 270 becomes 255 and -8
    /// becomes 0 instead of wrapping round. Math.Round sends halves to the even number, so 126.5
    /// gives 126.
    /// </summary>
    private static byte Channel(double value) => (byte)Math.Clamp(Math.Round(value), 0, 255);
}
