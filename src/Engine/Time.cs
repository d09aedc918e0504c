// The one clock of the game. Nothing else reads the system's time, so a test can step days in a moment.
using System.Diagnostics;

namespace Orvel.Engine;

public sealed class Clock(DateTime? utcStart)
{
    /// <summary>A stalled window must not make anything jump: no frame counts for more than this.</summary>
    public const double LongestFrame = 0.05;

    /// <summary>Sums of frames miss a round number by less than this: a wait of 0.1 s ends in its frame, not one later.</summary>
    public const double Tolerance = 1e-5;

    private TimeSpan _skipped;
    private TimeSpan? _ahead;
    private double _slept;

    public double Game { get; private set; }

    /// <summary>Seconds since the start, those included for which the computer slept.</summary>
    public double Real { get; private set; }

    public float Delta { get; private set; }
    public float RealDelta { get; private set; }
    public long Frame { get; private set; }
    public float Scale { get; set; } = 1;

    /// <summary>Game time stands still, whatever the scale: a full-screen ad is up.</summary>
    public bool Frozen { get; set; }

    public DateTime UtcNow => (utcStart?.AddSeconds(Real - _slept) ?? DateTime.UtcNow) + _skipped;

    // On some systems only the wall clock goes on while the computer sleeps.
    private TimeSpan Ahead => utcStart == null ? DateTime.UtcNow - DateTime.UnixEpoch - Stopwatch.GetElapsedTime(0) : default;

    public void Advance(double seconds)
    {
        TimeSpan ahead = Ahead;
        Sleep(ahead - (_ahead ?? ahead));
        _ahead = ahead;
        Frame++;
        Real += seconds;
        RealDelta = (float)Math.Min(seconds, LongestFrame);
        Delta = Frozen ? 0 : RealDelta * Scale;
        Game += Delta;
    }

    /// <summary>Moves the wall clock, as a sleep does: tests and developers see tomorrow now.</summary>
    public void SkipUtc(TimeSpan span)
    {
        _skipped += span;
        Sleep(span);
    }

    // Less than a second is the system setting its clock right. A clock that is set back makes no wait longer.
    private void Sleep(TimeSpan span)
    {
        if (span.TotalSeconds < 1)
            return;
        _slept += span.TotalSeconds;
        Real += span.TotalSeconds;
    }
}

public static class Time
{
    private static Clock Clock => Runtime.Current.Clock;

    /// <summary>Seconds of game time since the frame before.</summary>
    public static float Delta => Clock.Delta;

    /// <summary>Seconds of real time since the frame before, at most <see cref="Clock.LongestFrame"/>.</summary>
    public static float RealDelta => Clock.RealDelta;

    public static double Game => Clock.Game;
    public static double Real => Clock.Real;
    public static long Frame => Clock.Frame;
    public static DateTime UtcNow => Clock.UtcNow;
    public static long UtcMilliseconds => new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds();

    public static float Scale { get => Clock.Scale; set => Clock.Scale = value; }
    public static bool Frozen { get => Clock.Frozen; set => Clock.Frozen = value; }
}

/// <summary>The shared random source, seeded in tests.</summary>
public static class Rng
{
    /// <summary>A float from 0 to 1.</summary>
    public static float Value => Runtime.Current.Random.NextSingle();

    public static int Range(int min, int maxExclusive) => maxExclusive <= min ? min : Runtime.Current.Random.Next(min, maxExclusive);

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>A generator of its own, which a seeded game repeats as well.</summary>
    public static Random New() => new(Runtime.Current.Random.Next());
}
