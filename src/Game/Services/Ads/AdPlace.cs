// A place in the game that shows ads, such as a button for a rewarded video.
namespace Orvel.Services.Ads;

/// <summary>Waiting time after a rewarded video; each further video leads to the next step.</summary>
/// <param name="reset">Milliseconds without a video after which the first step applies again.</param>
public sealed class RewardedCooldownStep(long cooldown, long reset)
{
    public long Cooldown { get; } = Math.Max(0, cooldown);
    public long Reset { get; } = Math.Max(0, reset);
}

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

    /// <summary>In seconds of the game's own clock, so that changing the system clock can't shorten a cooldown.</summary>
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

    /// <summary>Milliseconds left of a saved cooldown, available before the ad settings have loaded.</summary>
    public static long GetStoredCooldown(string placeName) =>
        PrefsUtils.GetValue<CooldownState?>(CooldownStateKeyPrefix + placeName, null) is { } stored
            ? GetRemainingTime(stored.cooldownStartedAt, stored.cooldownDuration, Time.UtcMilliseconds)
            : 0;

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

    /// <summary>Starts the next, longer cooldown after the player has watched a rewarded video.</summary>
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

    /// <summary>Returns to the first cooldown step if the last video was long ago.</summary>
    public void ResetLadderIfExpired()
    {
        if (State.resetStartedAt <= 0 || Time.Real < ResetEndTime)
            return;
        State.completedCount = 0;
        State.resetStartedAt = 0;
        State.resetDuration = 0;
    }

    /// <summary>Returns the milliseconds left of a cooldown, at most its full duration if the system clock was set back.</summary>
    public static long GetRemainingTime(long startedAt, long duration, long nowUtc) =>
        startedAt <= 0 || duration <= 0 ? 0 : Math.Max(0, duration - Math.Max(0, nowUtc - startedAt));

    public override bool Equals(object? obj) => obj is AdPlace other && other.Name == name;

    public override int GetHashCode() => name.GetHashCode(StringComparison.Ordinal);

    /// <summary>Saved waits in milliseconds: until the next rewarded video, and until waits become short again.</summary>
    public sealed class CooldownState
    {
        public int completedCount;
        public long cooldownStartedAt;
        public long cooldownDuration;
        public long resetStartedAt;
        public long resetDuration;
    }
}
