// Flight paths of characters: each runs between two points, with a separate ease for each axis.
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

    /// <summary>Appends evenly spaced points of the path to the list, including the path's start and end.</summary>
    public static void Generate(FlightPathSettings path, List<Vector2> points)
    {
        for (int i = 0; i <= path.Resolution; i++)
            points.Add(path.At((float)i / path.Resolution));
    }
}

public readonly record struct FlightPathSettings(
    Vector2 Start, Vector2 End, EasingType EasingTypeX = EasingType.Linear, EasingType EasingTypeY = EasingType.Linear)
{
    /// <summary>Optional: a value below 1 ends the path before <see cref="End"/> along X or Y.</summary>
    public Vector2 Factor { get; init; } = Vector2.One;

    /// <summary>Number of line segments when the path is drawn.</summary>
    public int Resolution { get; init; } = 10;

    /// <summary>Position on the path: 0 is its start, 1 its end.</summary>
    public Vector2 At(float share)
    {
        float easedX = EaseGenerator.ApplyEasing(share * Factor.X, EasingTypeX);
        float easedY = EaseGenerator.ApplyEasing(share * Factor.Y, EasingTypeY);
        return Start + (End - Start) * new Vector2(easedX, easedY);
    }
}

/// <summary>The three paths of a flight: taking off, gliding and leaving the screen.</summary>
public sealed record FlightPathController(FlightPathSettings TakeoffSetting, FlightPathSettings GlideSetting, FlightPathSettings FlyAwaySetting)
{
    public Vector2[] GetPath(FlightPathType flightPathType)
    {
        FlightPathSettings path = flightPathType switch
        {
            FlightPathType.Takeoff => TakeoffSetting,
            FlightPathType.Glide => GlideSetting,
            _ => FlyAwaySetting,
        };
        List<Vector2> points = [];
        EaseGenerator.Generate(path, points);
        return [.. points];
    }

    public Vector2 GetPosition(float seconds, float takeOffDuration, float glideDuration) => seconds < takeOffDuration
        ? TakeoffSetting.At(GetTakeoffShare(seconds, takeOffDuration))
        : GlideSetting.At((1 - MathF.Cos(MathF.PI * (seconds - takeOffDuration) / glideDuration)) / 2);

    public static float GetTakeoffShare(float seconds, float takeOffDuration) => 1 - MathF.Pow(1 - Math.Min(1, seconds / takeOffDuration), 2);

    /// <summary>Calculates the points of a flight's trail.</summary>
    /// <param name="mirroredSpread">For a rocket's plume: half its width on the ground. Null for a plane's single line.</param>
    public static void GetTrail(List<Vector2> points, FlightPathSettings path, float? mirroredSpread = null)
    {
        points.Clear();
        EaseGenerator.Generate(path with { Start = path.Start - new Vector2(mirroredSpread ?? 0, 0) }, points);
        for (int i = points.Count - 1; mirroredSpread != null && i >= 0; i--)
            points.Add(points[i] with { X = -points[i].X });
    }
}
