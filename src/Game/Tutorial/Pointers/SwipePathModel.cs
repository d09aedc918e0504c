// A swipe that is shown or waited for: in a direction, or over the middles of objects.
namespace Orvel.Tutorial;

public sealed class SwipePathModel
{
    /// <param name="angle">In degrees counter-clockwise: 0 to the right, 90 up.</param>
    public SwipePathModel(float angle, float distance) => (Angle, Distance) = (angle, distance);

    public SwipePathModel(IReadOnlyList<SceneObject> waypoints) => Waypoints = waypoints;

    public float? Angle { get; }
    public float Distance { get; }
    public IReadOnlyList<SceneObject> Waypoints { get; } = [];
}
