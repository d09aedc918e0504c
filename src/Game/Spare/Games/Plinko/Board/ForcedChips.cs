// Variants of the chip without a recorded fall: pushed towards the middle of the screen, or drawn as a figure.
namespace Orvel.Games.Plinko;

/// <param name="Force">Added to the chip's speed towards the middle each second.</param>
public sealed record ForcedChipArgs(float Force, float SpawnDelay, float Radius, Vector2 StartPosition) : PlinkoChipArgs(SpawnDelay, Radius, StartPosition);

/// <summary>Pushed sideways towards the middle of the screen, most strongly at its height.</summary>
public class ForcedPlinkoChip : PhysicalPlinkoChip
{
    protected override float Push(Vector2 place) =>
        LatestArgs is ForcedChipArgs args && Object.Parent!.ToWorld(place) is var world && world.Length() > 1e-5f ? -Vector2.Normalize(world).X * args.Force : 0;
}

public sealed class ForcedPlinkoWendrix(WendrixCollisionAnimator animator) : ForcedPlinkoChip
{
    protected override void OnActivated() => animator.ResetRotation();

    protected override void OnPegHit(Vector2 normal) => animator.Animate(normal, Vector2.Distance(Before(0), Before(0.1f)) / 0.1f / Units.World);
}

public sealed class PhysicalPlinkoWendrix : PhysicalPlinkoChip;
