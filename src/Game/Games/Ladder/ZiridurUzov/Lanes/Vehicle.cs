// Runs over a lane: to its end, or up to the barrier.
using Orvel.Ui.Layout;

namespace Orvel.Games.Ladder.Road;

public enum VehicleDestination { Start = 0, End = 1, Barrier = 2 }

public class Vehicle : OrvelBehaviour
{
    /// <summary>Its looks, of which one is shown.</summary>
    public required IReadOnlyList<SceneObject> Vehicles { get; init; }

    public required SceneObject CarStart { get; init; }
    public required SceneObject CarEnd { get; init; }
    public required SceneObject Barrier { get; init; }

    /// <summary>Units a second.</summary>
    public float KillSpeed { get; init; } = 2500;

    public float MinSpeed { get; init; } = 200;
    public float MaxSpeed { get; init; } = 600;

    public int ActiveVehicleIndex { get; private set; } = -1;

    /// <summary>From its rear to its front; it is drawn driving to the right.</summary>
    public float Length => Object.Width;

    /// <summary>How far it has come, as <see cref="Along"/> counts.</summary>
    public float Front => Along(Object) + Length / 2;

    // On an upward road it drives to the right, on a road to the right it drives down.
    private Vector2 Way => Vector2.Normalize(CarEnd.LocalPosition - CarStart.LocalPosition);

    /// <summary>The place of something on the way, larger numbers farther on.</summary>
    public float Along(SceneObject one) => Vector2.Dot(one.GetLocalCenter(), Way);

    /// <summary>Null when it is there at once.</summary>
    public virtual Tween? MoveTo(VehicleDestination destination, bool useKillSpeed)
    {
        Vector2 target = destination switch
        {
            VehicleDestination.Start => CarStart.GetLocalCenter(),
            VehicleDestination.End => CarEnd.GetLocalCenter(),
            VehicleDestination.Barrier => BarrierTargetPosition(),
            _ => throw new ArgumentOutOfRangeException(nameof(destination), $"Unknown destination: {destination}"),
        };
        bool isLeaving = destination != VehicleDestination.Start;
        Object.Active = isLeaving;
        return Move(target, !isLeaving ? 0 : useKillSpeed ? KillSpeed : Rng.Range(MinSpeed, MaxSpeed));
    }

    /// <summary>Without a speed it is there at once.</summary>
    public virtual Tween? Move(Vector2 position, float speed)
    {
        if (speed > 0)
            return Object.LocalMoveTo(position, Vector2.Distance(Object.LocalPosition, position) / speed).Ease(Ease.Linear);
        Object.LocalPosition = position;
        return null;
    }

    public virtual void SetRandomVehicleType()
    {
        ActiveVehicleIndex = Rng.Range(0, Vehicles.Count);
        for (int i = 0; i < Vehicles.Count; i++)
            Vehicles[i].Active = i == ActiveVehicleIndex;
    }

    // It stops a length before the barrier.
    private Vector2 BarrierTargetPosition() => Barrier.GetLocalCenter() - Way * Length;
}
