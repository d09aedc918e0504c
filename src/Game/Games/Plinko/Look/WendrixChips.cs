// Chips of the Wendrix theme: small round birds that tilt when they hit a peg.
namespace Orvel.Games.Plinko;

public sealed class DeterministicPlinkoWendrix(WendrixCollisionAnimator animator) : DeterministicPlinkoChip
{
    private const float Magnitude = 2.5f;

    protected override void OnActivated() => animator.ResetRotation();

    protected override void OnPegHit(Vector2 normal) => animator.Animate(normal, Magnitude);
}

/// <summary>Tilts a Wendrix, a small round bird that falls instead of a ball, when it hits a peg.</summary>
public sealed class WendrixCollisionAnimator(SceneObject wendrix)
{
    public void ResetRotation()
    {
        Tween.Kill(wendrix);
        wendrix.Rotation = 0;
    }

    public void Animate(Vector2 direction, float magnitude)
    {
        Tween.Kill(wendrix);
        wendrix.RotateTo(wendrix.Rotation - direction.X * magnitude * 30, 0.2f).Ease(Ease.OutCubic);
    }
}
