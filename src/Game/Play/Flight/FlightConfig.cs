// One flight of a crash game: where the multiplier starts, where its curve would end, and where this flight does.
namespace Orvel.Play.Flight;

/// <param name="TargetMultiplier">The crash point, drawn before the flight.</param>
/// <param name="EndMultiplier">The value at the end of the curve.</param>
/// <param name="TotalFlyDuration">Seconds from the start of the curve to its end.</param>
/// <param name="BackgroundSpeed">How far the background travels in that time.</param>
public sealed record FlightConfig(float TargetMultiplier, float EndMultiplier, float TotalFlyDuration, float BackgroundSpeed)
{
    /// <summary>The share of the way from start to end at each share of the time.</summary>
    public required Curve EaseCurve { get; init; }

    public float StartMultiplier { get; init; } = 1;
    public float TakeOffDuration { get; init; } = 7;

    /// <summary>Seconds for one leg of the gliding path.</summary>
    public float GlideDuration { get; init; } = 3;

    /// <summary>Seconds at least between flying away and the end of the round.</summary>
    public float FlyAwayDuration { get; init; } = 1;

    /// <summary>Seconds for which the crash point stays on the display.</summary>
    public float CompletionDelay { get; init; } = 3;
}
