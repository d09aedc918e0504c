// Spins the wheel to the winning slice, while the bulbs around it blink.
namespace Orvel.Meta.Wheels;

/// <summary>
/// Turns its object seven rounds and on to the target angle, and ignores further calls until that
/// has ended.
/// </summary>
public sealed class WheelControllerV2(LightBlinkerV2 lightBlinker) : Component
{
    private const float Duration = 5, Overshoot = 0.3f;
    private const int TourCount = 7;

    public bool IsRunning { get; private set; }

    public void Run(float targetAngle, Action onComplete)
    {
        if (IsRunning)
            return;
        IsRunning = true;
        lightBlinker.BlinkLights(BlinkType.OneByOne);
        // Drops the rounds of the last spin, such as 2587.5 to 67.5. The target is absolute, so
        // the next spin would otherwise hardly move.
        Object.Rotation %= 360;
        Object.RotateTo(360 * TourCount + targetAngle, Duration).Ease(Ease.OutBack, Overshoot).Done(() =>
        {
            IsRunning = false;
            lightBlinker.BlinkLights(BlinkType.All);
            onComplete();
        });
    }

    protected override void OnActivated()
    {
        // Deactivation kills the turn before it completes, so the flag must be reset here for Run
        // to work again.
        IsRunning = false;
        Object.Rotation = 0;
        lightBlinker.BlinkLights(BlinkType.All);
    }

    protected override void OnDeactivated() => Tween.Kill(Object);
}
