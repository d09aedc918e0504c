// Calculates the path of the hand that demonstrates a swipe.
namespace Orvel.Tutorial;

public static partial class SwipePathHelper
{
    /// <summary>Adds evenly spaced points along each edge of a path, so that the tutorial's hand can follow it smoothly.</summary>
    public static IReadOnlyList<Vector2> SmoothPath(IReadOnlyList<Vector2> path, int segmentsPerEdge) => Sample(path, segmentsPerEdge, Vector2.Lerp);

    /// <summary>Despite its name, adds points on straight lines between the waypoints, closer together near each waypoint.</summary>
    public static IReadOnlyList<Vector2> GenerateBezierPath(IReadOnlyList<Vector2> waypoints, int segmentsPerCurve) => waypoints.Count == 2
        ? SmoothPath(waypoints, segmentsPerCurve)
        : Sample(waypoints, segmentsPerCurve, static (a, b, t) => CubicBezierPoint(a, Vector2.Lerp(a, b, 0.3f), Vector2.Lerp(a, b, 0.7f), b, t));

    public static Vector2 QuadraticBezierPoint(Vector2 p0, Vector2 p1, Vector2 p2, float t) =>
        Vector2.Lerp(Vector2.Lerp(p0, p1, t), Vector2.Lerp(p1, p2, t), t);

    public static Vector2 CubicBezierPoint(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float t) =>
        Vector2.Lerp(QuadraticBezierPoint(p0, p1, p2, t), QuadraticBezierPoint(p1, p2, p3, t), t);

    private static IReadOnlyList<Vector2> Sample(IReadOnlyList<Vector2> path, int count, Func<Vector2, Vector2, float, Vector2> pointOfEdge)
    {
        if (path.Count < 2)
            return path;
        IEnumerable<Vector2> points = path.Zip(path.Skip(1))
            .SelectMany(edge => Enumerable.Range(0, count).Select(i => pointOfEdge(edge.First, edge.Second, (float)i / count)));
        return [.. points, path[^1]];
    }
}
