// The game's only clock, so that a test can skip days in an instant.
using System.Diagnostics;

namespace Orvel.Engine;

public sealed class Clock(DateTime? utcStart)
{
    /// <summary>Maximum game time per frame in seconds, so that moving objects don't jump after a slow one.</summary>
    public const double LongestFrame = 0.05;

    /// <summary>Allows for rounding errors in seconds, so that a wait of 0.1 s doesn't end one frame late.</summary>
    public const double Tolerance = 1e-5;

    private TimeSpan _skipped;
    private TimeSpan? _lastLead;
    private double _slept;

    public double Game { get; private set; }

    /// <summary>Seconds since the start, including the time that the computer slept.</summary>
    public double Real { get; private set; }

    public float Delta { get; private set; }
    public float RealDelta { get; private set; }
    public long Frame { get; private set; }
    public float Scale { get; set; } = 1;

    /// <summary>Stops game time, for example during a full-screen ad.</summary>
    public bool Frozen { get; set; }

    public DateTime UtcNow => (utcStart?.AddSeconds(Real - _slept) ?? DateTime.UtcNow) + _skipped;

    // System clock minus stopwatch, to measure how long the computer slept: the stopwatch can stop during sleep.
    private TimeSpan WallClockLead => utcStart == null ? DateTime.UtcNow - DateTime.UnixEpoch - Stopwatch.GetElapsedTime(0) : default;

    public void Advance(double seconds)
    {
        TimeSpan lead = WallClockLead;
        AddSleep(lead - (_lastLead ?? lead));
        _lastLead = lead;
        Frame++;
        Real += seconds;
        RealDelta = (float)Math.Min(seconds, LongestFrame);
        Delta = Frozen ? 0 : RealDelta * Scale;
        Game += Delta;
    }

    /// <summary>Jumps ahead as if the computer had slept, to try out the next day.</summary>
    public void SkipUtc(TimeSpan span)
    {
        _skipped += span;
        AddSleep(span);
    }

    private void AddSleep(TimeSpan span)
    {
        // Ignore less than a second, or a clock that was set back: the computer didn't sleep.
        if (span.TotalSeconds < 1)
            return;
        _slept += span.TotalSeconds;
        Real += span.TotalSeconds;
    }
}

public static class Time
{
    private static Clock Clock => Runtime.Current.Clock;

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta => Clock.Delta;

    /// <summary>Seconds of real time since the last frame, at most <see cref="Clock.LongestFrame"/>.</summary>
    public static float RealDelta => Clock.RealDelta;

    public static double Game => Clock.Game;
    public static double Real => Clock.Real;
    public static long Frame => Clock.Frame;
    public static DateTime UtcNow => Clock.UtcNow;
    public static long UtcMilliseconds => new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds();

    public static float Scale { get => Clock.Scale; set => Clock.Scale = value; }
    public static bool Frozen { get => Clock.Frozen; set => Clock.Frozen = value; }
}

/// <summary>The game's random numbers; two runs started with the same seed get the same ones.</summary>
public static class Rng
{
    /// <summary>A random number from 0 to 1, excluding 1.</summary>
    public static float Value => Runtime.Current.Random.NextSingle();

    public static int Range(int min, int maxExclusive) => maxExclusive <= min ? min : Runtime.Current.Random.Next(min, maxExclusive);

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Creates a separate random number generator, seeded from the game's.</summary>
    public static Random New() => new(Runtime.Current.Random.Next());
}
