// From where the wheel is seen, and where its points and circles then lie on the board, y down.
namespace Orvel.Games.Table.Roulette;

/// <param name="Centre">Where the middle of the wheel is seen.</param>
/// <param name="Elevation">Degrees above the table.</param>
public readonly record struct WheelCamera(Vector2 Centre, float Elevation, float Distance)
{
    // A view of 30 degrees over the height of the board.
    private const float Focus = 2050;

    /// <summary>All of the wheel with its shadow lies within it, in whole units.</summary>
    public SKRect Bounds => SKRectI.Ceiling(SKRect.Inflate(SKRect.Union(Circle(1.25f, 0.18f), Circle(1.3f, -0.17f)), 6, 6), true);

    private float Sin => MathF.Sin(float.DegreesToRadians(Elevation));
    private float Cos => MathF.Cos(float.DegreesToRadians(Elevation));

    public static WheelCamera Lerp(WheelCamera from, WheelCamera to, float part) =>
        new(Vector2.Lerp(from.Centre, to.Centre, part), float.Lerp(from.Elevation, to.Elevation, part), float.Lerp(from.Distance, to.Distance, part));

    /// <summary>How large a length of 1 is seen at a point.</summary>
    public float ScaleAt(Vector3 point) => Focus / (Distance + point.Z * Cos - point.Y * Sin);

    public SKPoint Project(Vector3 point) => new(Centre.X + point.X * ScaleAt(point), Centre.Y - (point.Z * Sin + point.Y * Cos) * ScaleAt(point));

    /// <summary>The ellipse of a level circle around the axis.</summary>
    public SKRect Circle(float radius, float height)
    {
        float depth = Distance - height * Sin;
        float half = Focus * radius / MathF.Sqrt(depth * depth - radius * radius * Cos * Cos);
        return new SKRect(Centre.X - half, Project(new(0, height, radius)).Y, Centre.X + half, Project(new(0, height, -radius)).Y);
    }

    /// <summary>Lays a view from above, in which a length of 1 has so many units, onto the level plane at a height.</summary>
    public SKMatrix Plane(float height, float units)
    {
        float depth = Distance - height * Sin, across = units * depth;
        return new SKMatrix(
            Focus / across, -Centre.X * Cos / across, Centre.X,
            0, (Focus * Sin - Centre.Y * Cos) / across, Centre.Y - Focus * height * Cos / depth,
            0, -Cos / across, 1);
    }
}
