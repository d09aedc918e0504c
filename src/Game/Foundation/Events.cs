// The events that any layer may raise or hear. Those that carry a type of a higher layer stand beside that type.
namespace Orvel.Foundation;

// The account

/// <summary>Asks for a new value of a stored player property; every later handler already reads it.</summary>
public readonly record struct PlayerDataUpdateRequestEvent(string Key, object? Value) : IEvent
{
    public string EventName => "player_data_update";

    public bool ContainsKeys(params ReadOnlySpan<string> keys) => keys.Contains(Key);
}

/// <summary>The gem balance changed by this signed amount.</summary>
public readonly record struct BalanceChangedEvent(long Amount) : IEvent { public string EventName => "balance_change"; }

public readonly record struct SpecialWheelSpanEvent : IEvent { public string EventName => "special_wheel_span"; }
public readonly record struct LeaderboardScoreChangedEvent : IEvent { public string EventName => "leaderboard_score_changed"; }
public record struct LeaderboardResetEvent(string VersionId) : IEvent { public readonly string EventName => "leaderboard_reset"; }

// Configuration, navigation, permissions and attribution

/// <summary>Another menu is the current one.</summary>
public readonly record struct MenuChangedEvent(MenuType From, MenuType To) : IEvent { public string EventName => "menu_changed"; }

/// <summary>The configuration was read again after the remote one had arrived.</summary>
public readonly record struct RemoteConfigSyncedEvent : IEvent { public string EventName => "remote_config_synced"; }

/// <summary>The model of the game was loaded anew.</summary>
public sealed class MachineConfigChangedEvent : IEvent { public string EventName => "machine_config_changed"; }

public readonly record struct MachineReadyEvent : IEvent { public string EventName => "machine_ready"; }
public readonly record struct AdjustAttributionChangedEvent : IEvent { public string EventName => "adjust_attribution_changed"; }
public readonly record struct NotificationPermissionResponseEvent : IEvent { public string EventName => "notification_permission_response"; }
public readonly record struct SelectedCityChangedEvent(int Index) : IEvent { public string EventName => "selected_city_changed"; }
public readonly record struct GameAchievementEvent(int EventId) : IEvent { public string EventName => "game_achievement"; }

// Choices and rounds

public readonly record struct BetIndexChangedEvent(int Index) : IEvent { public string EventName => "selected_bet_index_changed"; }
public readonly record struct BoardIndexChangedEvent(int Index) : IEvent { public string EventName => "board_index_changed"; }
public readonly record struct RiskFactorChangedEvent(int Index) : IEvent { public string EventName => "risk_factor_changed"; }
public readonly record struct RewardedSelectorUnlockedEvent(int UnlockedIndex, string PlayerDataKey) : IEvent { public string EventName => "rewarded_selector_unlocked"; }
public readonly record struct RewardedPlayEarnedEvent(long BetAmount) : IEvent { public string EventName => "rewarded_play_earned"; }
public readonly record struct RewardedFeatureEarnedEvent(RewardedFeatureType Feature) : IEvent { public string EventName => "rewarded_feature_earned"; }

public enum RewardedFeatureType { RemoveCup, MultiSelect }

/// <summary>A round begins: its bet is spent.</summary>
public record struct PlayEvent(long BetAmount, int RiskIndex) : IEvent { public readonly string EventName => "play"; }

/// <summary>A round has ended.</summary>
public record struct FinishEvent(long WinAmount, int RiskIndex, float EarnedMultiplier, IReadOnlyList<int>? Scores) : IEvent { public readonly string EventName => "finish"; }

public readonly record struct GameStateChangedEvent(bool IsRunning) : IEvent { public string EventName => "game_state_changed"; }
public readonly record struct MineBoardCompletedEvent(bool IsWon, int RevealCount) : IEvent { public string EventName => "mine_board_completed"; }

// Games

public record struct PlinkoPlayEvent(int ChipCount, bool IsRecordingPurpose) : IEvent { public readonly string EventName => "plinko_play"; }
public readonly record struct PlinkoCompletedEvent : IEvent { public string EventName => "plinko_completed"; }
public readonly record struct BonusCollectEvent : IEvent { public string EventName => "bonus_collect"; }
public readonly record struct PenaltyShootGoalEvent(long TotalReward) : IEvent { public string EventName => "penalty_shoot_goal"; }
public readonly record struct StreakUpdateEvent(bool IsSuccess) : IEvent { public string EventName => "streak_update"; }
public readonly record struct RunnerJumpEvent(int CurrentLaneIndex, int TotalLaneCount, bool IsSuccessful) : IEvent { public string EventName => "runner_jumped"; }
public readonly record struct RunnerRespawnEvent : IEvent { public string EventName => "runner_respawn"; }
public readonly record struct RunnerRestartEvent : IEvent { public string EventName => "runner_restart"; }
public readonly record struct RunnerDiedEvent : IEvent { public string EventName => "runner_died"; }
public readonly record struct FlightStartedEvent : IEvent { public string EventName => "flight_started"; }
public readonly record struct FlyAwayEvent(float TargetMultiplier) : IEvent { public string EventName => "fly_away"; }
public readonly record struct FlightCompletedEvent : IEvent { public string EventName => "flight_completed"; }
public readonly record struct ScratchRequestEvent : IEvent { public string EventName => "scratch_requested"; }
public readonly record struct ScratchStartEvent : IEvent { public string EventName => "scratch_start"; }
public readonly record struct UnableToMoveNextEvent(bool IsWon, int RemainingBetCount) : IEvent { public string EventName => "unable_to_move_next"; }
public readonly record struct HyperDriveEarnedEvent(int PlayCount) : IEvent { public string EventName => "hyper_drive_earned"; }
public readonly record struct ArrowRushFeaturesRefreshedEvent : IEvent { public string EventName => "arrow_rush_features_refreshed"; }
public readonly record struct NoLossEarnedEvent : IEvent { public string EventName => "no_loss_earned"; }
public readonly record struct TwinArrowEarnedEvent : IEvent { public string EventName => "twin_arrow_earned"; }
public readonly record struct GrowingBubbleEarnedEvent : IEvent { public string EventName => "growing_bubble_earned"; }
public readonly record struct GoldenPinEarnedEvent : IEvent { public string EventName => "golden_pin_earned"; }

// Boosters

public sealed class ShieldEarnedEvent : IEvent { public string EventName => "shield_earned"; }
public readonly record struct ShieldStateChangedEvent(int Id, bool IsActive) : IEvent { public string EventName => "shield_state_changed"; }
public sealed class JackpotEarnedEvent : IEvent { public string EventName => "jackpot_earned"; }
public readonly record struct JackpotClosedEvent : IEvent { public string EventName => "jackpot_closed"; }
public sealed class MultiplyGateEarnedEvent : IEvent { public string EventName => "multiply_gate_earned"; }
public readonly record struct MultiplyGatesClosedEvent : IEvent { public string EventName => "multiply_gates_closed"; }
public readonly record struct FreeBallsEarnedEvent(int BallCount) : IEvent { public string EventName => "free_balls_earned"; }
public readonly record struct GoldenGoalStateChangedEvent(bool IsActive) : IEvent { public string EventName => "golden_goal_state_changed"; }

/// <summary>The exceptions are the shoot points that stay as they are.</summary>
public record struct FreezeStateChangedEvent(bool IsActive, int[] ExceptionShootPointIds) : IEvent { public readonly string EventName => "freeze_state_changed"; }
