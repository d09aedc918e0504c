// Names of events in logs and reports, which must never change: reporting tools rely on them.
namespace Orvel.Foundation;

/// <summary>
/// Holds the strings that identify events outside the code, one constant for each kind of event.
/// The event types that implement IEvent return these constants from their EventName properties, so
/// code that logs or reports an event can read its name without knowing its type. The strings are
/// separate from the identifiers: a constant can be renamed, but its string has to stay as it is.
/// Constants are copied into the code that uses them at compile time, so assemblies that refer to
/// them must be rebuilt after a change.
/// </summary>
public static class EventNames
{
    // Events of the account and the economy
    public const string GemPurchased = "gem_purchased";
    public const string GemSpent = "gem_spent";
    public const string InventoryUpdate = "inventory_update";
    /// <summary>
    /// BalanceChangedEvent sends this for gains and losses alike, and the sign of its Amount tells
    /// them apart: spending 50 gems gives -50.
    /// </summary>
    public const string BalanceChange = "balance_change";
    /// <summary>
    /// The string lacks the constant's last word, so search logs for player_data_update.
    /// </summary>
    public const string PlayerDataUpdateRequest = "player_data_update";
    public const string PurchaseCompleted = "purchase_completed";
    public const string SpecialWheelSpan = "special_wheel_span";
    public const string LeaderboardScoreChanged = "leaderboard_score_changed";
    public const string LeaderboardRankChanged = "leaderboard_rank_changed";
    public const string LeaderboardReset = "leaderboard_reset";

    // Events of services, configuration and navigation
    public const string AuthenticationSucceed = "authentication_succeed";
    public const string LoginSucceed = "login_succeed";
    public const string AdjustAttributionChanged = "adjust_attribution_changed";
    public const string RewardedVideoRequested = "rewared_video_requested";
    public const string RewardedVideoCompleted = "rewared_video_completed";
    public const string NotificationPermissionResponse = "notification_permission_response";
    public const string RemoteConfigSynced = "remote_config_synced";
    /// <summary>
    /// Concerns the running game's own configuration, while remote_config_synced follows a reload
    /// of the whole game's configuration.
    /// </summary>
    public const string MachineConfigChanged = "machine_config_changed";
    public const string MachineReady = "machine_ready";
    public const string MenuChanged = "menu_changed";
    public const string SelectedCityChanged = "selected_city_changed";
    public const string TutorialStarted = "tutorial_started";
    public const string TutorialCompleted = "tutorial_completed";
    public const string GameAchievement = "game_achievement";

    // Events of bets, boards, risk levels and rounds
    public const string SelectedBetIndexChanged = "selected_bet_index_changed";
    public const string BoardIndexChanged = "board_index_changed";
    /// <summary>
    /// RiskFactorChangedEvent carries an index, not the factor itself, as do the RiskIndex values
    /// of PlayEvent and FinishEvent.
    /// </summary>
    public const string RiskFactorChanged = "risk_factor_changed";
    public const string RewardedSelectorUnlocked = "rewarded_selector_unlocked";
    public const string RewardedPlayEarned = "rewarded_play_earned";
    public const string RewardedFeatureEarned = "rewarded_feature_earned";
    public const string Play = "play";
    /// <summary>
    /// Closes the round that "play" opened. FinishEvent gives the win both in gems and as a
    /// multiple of the whole bet: a bet of 100 that wins 250 has a multiplier of 2.5. After a loss,
    /// don't rely on the multiplier.
    /// </summary>
    public const string Finish = "finish";
    public const string GameStateChanged = "game_state_changed";
    /// <summary>
    /// The string starts with "runner_", which the constant's name doesn't show.
    /// </summary>
    public const string CharacterChange = "runner_character_change";
    public const string ShakeRequest = "shake_request";
    /// <summary>
    /// Sent for won and lost boards alike, so check IsWon in MineBoardCompletedEvent before
    /// counting wins.
    /// </summary>
    public const string MineBoardCompleted = "mine_board_completed";
    public const string MineSegmentChanged = "mine_segment_changed";
    public const string TimedFeatureStateChanged = "timed_feature_state_changed";

    // Events of individual games
    public const string PlinkoPlay = "plinko_play";
    public const string PlinkoCompleted = "plinko_completed";
    public const string SlotCollectedChip = "slot_collected_chip";
    public const string BonusCollect = "bonus_collect";
    public const string PenaltyShootRequest = "penalty_shoot_request";
    public const string PenaltyShootComplete = "penalty_shoot_complete";
    public const string PenaltyShootGoal = "penalty_shoot_goal";
    public const string StreakUpdate = "streak_update";
    /// <summary>
    /// RunnerJumpEvent also has this name when its IsSuccessful is false, so counting the name
    /// counts attempts.
    /// </summary>
    public const string RunnerJumped = "runner_jumped";
    public const string RunnerRespawn = "runner_respawn";
    public const string RunnerRestart = "runner_restart";
    public const string RunnerDied = "runner_died";
    public const string FlightStarted = "flight_started";
    public const string FlyAway = "fly_away";
    public const string FlightCompleted = "flight_completed";
    public const string ScratchRequested = "scratch_requested";
    public const string ScratchStart = "scratch_start";
    public const string ScratchCardCompleted = "scratch_card_completed";
    public const string ScratchSegmentChanged = "scratch_segment_changed";
    public const string CardMovedNext = "card_moved_next";
    public const string UnableToMoveNext = "unable_to_move_next";
    public const string BlackjackTurnChanged = "blackjack_turn_changed";
    public const string BlackjackRoundResolved = "blackjack_round_resolved";
    public const string TwisterCompleted = "twister_completed";
    public const string HyperDriveEarned = "hyper_drive_earned";
    public const string ArrowRushFeaturesRefreshed = "arrow_rush_features_refreshed";
    public const string NoLossEarned = "no_loss_earned";
    public const string TwinArrowEarned = "twin_arrow_earned";
    public const string GrowingBubbleEarned = "growing_bubble_earned";
    public const string GoldenPinEarned = "golden_pin_earned";

    // Events of boosters, rewards and wheels
    public const string ShieldEarned = "shield_earned";
    public const string ShieldStateChanged = "shield_state_changed";
    public const string JackpotEarned = "jackpot_earned";
    public const string JackpotClosed = "jackpot_closed";
    public const string MultiplyGateEarned = "multiply_gate_earned";
    /// <summary>
    /// The plural matters when filtering logs: the prefix "multiply_gate_" finds
    /// multiply_gate_earned but not this name.
    /// </summary>
    public const string MultiplyGatesClosed = "multiply_gates_closed";
    public const string FreeBallsEarned = "free_balls_earned";
    public const string GoldenGoalStateChanged = "golden_goal_state_changed";
    public const string FreezeStateChanged = "freeze_state_changed";
    public const string DailyRewardClaimed = "daily_reward_claimed";
    public const string EndlessChainItemClaimed = "endless_chain_item_claimed";
    public const string FortuneWheel = "fortune_wheel";
    public const string LuckyChest = "lucky_chest";
}
