// Angles, lengths and distances for comparing a swipe with the expected one.
namespace Orvel.Tutorial;

public static partial class SwipePathHelper
{
    /// <summary>The direction between two points in degrees, counter-clockwise from the right, from 0 to below 360.</summary>
    public static float CalculateAngle(Vector2 from, Vector2 to) => NormalizeAngle(float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)));

    public static float NormalizeAngle(float angle) => (angle % 360 + 360) % 360;

    /// <summary>Allows slightly more than the tolerance, because rounding could otherwise reject a swipe exactly at the limit.</summary>
    public static bool IsAngleWithinTolerance(float angle, float target, float tolerance) =>
        MathF.Abs(MathF.IEEERemainder(angle - target, 360)) <= tolerance + 0.001f;

    public static float CalculatePathDistance(IReadOnlyList<Vector2> path) => path.Zip(path.Skip(1), Vector2.Distance).Sum();

    public static bool IsNearWaypoint(Vector2 point, Vector2 waypoint, float tolerance) => Vector2.Distance(point, waypoint) <= tolerance;

    /// <summary>The centres of all waypoints that still exist, in the parent's coordinates.</summary>
    public static List<Vector2> RectTransformsToLocalPath(IEnumerable<SceneObject> waypoints, SceneObject parent) =>
        [.. waypoints.Where(static one => one.IsAlive).Select(one => parent.ToLocal(one.ToWorld(one.Rect.Center)))];
}
