// Settings of one flight in a crash game: multipliers, curve, crash point and durations.
namespace Orvel.Play.Flight;

/// <param name="TargetMultiplier">The multiplier at which this flight crashes, decided before take-off.</param>
/// <param name="EndMultiplier">The highest possible multiplier, at which a flight ends if it hasn't crashed before.</param>
/// <param name="TotalFlyDuration">Seconds in which a flight reaches <paramref name="EndMultiplier"/>, if it doesn't crash before.</param>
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
