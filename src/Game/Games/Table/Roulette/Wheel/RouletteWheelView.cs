namespace Orvel.Games.Table.Roulette;

/// <summary>Turns the roulette wheel. In positions on it, 1 is the radius of the ball's track.</summary>
public sealed class RouletteWheelView : Component
{
    public const float PocketRadius = 0.605f, PocketHeight = 0, PocketDegrees = 360f / RouletteWheelUtils.PocketCount;

    private const float IdleSpeed = 12.6f, SpinSpeed = 36, SpeedBlendDuration = 1.5f;

    private static readonly int[] s_order =
        [0, 28, 9, 26, 30, 11, 7, 20, 32, 17, 5, 22, 34, 15, 3, 24, 36, 13, 1, 37, 27, 10, 25, 29, 12, 8, 19, 31, 18, 6, 21, 33, 16, 4, 23, 35, 14, 2];

    private float _blendFrom = IdleSpeed, _blendTo = IdleSpeed, _blendElapsed = SpeedBlendDuration;

    public float Angle { get; private set; } = 150;

    /// <summary>Rotation speed in degrees per second.</summary>
    public float Speed { get; private set; } = IdleSpeed;

    /// <summary>Angle of a pocket on the rotor, in degrees.</summary>
    public static float AngleOf(int number) => Array.IndexOf(s_order, number) is >= 0 and var index
        ? index * PocketDegrees
        : throw new ArgumentOutOfRangeException(nameof(number), $"There is no pocket for {RouletteWheelUtils.Name(number)}.");

    public static Vector3 PointAt(float degrees, float radius, float height)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector3(sin * radius, height, cos * radius);
    }

    public void StartIdle() => BlendTo(IdleSpeed);

    public void StartSpin() => BlendTo(SpinSpeed);

    /// <summary>Converts a point on the rotor to its current position on the table.</summary>
    public Vector3 ToTable(Vector3 point) => Vector3.Transform(point, Matrix4x4.CreateRotationY(float.DegreesToRadians(Angle)));

    protected override void OnUpdate()
    {
        _blendElapsed += Time.Delta;
        float progress = Math.Min(1, _blendElapsed / SpeedBlendDuration);
        Speed = float.Lerp(_blendFrom, _blendTo, progress * progress * (3 - 2 * progress));
        Angle = (Angle + Time.Delta * Speed) % 360;
    }

    private void BlendTo(float speed)
    {
        _blendFrom = Speed;
        _blendTo = speed;
        _blendElapsed = 0;
    }
}
