// Settings of one flight in a crash game: multipliers, curve, crash point and durations.
namespace Orvel.Play.Flight;

/// <param name="TargetMultiplier">The crash point, decided before the flight.</param>
/// <param name="EndMultiplier">The multiplier at the end of the curve, if there is no earlier crash.</param>
/// <param name="TotalFlyDuration">Seconds from the start of the curve to its end.</param>
public sealed record FlightConfig(float TargetMultiplier, float EndMultiplier, float TotalFlyDuration, float BackgroundSpeed)
{
    /// <summary>How far the multiplier has climbed, from 0 (start) to 1 (end), after each fraction of the flight time.</summary>
    public required Curve EaseCurve { get; init; }

    public float StartMultiplier { get; init; } = 1;
    public float TakeOffDuration { get; init; } = 7;

    /// <summary>Seconds that the aircraft takes to glide once across the screen, back or forth, after take-off.</summary>
    public float GlideDuration { get; init; } = 3;

    /// <summary>Seconds for the aircraft to fly out of view before the round ends.</summary>
    public float FlyAwayDuration { get; init; } = 1;

    /// <summary>Seconds for which the final multiplier stays visible after the crash.</summary>
    public float CompletionDelay { get; init; } = 3;
}
