// Plinko chips that a sideways force keeps near the middle; "Wendrix" chips look like birds.
namespace Orvel.Games.Plinko;

/// <param name="Force">Acceleration towards the middle of the screen.</param>
public sealed record ForcedChipArgs(float Force, float SpawnDelay, float Radius, Vector2 StartPosition) : PlinkoChipArgs(SpawnDelay, Radius, StartPosition);

/// <summary>A freely bouncing chip that a sideways force keeps near the middle of the screen.</summary>
public class ForcedPlinkoChip : PhysicalPlinkoChip
{
    protected override float GetSidewaysAcceleration(Vector2 place)
    {
        if (LatestArgs is not ForcedChipArgs args)
            return 0;
        Vector2 world = Object.Parent!.ToWorld(place);
        return world.Length() > 1e-5f ? -Vector2.Normalize(world).X * args.Force : 0;
    }
}

public sealed class ForcedPlinkoWendrix(WendrixCollisionAnimator animator) : ForcedPlinkoChip
{
    protected override void OnActivated() => animator.ResetRotation();

    protected override void OnPegHit(Vector2 normal) => animator.Animate(normal, Vector2.Distance(GetPositionBefore(0), GetPositionBefore(0.1f)) / 0.1f / Units.World);
}

public sealed class PhysicalPlinkoWendrix : PhysicalPlinkoChip;
