// The swipe that a tutorial shows.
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
