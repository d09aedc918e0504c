// Chips without a recorded fall: they start anywhere on the board and really bounce their way down.
using Orvel.Engine.Physics;

namespace Orvel.Games.Plinko;

/// <summary>Its whole fall is worked out before it is seen, so that its slot is as certain as that of any other chip.</summary>
public class PhysicalPlinkoChip : DeterministicPlinkoChip
{
    private const float Step = (float)SecondsBetweenPoints;
    private const int MostSteps = 300, LastSteps = 7;

    // Of its speed to the side it keeps this much in each step: it reaches the outer slots about as rarely as a played chip.
    private const float SideSpeedKept = 0.985f, WallSpeed = 300;

    /// <summary>Lets go of the chip that was set up among this machine's pegs.</summary>
    public void Fall(BasePlinkoMachine machine)
    {
        float lastRow = -PegBoardUtils.StartHeight - PegBoardUtils.BoardSize.Y;
        (float across, float down) = machine.CalculateSpacing();
        var ball = new FallingBall { Position = Object.Position, Velocity = LatestArgs.StartSpeed, Radius = Collider.Radius, Gravity = 4200, Restitution = 0.4f, Drag = 0.5f };
        List<Vector2> points = [ball.Position];
        while (ball.Position.Y > lastRow && points.Count < MostSteps)
        {
            ball.Velocity = ball.Velocity with { X = SideSpeedKept * ball.Velocity.X + Step * Push(ball.Position) };
            ball.Step(Step, machine.Obstacles);
            // Beyond the outermost pegs the booth's wall throws it back.
            float row = (-PegBoardUtils.StartHeight - ball.Position.Y) / down;
            if (MathF.Abs(ball.Position.X) > across * (1 + Math.Max(0, row) / 2))
                ball.Velocity = ball.Velocity with { X = -MathF.Sign(ball.Position.X) * WallSpeed };
            points.Add(ball.Position);
        }
        // Also one that got stuck ends in the nearest slot.
        Slot slot = machine.SlotController.SpawnedSlots.MinBy(one => MathF.Abs(one.Object.Position.X - ball.Position.X))!;
        for (int i = 1; i <= LastSteps; i++)
            points.Add(Vector2.Lerp(ball.Position, new Vector2(slot.Object.Position.X, lastRow - PegBoardUtils.EndDepth), i / (float)LastSteps));
        Replay(points, slot);
    }

    /// <summary>Added to its speed to the right each second: nothing, unless a kind of chip is steered.</summary>
    protected virtual float Push(Vector2 place) => 0;
}
