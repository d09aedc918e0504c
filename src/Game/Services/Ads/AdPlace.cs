// One place where the game shows ads, and the growing waits between its rewarded videos, which survive a restart.
using Newtonsoft.Json;

namespace Orvel.Services.Ads;

/// <summary>How long a place waits after a video, and how long without one until its waits are short again; in milliseconds.</summary>
public readonly record struct RewardedCooldownStep
{
    public RewardedCooldownStep(long cooldown, long reset) => (Cooldown, Reset) = (Math.Max(0, cooldown), Math.Max(0, reset));

    public long Cooldown { get; }
    public long Reset { get; }
}

public sealed class AdPlace(string name, AD_UNIT_TYPES adUnitType) : AdFrequency
{
    private const string CooldownStateKeyPrefix = "qam_rcs_";

    // In seconds of the game's clock, which nobody can set back.
    private double _cooldownEndTime, _resetEndTime;
    private CooldownState? _state;

    public string Name => name;
    public AD_UNIT_TYPES AdUnitType => adUnitType;
    public string? AdUnitId { get; init; }
    public int MaxDisplay { get; init; }
    public int DisplayCount { get; set; }
    public IReadOnlyList<RewardedCooldownStep> CooldownSteps { get; init; } = [];
    public bool HasCooldown => CooldownSteps.Count > 0;

    public long RemainingTimeForCooldown
    {
        get
        {
            if (!HasCooldown)
                return 0;
            RestoreCooldown();
            return Math.Max(0, (long)((_cooldownEndTime - Time.Real) * 1000));
        }
    }

    public bool DoesCooldownReady => RemainingTimeForCooldown <= 0;

    private string CooldownStateKey => CooldownStateKeyPrefix + name;

    /// <summary>A video of this place was watched: the next step's wait begins, the last step repeats.</summary>
    public void StartCooldown()
    {
        if (adUnitType != AD_UNIT_TYPES.REWARDED_VIDEO || !HasCooldown)
            return;
        CooldownState state = RestoreCooldown();
        if (state.ResetStartedAt > 0 && Time.Real >= _resetEndTime)
            (state.CompletedCount, state.ResetStartedAt, state.ResetDuration) = (0, 0, 0);
        RewardedCooldownStep step = CooldownSteps[Math.Min(state.CompletedCount, CooldownSteps.Count - 1)];
        state.CompletedCount = Math.Min(state.CompletedCount + 1, CooldownSteps.Count);
        (state.CooldownStartedAt, state.CooldownDuration) = (Time.UtcMilliseconds, step.Cooldown);
        _cooldownEndTime = Time.Real + step.Cooldown / 1000.0;
        if (step.Reset > 0)
        {
            (state.ResetStartedAt, state.ResetDuration) = (Time.UtcMilliseconds, step.Reset);
            _resetEndTime = Time.Real + step.Reset / 1000.0;
        }
        PrefsUtils.SetValue(CooldownStateKey, state);
    }

    // A clock that was set back leaves the whole wait.
    private static double RemainingSeconds(long startedAt, long duration) =>
        startedAt <= 0 || duration <= 0 ? 0 : Math.Max(0, duration - Math.Max(0, Time.UtcMilliseconds - startedAt)) / 1000.0;

    private CooldownState RestoreCooldown()
    {
        if (_state != null)
            return _state;
        _state = PrefsUtils.GetValue<CooldownState?>(CooldownStateKey, null) ?? new CooldownState();
        _state.CompletedCount = Math.Max(0, _state.CompletedCount);
        _cooldownEndTime = Time.Real + RemainingSeconds(_state.CooldownStartedAt, _state.CooldownDuration);
        _resetEndTime = Time.Real + RemainingSeconds(_state.ResetStartedAt, _state.ResetDuration);
        return _state;
    }

    /// <summary>What is stored of a place's waits, by the wall clock in milliseconds.</summary>
    private sealed class CooldownState
    {
        [JsonProperty("completedCount")] public int CompletedCount { get; set; }
        [JsonProperty("cooldownStartedAt")] public long CooldownStartedAt { get; set; }
        [JsonProperty("cooldownDuration")] public long CooldownDuration { get; set; }
        [JsonProperty("resetStartedAt")] public long ResetStartedAt { get; set; }
        [JsonProperty("resetDuration")] public long ResetDuration { get; set; }
    }
}
