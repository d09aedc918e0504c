// The swipe that a tutorial shows and waits for, and how strictly it is judged.
namespace Orvel.Tutorial;

/// <summary>A direction with a length, or a way over the middles of objects.</summary>
public sealed class SwipePathModel
{
    public SwipePathModel(float angle, float distance) => (Angle, Distance) = (angle, distance);

    public SwipePathModel(IReadOnlyList<SceneObject>? waypoints) => Waypoints = waypoints ?? [];

    /// <summary>Degrees counter-clockwise: 0 is to the right, 90 up.</summary>
    public float? Angle { get; }

    public float Distance { get; }
    public IReadOnlyList<SceneObject> Waypoints { get; } = [];

    public bool IsAngleBased => Angle.HasValue;
    public bool IsWaypointBased => Waypoints.Count > 1;
}

public enum SwipeDetectionType
{
    /// <summary>Any press counts at once.</summary>
    OnPointerDown = 0,
    OnPointerUp = 1,
}

/// <param name="RequireExactPath">Waypoints count only in their order.</param>
/// <param name="PathTolerance">How near a waypoint counts as reached.</param>
public sealed record SwipeDetectionConfig(
    float MinSwipeDistance = 50, float AngleTolerance = 30, bool RequireExactPath = false, float PathTolerance = 100, SwipeDetectionType DetectionType = SwipeDetectionType.OnPointerUp);
