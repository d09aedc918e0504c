// One place where the game shows ads, and the growing waits between its rewarded videos, which survive a restart.
namespace Orvel.Services.Ads;

/// <summary>How long a place waits after a video, and how long without one until its waits are short again; in milliseconds.</summary>
public sealed class RewardedCooldownStep(long cooldown, long reset)
{
    public long Cooldown { get; } = Math.Max(0, cooldown);
    public long Reset { get; } = Math.Max(0, reset);
}

/// <summary>Two places are the same when their names are.</summary>
public sealed class AdPlace(string name, AD_UNIT_TYPES adUnitType) : AdFrequency
{
    private const string CooldownStateKeyPrefix = "qam_rcs_";

    public string Name => name;
    public AD_UNIT_TYPES AdUnitType => adUnitType;
    public string? AdUnitId { get; init; }
    public int MaxDisplay { get; init; }
    public int DisplayCount { get; set; }
    public RewardedCooldownStep[] CooldownSteps { get; init; } = [];
    public bool HasCooldown => CooldownSteps.Length > 0;

    /// <summary>In seconds of the game's clock, which nobody can set back.</summary>
    public double CooldownEndTime { get; private set; }

    public double ResetEndTime { get; private set; }
    public bool IsCooldownRestored { get; private set; }
    public CooldownState State { get; private set; } = new();

    public string CooldownStateKey => CooldownStateKeyPrefix + name;

    public long RemainingTimeForCooldown
    {
        get
        {
            if (!HasCooldown)
                return 0;
            RestoreCooldown();
            return Math.Max(0, (long)((CooldownEndTime - Time.Real) * 1000));
        }
    }

    public bool DoesCooldownReady => RemainingTimeForCooldown <= 0;

    /// <summary>What is left of the cooldown that an earlier run began, in milliseconds; for the time before there are places.</summary>
    public static long GetStoredCooldown(string placeName) =>
        PrefsUtils.GetValue<CooldownState?>(CooldownStateKeyPrefix + placeName, null) is { } stored
            ? GetRemainingTime(stored.cooldownStartedAt, stored.cooldownDuration, Time.UtcMilliseconds)
            : 0;

    /// <summary>Takes up the waits that an earlier run left.</summary>
    public void RestoreCooldown()
    {
        if (IsCooldownRestored)
            return;
        IsCooldownRestored = true;
        if (PrefsUtils.GetValue<CooldownState?>(CooldownStateKey, null) is not { } stored)
            return;
        State = stored;
        State.completedCount = Math.Max(0, State.completedCount);
        CooldownEndTime = Time.Real + GetRemainingTime(State.cooldownStartedAt, State.cooldownDuration, Time.UtcMilliseconds) / 1000.0;
        ResetEndTime = Time.Real + GetRemainingTime(State.resetStartedAt, State.resetDuration, Time.UtcMilliseconds) / 1000.0;
    }

    /// <summary>A video of this place was watched: the next step's wait begins, the last step repeats.</summary>
    public void StartCooldown()
    {
        if (adUnitType != AD_UNIT_TYPES.REWARDED_VIDEO || !HasCooldown)
            return;
        RestoreCooldown();
        ResetLadderIfExpired();
        RewardedCooldownStep step = CooldownSteps[Math.Min(State.completedCount, CooldownSteps.Length - 1)];
        State.completedCount = Math.Min(State.completedCount + 1, CooldownSteps.Length);
        CooldownEndTime = Time.Real + step.Cooldown / 1000.0;
        State.cooldownStartedAt = Time.UtcMilliseconds;
        State.cooldownDuration = step.Cooldown;
        if (step.Reset > 0)
        {
            ResetEndTime = Time.Real + step.Reset / 1000.0;
            State.resetStartedAt = Time.UtcMilliseconds;
            State.resetDuration = step.Reset;
        }
        PrefsUtils.SetValue(CooldownStateKey, State);
    }

    /// <summary>After a long enough rest the waits begin with the first step again.</summary>
    public void ResetLadderIfExpired()
    {
        if (State.resetStartedAt <= 0 || Time.Real < ResetEndTime)
            return;
        State.completedCount = 0;
        State.resetStartedAt = 0;
        State.resetDuration = 0;
    }

    /// <summary>What is left of a wait, in milliseconds. A clock that was set back leaves the whole wait.</summary>
    public static long GetRemainingTime(long startedAt, long duration, long nowUtc) =>
        startedAt <= 0 || duration <= 0 ? 0 : Math.Max(0, duration - Math.Max(0, nowUtc - startedAt));

    public override bool Equals(object? obj) => obj is AdPlace other && other.Name == name;

    public override int GetHashCode() => name.GetHashCode(StringComparison.Ordinal);

    /// <summary>What is stored of a place's waits: times of the wall clock and durations, in milliseconds.</summary>
    public sealed class CooldownState
    {
        public int completedCount;
        public long cooldownStartedAt;
        public long cooldownDuration;
        public long resetStartedAt;
        public long resetDuration;
    }
}
