// The ways on which things fly: each between two points, with an ease of its own for each axis.
namespace Orvel.Games.Nerve;

public enum EasingType { Linear = 0, EaseInSine = 1, EaseInCircle = 2, EaseInQuint = 3, EaseInCirc = 4, EaseInQuad = 5, EaseInExpo = 6 }

public enum FlightPathType { Takeoff = 0, Glide = 1, FlyAway = 2 }

public static class EaseGenerator
{
    public static float ApplyEasing(float t, EasingType easeType)
    {
        t = Math.Clamp(t, 0, 1);
        return easeType switch
        {
            EasingType.EaseInSine => 1 - MathF.Cos(t * MathF.PI / 2),
            EasingType.EaseInCircle or EasingType.EaseInCirc => 1 - MathF.Sqrt(1 - t * t),
            EasingType.EaseInQuint => MathF.Pow(t, 5),
            EasingType.EaseInQuad => t * t,
            EasingType.EaseInExpo => t == 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
            _ => t,
        };
    }

    /// <summary>Adds the points of a path's line, the start and the end among them.</summary>
    public static void Generate(FlightPathSettings path, List<Vector2> points)
    {
        for (int i = 0; i <= path.Resolution; i++)
            points.Add(path.At((float)i / path.Resolution));
    }
}

public readonly record struct FlightPathSettings(Vector2 Start, Vector2 End, EasingType EasingTypeX = EasingType.Linear, EasingType EasingTypeY = EasingType.Linear)
{
    /// <summary>How far along its ease each axis goes; below 1 the path ends short.</summary>
    public Vector2 Factor { get; init; } = Vector2.One;

    /// <summary>The number of segments of its line.</summary>
    public int Resolution { get; init; } = 10;

    /// <summary>The point at a share of the way.</summary>
    public Vector2 At(float share) =>
        Start + (End - Start) * new Vector2(EaseGenerator.ApplyEasing(share * Factor.X, EasingTypeX), EaseGenerator.ApplyEasing(share * Factor.Y, EasingTypeY));
}

/// <summary>Up along the first path, slowing down, then to and fro along the second without end. The third leads out of the picture; what flies away in an animation of its own doesn't need it.</summary>
public sealed record FlightPathController(FlightPathSettings TakeoffSetting, FlightPathSettings GlideSetting, FlightPathSettings FlyAwaySetting)
{
    public Vector2[] GetPath(FlightPathType flightPathType)
    {
        List<Vector2> points = [];
        EaseGenerator.Generate(flightPathType switch { FlightPathType.Takeoff => TakeoffSetting, FlightPathType.Glide => GlideSetting, _ => FlyAwaySetting }, points);
        return [.. points];
    }

    public Vector2 GetPosition(float seconds, float takeOffDuration, float glideDuration) => seconds < takeOffDuration
        ? TakeoffSetting.At(GetTakeoffShare(seconds, takeOffDuration))
        : GlideSetting.At((1 - MathF.Cos(MathF.PI * (seconds - takeOffDuration) / glideDuration)) / 2);

    public static float GetTakeoffShare(float seconds, float takeOffDuration) => 1 - MathF.Pow(1 - Math.Min(1, seconds / takeOffDuration), 2);

    /// <summary>The line of a path that ends at what flies. A mirrored one comes down again on the other side, and both its feet stand so far out.</summary>
    public static void GetTrail(List<Vector2> points, FlightPathSettings path, float? mirroredSpread = null)
    {
        points.Clear();
        EaseGenerator.Generate(path with { Start = path.Start - new Vector2(mirroredSpread ?? 0, 0) }, points);
        for (int i = points.Count - 1; mirroredSpread != null && i >= 0; i--)
            points.Add(points[i] with { X = -points[i].X });
    }
}
