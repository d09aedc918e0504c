// Tilts the wheel's pointer with a click sound whenever a peg on the wheel's rim passes.
namespace Orvel.Meta.Wheels;

public sealed class WheelSpinSfx(WheelControllerV2 wheel) : Component
{
    private const float Push = -20, ShortestInterval = 0.04f, MinPitch = 0.96f, MaxPitch = 1.04f;

    // Degrees of the wheel's rotation during which a peg pushes the pointer.
    private const float PushAngle = 5;

    private int _peg;
    private float _sinceClick;

    /// <summary>Degrees from one peg to the next.</summary>
    public float AngleInterval { get; set; } = 45;

    protected override void OnActivated() => _sinceClick = 10;

    protected override void OnLateUpdate()
    {
        float turned = wheel.Object.Rotation;
        int peg = (int)(turned / AngleInterval);
        _sinceClick += Time.Delta;
        if (wheel.IsRunning && peg > _peg && _sinceClick >= ShortestInterval)
        {
            _sinceClick = 0;
            Sounds.Play(Sounds.WheelTick, Rng.Range(MinPitch, MaxPitch));
        }
        _peg = peg;
        float pushed = wheel.IsRunning ? 1 - ((peg + 1) * AngleInterval - turned) / PushAngle : 0;
        float springing = _sinceClick < 1 ? MathF.Exp(-9 * _sinceClick) * MathF.Cos(26 * _sinceClick) : 0;
        Object.Rotation = Push * (pushed > 0 ? Math.Max(pushed, springing) : springing);
    }
}
