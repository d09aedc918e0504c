// The geometry of swipes, shared by the hand that shows one and the detector that judges it.
namespace Orvel.Tutorial;

public static class SwipePathHelper
{
    /// <summary>Counter-clockwise from the right, from 0 to below 360.</summary>
    public static float CalculateAngle(Vector2 from, Vector2 to) => NormalizeAngle(float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)));

    public static float NormalizeAngle(float angle) => (angle % 360 + 360) % 360;

    // The angle of a swipe that lies just on the limit comes back a little off.
    public static bool IsAngleWithinTolerance(float angle, float target, float tolerance) => MathF.Abs(MathF.IEEERemainder(angle - target, 360)) <= tolerance + 0.001f;

    public static float CalculatePathDistance(IReadOnlyList<Vector2> path) => path.Zip(path.Skip(1), Vector2.Distance).Sum();

    public static bool IsNearWaypoint(Vector2 point, Vector2 waypoint, float tolerance) => Vector2.Distance(point, waypoint) <= tolerance;

    /// <summary>The middles of the waypoints that still exist, in the space of a parent.</summary>
    public static List<Vector2> RectTransformsToLocalPath(IEnumerable<SceneObject> waypoints, SceneObject parent) =>
        [.. waypoints.Where(static one => one.IsAlive).Select(one => parent.ToLocal(one.ToWorld(one.Rect.Center)))];

    /// <summary>So many evenly spaced points on each edge, and the last one.</summary>
    public static IReadOnlyList<Vector2> SmoothPath(IReadOnlyList<Vector2> path, int segmentsPerEdge) => Sample(path, segmentsPerEdge, Vector2.Lerp);

    /// <summary>The same straight edges with their points closer together near the waypoints: a hand slows down there.</summary>
    public static IReadOnlyList<Vector2> GenerateBezierPath(IReadOnlyList<Vector2> waypoints, int segmentsPerCurve) => waypoints.Count == 2
        ? SmoothPath(waypoints, segmentsPerCurve)
        : Sample(waypoints, segmentsPerCurve, static (a, b, t) => CubicBezierPoint(a, Vector2.Lerp(a, b, 0.3f), Vector2.Lerp(a, b, 0.7f), b, t));

    public static Vector2 QuadraticBezierPoint(Vector2 p0, Vector2 p1, Vector2 p2, float t) => Vector2.Lerp(Vector2.Lerp(p0, p1, t), Vector2.Lerp(p1, p2, t), t);

    public static Vector2 CubicBezierPoint(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float t) =>
        Vector2.Lerp(QuadraticBezierPoint(p0, p1, p2, t), QuadraticBezierPoint(p1, p2, p3, t), t);

    private static IReadOnlyList<Vector2> Sample(IReadOnlyList<Vector2> path, int count, Func<Vector2, Vector2, float, Vector2> pointOfEdge) => path.Count < 2
        ? path
        : [.. path.Zip(path.Skip(1)).SelectMany(edge => Enumerable.Range(0, count).Select(i => pointOfEdge(edge.First, edge.Second, (float)i / count))), path[^1]];
}
