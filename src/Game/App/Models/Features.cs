// Base classes for features with an unlock condition or a limited duration.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public class PlayCountFeatureModel : JsonModel
{
    public virtual bool Enabled { get; set; }
    public virtual int PlayCountThreshold { get; set; }
}

public class AutoPopupPlayCountFeatureModel : PlayCountFeatureModel
{
    /// <summary>Number of rounds between two automatic offers of the feature.</summary>
    public int PlayCountInterval { get; set; }
}

public class RoundFeatureModel : PlayCountFeatureModel
{
    public int MaxUsesPerRound { get; set; }
    public int RoundInterval { get; set; }
}

/// <summary>A feature that stays active for a while after each use, and then has a cooldown.</summary>
public interface ITimedFeatureModel
{
    bool Enabled { get; }
    bool ShowButtonAlways { get; }
    int PlayCountThreshold { get; }
    long DurationMs { get; }
    long IntervalMs { get; }
}

public abstract class TimedFeatureModel : JsonModel, ITimedFeatureModel
{
    public virtual bool Enabled { get; set; }
    public virtual bool ShowButtonAlways { get; set; }
    public virtual int PlayCountThreshold { get; set; }
    public virtual long DurationMs { get; set; }
    public virtual long IntervalMs { get; set; }

    /// <summary>The account key that stores when the feature was last used.</summary>
    [JsonIgnore] public abstract string Key { get; }

    public long ActiveRemainingMs(long lastUsageTime, long nowMs) =>
        Enabled && lastUsageTime > 0 ? Math.Max(0, lastUsageTime + DurationMs - nowMs) : 0;

    // The time of last use is 1970 if the player has only seen the offer: with a huge duration, the feature would be active already.
    public override void Check() => Require(DurationMs <= TimeSpan.FromDays(365).TotalMilliseconds, "a duration of a year at most");
}

/// <summary>Last use of a timed feature, and how many milliseconds it stays active from now on.</summary>
public readonly record struct TimedFeatureUsage(long LastUsageTime, long ActiveRemainingMs)
{
    public bool IsActive => ActiveRemainingMs > 0;
}
