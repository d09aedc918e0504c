// Figures in place of the balls: they tilt at every peg.
namespace Orvel.Games.Plinko;

public sealed class DeterministicPlinkoWendrix(WendrixCollisionAnimator animator) : DeterministicPlinkoChip
{
    private const float Magnitude = 2.5f;

    protected override void OnActivated() => animator.ResetRotation();

    protected override void OnPegHit(Vector2 normal) => animator.Animate(normal, Magnitude);
}

/// <summary>Tilts the picture of a chip away from what it hit. Its shadow is round, so it stays as it lies.</summary>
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
