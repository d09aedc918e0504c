// A ball that falls and bounces off round obstacles.
namespace Orvel.Engine.Physics;

public readonly record struct Circle(Vector2 Center, float Radius);

public struct FallingBall()
{
    /// <summary>Short enough that a fast ball never passes a small peg between two of them.</summary>
    private const float SubStep = 0.0025f;

    private float _rest;

    public Vector2 Position { get; set; }

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    public float Radius { get; init; } = 20;

    /// <summary>Added to the downward speed each second.</summary>
    public float Gravity { get; init; } = 2600;

    /// <summary>The part of the speed that a bounce gives back.</summary>
    public float Restitution { get; init; } = 0.4f;

    /// <summary>The part of the speed that the air takes each second.</summary>
    public float Drag { get; init; } = 0.6f;

    /// <summary>Falls for a time; true when it hit something.</summary>
    public bool Step(float seconds, ReadOnlySpan<Circle> obstacles)
    {
        bool hit = false;
        for (_rest += seconds; _rest >= SubStep * 0.999f; _rest -= SubStep)
        {
            Velocity = Velocity * (1 - Drag * SubStep) - new Vector2(0, Gravity * SubStep);
            Position += Velocity * SubStep;
            foreach (ref readonly Circle one in obstacles)
                hit |= Bounce(one);
        }
        return hit;
    }

    private bool Bounce(in Circle obstacle)
    {
        float reach = Radius + obstacle.Radius;
        Vector2 away = Position - obstacle.Center;
        if (MathF.Abs(away.Y) >= reach || away.LengthSquared() >= reach * reach)
            return false;
        // A ball that stands exactly on top would stay there.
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
