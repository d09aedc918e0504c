// Chips added by a multiply gate: a simulated fall, not a recorded path, decides their slot.
using Orvel.Engine.Physics;

namespace Orvel.Games.Plinko;

/// <summary>A chip that bounces freely, with its whole fall simulated before it is shown.</summary>
public class PhysicalPlinkoChip : DeterministicPlinkoChip
{
    private const float Step = (float)SecondsBetweenPoints;
    private const int MaxSteps = 300, StepsIntoSlot = 7;

    // Share of sideways speed kept per step, tuned so that added chips fall like ordinary ones.
    private const float SideSpeedKept = 0.985f;

    private const float WallSpeed = 300;

    /// <summary>Simulates the whole fall, then shows it like a recorded one.</summary>
    public void Fall(BasePlinkoMachine machine)
    {
        float lastRow = -PegBoardUtils.StartHeight - PegBoardUtils.BoardSize.Y;
        (float across, float down) = machine.CalculateSpacing();
        var ball = new FallingBall
        {
            Position = Object.Position,
            Velocity = LatestArgs.StartSpeed,
            Radius = Collider.Radius,
            Gravity = 4200,
            Restitution = 0.4f,
            Drag = 0.5f,
        };
        List<Vector2> points = [ball.Position];
        while (ball.Position.Y > lastRow && points.Count < MaxSteps)
        {
            ball.Velocity = ball.Velocity with { X = SideSpeedKept * ball.Velocity.X + Step * GetSidewaysAcceleration(ball.Position) };
            ball.Step(Step, machine.Obstacles);
            // Bounce the chip back at the sides, as if a wall stood just outside the outermost pegs.
            float row = (-PegBoardUtils.StartHeight - ball.Position.Y) / down;
            if (MathF.Abs(ball.Position.X) > across * (1 + Math.Max(0, row) / 2))
                ball.Velocity = ball.Velocity with { X = -MathF.Sign(ball.Position.X) * WallSpeed };
            points.Add(ball.Position);
        }
        // Land in the nearest slot, even if the chip got stuck on its way.
        Slot slot = machine.SlotController.SpawnedSlots.MinBy(candidate => MathF.Abs(candidate.Object.Position.X - ball.Position.X))!;
        var end = new Vector2(slot.Object.Position.X, lastRow - PegBoardUtils.EndDepth);
        for (int i = 1; i <= StepsIntoSlot; i++)
            points.Add(Vector2.Lerp(ball.Position, end, i / (float)StepsIntoSlot));
        Replay(points, slot);
    }

    /// <summary>Override it to push chips sideways; positive values push to the right.</summary>
    protected virtual float GetSidewaysAcceleration(Vector2 place) => 0;
}
