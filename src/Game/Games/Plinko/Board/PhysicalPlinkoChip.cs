// Chips without a recorded fall: they start anywhere on the board and really bounce their way down.
using Orvel.Engine.Physics;

namespace Orvel.Games.Plinko;

public class PhysicalPlinkoChip : PlinkoChip
{
    private BasePlinkoMachine? _machine;
    private Circle[] _pegs = [];
    private FallingBall _ball;

    protected Vector2 Velocity { get => _ball.Velocity; set => _ball.Velocity = value; }

    /// <summary>Lets go of the chip that was set up among this machine's pegs.</summary>
    public void Fall(BasePlinkoMachine machine)
    {
        _machine = machine;
        _pegs = machine.Obstacles;
        _ball = new FallingBall { Position = Object.Position, Radius = Collider.Radius, Gravity = 4500, Restitution = 0.45f, Drag = 0.5f };
    }

    public override Vector2 Before(float seconds) => Object.Position - seconds * Velocity;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsCollected || _machine == null)
            return;
        _ball.Step(Time.Delta, _pegs);
        Object.Position = _ball.Position;
        Collider.Sweep();
        if (!IsCollected && Object.WorldPosition.Y < _machine.SlotController.Object.WorldPosition.Y)
            Expire();
    }

    // One that got stuck or fell past the slots isn't lost: the nearest slot pays it.
    protected override void Expire()
    {
        float x = Object.WorldPosition.X;
        _machine?.SlotController.SpawnedSlots.MinBy(slot => MathF.Abs(slot.Object.WorldPosition.X - x))?.Catch(this);
        base.Expire();
    }
}

/// <summary>It is pushed towards the middle of the screen, the more the nearer it is to its height.</summary>
public class ForcedPlinkoChip : PhysicalPlinkoChip
{
    protected override void OnUpdate()
    {
        Vector2 toMiddle = -Object.WorldPosition;
        if (LatestArgs is ForcedChipArgs args && toMiddle.Length() > 1e-5f)
            Velocity += new Vector2(Vector2.Normalize(toMiddle).X * args.Force * Time.Delta, 0);
        base.OnUpdate();
    }
}
