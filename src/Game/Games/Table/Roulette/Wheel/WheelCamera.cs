// Camera above the wheel, which projects points and circles onto the board.
namespace Orvel.Games.Table.Roulette;

/// <param name="Centre">Centre of the wheel on the board.</param>
/// <param name="Elevation">Angle above the table, in degrees.</param>
public readonly record struct WheelCamera(Vector2 Centre, float Elevation, float Distance)
{
    // Focal length for a field of view of 30 degrees over the board's height.
    private const float Focus = 2050;

    /// <summary>The part of the board that the wheel and its shadow cover, rounded to whole units.</summary>
    public SKRect Bounds => SKRectI.Ceiling(SKRect.Inflate(SKRect.Union(Circle(1.25f, 0.18f), Circle(1.3f, -0.17f)), 6, 6), true);

    private float Sin => MathF.Sin(float.DegreesToRadians(Elevation));
    private float Cos => MathF.Cos(float.DegreesToRadians(Elevation));

    public static WheelCamera Lerp(WheelCamera from, WheelCamera to, float progress) => new(
        Vector2.Lerp(from.Centre, to.Centre, progress),
        float.Lerp(from.Elevation, to.Elevation, progress),
        float.Lerp(from.Distance, to.Distance, progress));

    /// <summary>Perspective scale at this point: nearer things look larger.</summary>
    public float ScaleAt(Vector3 point) => Focus / (Distance + point.Z * Cos - point.Y * Sin);

    public SKPoint Project(Vector3 point) => new(Centre.X + point.X * ScaleAt(point), Centre.Y - (point.Z * Sin + point.Y * Cos) * ScaleAt(point));

    /// <summary>Bounds of a horizontal circle around the wheel's axis, as seen by the camera.</summary>
    public SKRect Circle(float radius, float height)
    {
        float depth = Distance - height * Sin;
        float halfWidth = Focus * radius / MathF.Sqrt(depth * depth - radius * radius * Cos * Cos);
        return new SKRect(Centre.X - halfWidth, Project(new(0, height, radius)).Y, Centre.X + halfWidth, Project(new(0, height, -radius)).Y);
    }

    /// <summary>Returns a matrix for painting a flat drawing as if it lay on the wheel.</summary>
    /// <param name="height">Height of the drawing above the middle of a ball that lies in a pocket.</param>
    /// <param name="trackRadius">Radius of the ball's track in the drawing.</param>
    public SKMatrix Plane(float height, float trackRadius)
    {
        float depth = Distance - height * Sin, across = trackRadius * depth;
        return new SKMatrix(
            Focus / across, -Centre.X * Cos / across, Centre.X,
            0, (Focus * Sin - Centre.Y * Cos) / across, Centre.Y - Focus * height * Cos / depth,
            0, -Cos / across, 1);
    }
}
