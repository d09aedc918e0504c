// The path of a swipe that a tutorial demonstrates.
namespace Orvel.Tutorial;

/// <summary>Describes a swipe by a direction and a distance, or by objects whose centres it passes through.</summary>
public sealed class SwipePathModel
{
    public SwipePathModel(float angle, float distance) => (Angle, Distance) = (angle, distance);

    public SwipePathModel(IReadOnlyList<SceneObject>? waypoints) => Waypoints = waypoints ?? [];

    /// <summary>Direction of the swipe in degrees: 0 is right, 90 is up. Null if the swipe follows waypoints.</summary>
    public float? Angle { get; }

    public float Distance { get; }
    public IReadOnlyList<SceneObject> Waypoints { get; } = [];

    public bool IsAngleBased => Angle.HasValue;
    public bool IsWaypointBased => Waypoints.Count > 1;
}
