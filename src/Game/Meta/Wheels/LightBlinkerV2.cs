// The light bulbs around the wheel's rim, and the patterns in which they blink.
namespace Orvel.Meta.Wheels;

public enum BlinkType { All = 0, OneByOne = 1, ClockWise = 2, OddAndEven = 3 }

public sealed class LightBlinkerV2(Sprites bulbs, float radius) : Component
{
    public const int Count = 24;

    private const float FadeSeconds = 0.25f;

    private readonly float[] _brightness = new float[Count];
    private BlinkType _type;
    private float _interval = 1, _time;

    /// <summary>True if the bulb is lit in this step of the blinking pattern.</summary>
    public static bool IsOn(BlinkType type, int light, int step) => type switch
    {
        BlinkType.All => step % 2 == 0,
        BlinkType.OneByOne => light <= step % Count == (step / Count % 2 == 0),
        BlinkType.ClockWise => light == Count - 1 - step % Count,
        _ => (light + step) % 2 == 0,
    };

    public void BlinkLights(BlinkType type, float? interval = null)
    {
        float usual = type switch
        {
            BlinkType.All => 0.55f,
            BlinkType.OneByOne => 0.07f,
            BlinkType.ClockWise => 0.15f,
            BlinkType.OddAndEven => 0.4f,
            _ => throw new NotSupportedException("Light blink type not supported"),
        };
        _type = type;
        _interval = interval ?? usual;
        _time = 0;
        Array.Clear(_brightness);
    }

    protected override void OnUpdate()
    {
        _time += Time.Delta;
        float change = Time.Delta / FadeSeconds;
        bulbs.Clear();
        for (int i = 0; i < Count; i++)
        {
            _brightness[i] = Math.Clamp(_brightness[i] + (IsOn(_type, i, (int)(_time / _interval)) ? change : -change), 0, 1);
            // The bulbs are numbered counter-clockwise, so that patterns run in the direction in which the wheel turns.
            (float sin, float cos) = float.SinCosPi((2f * i + 1) / Count);
            if (_brightness[i] > 0)
                bulbs.Add(radius * new Vector2(-sin, cos), bulbs.SharpSize, _brightness[i]);
        }
    }
}
