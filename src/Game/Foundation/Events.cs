// Events used by more than one part of the game.
namespace Orvel.Foundation;

/// <summary>Sets one of the player's saved values, before other listeners to this event read it.</summary>
public readonly record struct PlayerDataUpdateRequestEvent(string Key, object? Value) : IEvent
{
    public string EventName => EventNames.PlayerDataUpdateRequest;

    public bool ContainsKeys(params ReadOnlySpan<string> keys) => keys.Contains(Key);
}

/// <summary>Raised when the gem balance has changed by this amount, which is negative if gems were spent.</summary>
public readonly record struct BalanceChangedEvent(long Amount) : IEvent { public string EventName => EventNames.BalanceChange; }

public readonly record struct SpecialWheelSpanEvent : IEvent { public string EventName => EventNames.SpecialWheelSpan; }
public readonly record struct LeaderboardScoreChangedEvent : IEvent { public string EventName => EventNames.LeaderboardScoreChanged; }
public record struct LeaderboardResetEvent(string VersionId) : IEvent { public readonly string EventName => EventNames.LeaderboardReset; }

public readonly record struct MenuChangedEvent(MenuType From, MenuType To) : IEvent { public string EventName => EventNames.MenuChanged; }

/// <summary>Raised when the game's configuration was reloaded with the remote values.</summary>
public readonly record struct RemoteConfigSyncedEvent : IEvent { public string EventName => EventNames.RemoteConfigSynced; }

/// <summary>Raised when the configuration of the running game was loaded again and has other values, such as new multipliers.</summary>
public sealed class MachineConfigChangedEvent : IEvent { public string EventName => EventNames.MachineConfigChanged; }

public readonly record struct MachineReadyEvent : IEvent { public string EventName => EventNames.MachineReady; }
public readonly record struct AdjustAttributionChangedEvent : IEvent { public string EventName => EventNames.AdjustAttributionChanged; }
public readonly record struct NotificationPermissionResponseEvent : IEvent { public string EventName => EventNames.NotificationPermissionResponse; }
public readonly record struct SelectedCityChangedEvent(int Index) : IEvent { public string EventName => EventNames.SelectedCityChanged; }
public readonly record struct GameAchievementEvent(int EventId) : IEvent { public string EventName => EventNames.GameAchievement; }

public readonly record struct BetIndexChangedEvent(int Index) : IEvent { public string EventName => EventNames.SelectedBetIndexChanged; }
public readonly record struct BoardIndexChangedEvent(int Index) : IEvent { public string EventName => EventNames.BoardIndexChanged; }
public readonly record struct RiskFactorChangedEvent(int Index) : IEvent { public string EventName => EventNames.RiskFactorChanged; }
public readonly record struct RewardedSelectorUnlockedEvent(int UnlockedIndex, string PlayerDataKey) : IEvent
{
    public string EventName => EventNames.RewardedSelectorUnlocked;
}

public readonly record struct RewardedPlayEarnedEvent(long BetAmount) : IEvent { public string EventName => EventNames.RewardedPlayEarned; }
public readonly record struct RewardedFeatureEarnedEvent(RewardedFeatureType Feature) : IEvent { public string EventName => EventNames.RewardedFeatureEarned; }

public enum RewardedFeatureType { RemoveCup, MultiSelect }

/// <summary>Raised when a round begins and its bet is spent.</summary>
public record struct PlayEvent(long BetAmount, int RiskIndex) : IEvent { public readonly string EventName => EventNames.Play; }

/// <param name="EarnedMultiplier">The win as a multiple of the whole bet; after a loss, whatever the game reports.</param>
public record struct FinishEvent(long WinAmount, int RiskIndex, float EarnedMultiplier, IReadOnlyList<int>? Scores) : IEvent
{
    public readonly string EventName => EventNames.Finish;

    /// <summary>The gems the player bet on this round; 0 for a free round.</summary>
    public long Stake { get; init; }
}

public readonly record struct GameStateChangedEvent(bool IsRunning) : IEvent { public string EventName => EventNames.GameStateChanged; }
public readonly record struct MineBoardCompletedEvent(bool IsWon, int RevealCount) : IEvent { public string EventName => EventNames.MineBoardCompleted; }

public record struct PlinkoPlayEvent(int ChipCount, bool IsRecordingPurpose) : IEvent { public readonly string EventName => EventNames.PlinkoPlay; }
public readonly record struct PlinkoCompletedEvent : IEvent { public string EventName => EventNames.PlinkoCompleted; }
public readonly record struct BonusCollectEvent : IEvent { public string EventName => EventNames.BonusCollect; }
public readonly record struct PenaltyShootGoalEvent(long TotalReward) : IEvent { public string EventName => EventNames.PenaltyShootGoal; }
public readonly record struct StreakUpdateEvent(bool IsSuccess) : IEvent { public string EventName => EventNames.StreakUpdate; }
public readonly record struct RunnerJumpEvent(int CurrentLaneIndex, int TotalLaneCount, bool IsSuccessful) : IEvent
{
    public string EventName => EventNames.RunnerJumped;
}

public readonly record struct RunnerRespawnEvent : IEvent { public string EventName => EventNames.RunnerRespawn; }
public readonly record struct RunnerRestartEvent : IEvent { public string EventName => EventNames.RunnerRestart; }
public readonly record struct RunnerDiedEvent : IEvent { public string EventName => EventNames.RunnerDied; }
public readonly record struct FlightStartedEvent : IEvent { public string EventName => EventNames.FlightStarted; }
public readonly record struct FlyAwayEvent(float TargetMultiplier) : IEvent { public string EventName => EventNames.FlyAway; }
public readonly record struct FlightCompletedEvent : IEvent { public string EventName => EventNames.FlightCompleted; }
public readonly record struct UnableToMoveNextEvent(bool IsWon, int RemainingBetCount) : IEvent { public string EventName => EventNames.UnableToMoveNext; }
