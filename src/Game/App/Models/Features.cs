// Features that open after a number of plays, and those that run for a time after each use.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public class PlayCountFeatureModel : JsonModel
{
    public virtual bool Enabled { get; set; }
    public virtual int PlayCountThreshold { get; set; }
}

public class AutoPopupPlayCountFeatureModel : PlayCountFeatureModel
{
    /// <summary>Plays between two automatic offers.</summary>
    public int PlayCountInterval { get; set; }
}

public class RoundFeatureModel : PlayCountFeatureModel
{
    public int MaxUsesPerRound { get; set; }
    public int RoundInterval { get; set; }
}

/// <summary>A feature that stays active for a time after its use and may be earned again after another.</summary>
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

    /// <summary>The account property that holds the time of the last use.</summary>
    [JsonIgnore] public abstract string Key { get; }

    public long ActiveRemainingMs(long lastUsageTime, long nowMs) =>
        Enabled && lastUsageTime > 0 ? Math.Max(0, lastUsageTime + DurationMs - nowMs) : 0;

    // An offer that was only seen counts as used in 1970, and must be over by now.
    public override void Check() => Require(DurationMs <= TimeSpan.FromDays(365).TotalMilliseconds, "a duration of a year at most");
}

/// <summary>When a timed feature was last used and how long it still runs.</summary>
public readonly record struct TimedFeatureUsage(long LastUsageTime, long ActiveRemainingMs)
{
    public bool IsActive => ActiveRemainingMs > 0;
}

public sealed class FreezeModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.Freeze;
}

public sealed class GoldenGoalModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.GoldenGoal;
}

public sealed class GoldenPinModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.GoldenPin;
}

public sealed class GrowingBubbleFeatureModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.GrowingBubble;
}

public sealed class NoLossModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.NoLoss;
}

public sealed class TwinArrowModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.TwinArrow;
    public int ArrowCount { get; set; } = 2;
}

public class ShieldModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public bool ShowButtonAlways { get; set; }

    /// <summary>Outcomes whose multiplier is at or below it are covered.</summary>
    public float Threshold { get; set; }

    public long DurationMs { get; set; }
    public long IntervalMs { get; set; }
}

public sealed class JackpotModel : ShieldModel;

public sealed class MultiplyGateModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public bool ShowButtonAlways { get; set; }

    /// <summary>For each board, the rows of pegs on which a gate may stand.</summary>
    public List<int[]>? AvailableRows { get; set; }

    public List<float> MultipliersByChance { get; set; } = [];
    public int CoveredPegCount { get; set; }
    public long DurationMs { get; set; }
    public long IntervalMs { get; set; }

    public override void Check()
    {
        if (!Enabled)
            return;
        Require(CoveredPegCount >= 1 && MultipliersByChance.Count <= 20);
        RequireWeights(MultipliersByChance, MultipliersByChance.Count);
    }
}

public sealed class HyperDriveModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public int PlayCount { get; set; }
    public long IntervalMs { get; set; }
    public int StepCount { get; set; }
    public bool ShowButtonAlways { get; set; }
    [JsonIgnore] public long DurationMs => 0;
}

public sealed class FreeBallsModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public int BallCount { get; set; }
    public long IntervalMs { get; set; }
    [JsonIgnore] public bool ShowButtonAlways => false;
    [JsonIgnore] public long DurationMs => 0;

    public override void Check() => Require(!Enabled || BallCount is >= 1 and <= 100);
}
