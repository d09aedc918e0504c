// Simulates a ball that falls and bounces off round obstacles.
namespace Orvel.Engine.Physics;

public readonly record struct Circle(Vector2 Center, float Radius);

public struct FallingBall()
{
    /// <summary>Seconds per simulation step, short enough that a fast ball can't skip past a small peg.</summary>
    private const float SubStep = 0.0025f;

    private float _unusedSeconds;

    public Vector2 Position { get; set; }

    /// <summary>In canvas units per second.</summary>
    public Vector2 Velocity { get; set; }

    public float Radius { get; init; } = 20;

    /// <summary>Downward acceleration, in canvas units per second squared.</summary>
    public float Gravity { get; init; } = 2600;

    /// <summary>Share of the speed that is left after a bounce.</summary>
    public float Restitution { get; init; } = 0.4f;

    /// <summary>Fraction of the speed lost to air resistance per second.</summary>
    public float Drag { get; init; } = 0.6f;

    /// <summary>Moves the ball, and returns true if it has hit something.</summary>
    public bool Step(float seconds, ReadOnlySpan<Circle> obstacles)
    {
        bool hit = false;
        for (_unusedSeconds += seconds; _unusedSeconds >= SubStep * 0.999f; _unusedSeconds -= SubStep)
        {
            Velocity = Velocity * (1 - Drag * SubStep) - new Vector2(0, Gravity * SubStep);
            Position += Velocity * SubStep;
            foreach (ref readonly Circle obstacle in obstacles)
                hit |= Bounce(obstacle);
        }
        return hit;
    }

    private bool Bounce(in Circle obstacle)
    {
        float reach = Radius + obstacle.Radius;
        Vector2 away = Position - obstacle.Center;
        if (MathF.Abs(away.Y) >= reach || away.LengthSquared() >= reach * reach)
            return false;
        // A ball exactly on top of an obstacle would stay there, so push it sideways.
        Vector2 normal = away.LengthSquared() > 1e-6f ? Vector2.Normalize(away) : Vector2.UnitY;
        if (MathF.Abs(normal.X) < 1e-4f)
            normal = Vector2.Normalize(normal with { X = 0.01f });
        Position = obstacle.Center + normal * reach;
        float speed = Vector2.Dot(Velocity, normal);
        if (speed < 0)
            Velocity -= (1 + Restitution) * speed * normal;
        return speed < 0;
    }
}
