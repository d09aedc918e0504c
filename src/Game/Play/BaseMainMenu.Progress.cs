// What playing brings besides gems: experience, levels, a place on the boards; and the time for which unlocked choices stay open.
using Orvel.Services.Notifications;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private const double ScoreUpdateInterval = 15;

    private double _lastLeaderboardUpdateTime;
    private long _lastLeaderboardUpdatedScore;
    private Timer _boardFeaturesTimer = null!;
    private bool _isResettingBoardFeatures;

    /// <summary>The last configured level is never left.</summary>
    public int RequiredExpForLevelUp => Configs.Levels.ElementAtOrDefault(Account.Level - 1)?.Experience ?? int.MaxValue;

    /// <summary>Grants experience; at most one level at a time, the rest counts towards the next.</summary>
    protected void ProgressExperience(int amount)
    {
        int total = (int)Math.Min((long)Account.Experience + amount, AccountViewModel.LargestCount);
        int required = RequiredExpForLevelUp;
        if (total >= required)
        {
            Store(PlayerDataKeys.Level, Account.Level + 1);
            Store(PlayerDataKeys.PendingLevelUpCount, Account.PendingLevelUpCount + 1);
            LevelBar?.AnimateLevelUp();
            total -= required;
        }
        Store(PlayerDataKeys.Experience, total);
        UpdateExperienceUI();
    }

    protected virtual void UpdateExperienceUI() => LevelBar?.Show(Account.Level, (float)Account.Experience / RequiredExpForLevelUp);

    /// <summary>Videos unlocked a board or a risk: from the first one on the time runs.</summary>
    protected virtual void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (CharacterManager != null && update.ContainsKeys(PlayerDataKeys.SelectedCharacterIndex))
            TryToUpdateConfig(true);
        if (!UseBoardFeatureResetting || !update.ContainsKeys(PlayerDataKeys.LastUnlockedBoardIndex, PlayerDataKeys.LastUnlockedRiskIndex, PlayerDataKeys.LastUnlockedBoardIndexByRisk, PlayerDataKeys.LastUnlockedRiskIndexByBoard))
            return;
        if (_isResettingBoardFeatures || Account.BoardFeaturesRemainingTimeMs > 0 || UnlockCount == 0)
            return;
        long now = Time.UtcMilliseconds;
        long interval = Configs.BoardFeaturesResetIntervalMs;
        Store(PlayerDataKeys.NextBoardFeatureResetTime, interval > long.MaxValue - now ? long.MaxValue : now + interval);
        RestartBoardFeaturesTimer();
    }

    /// <summary>All that videos have opened.</summary>
    private static long UnlockCount => Account.UnlockedBoardIndexByRisk.Concat(Account.UnlockedRiskFactorByBoard)
        .Append(Account.UnlockedBoardIndex).Append(Account.UnlockedRiskIndex).Sum(static index => Math.Max(0L, index));

    private static void Store(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();

    // What ended while the game was closed stays open until the next video.
    private void ResumeBoardFeaturesTimer()
    {
        if (UseBoardFeatureResetting && Account.BoardFeaturesRemainingTimeMs > 0)
            RestartBoardFeaturesTimer();
    }

    private void RestartBoardFeaturesTimer()
    {
        _boardFeaturesTimer.Stop();
        _boardFeaturesTimer.Start(Account.BoardFeaturesRemainingTimeMs);
    }

    // The wall clock goes on while the computer sleeps, the timer doesn't.
    private void OnBoardFeaturesTimerTick(Timer timer)
    {
        if (!timer.IsRunning || Account.BoardFeaturesRemainingTimeMs > 0)
            return;
        timer.Stop();
        OnBoardFeaturesTimerOver(timer);
    }

    private void OnBoardFeaturesTimerOver(Timer timer) => ResetBoardFeaturesAsync().Forget("locking boards and risks again");

    private async Task ResetBoardFeaturesAsync()
    {
        // What the game stores in its reset must not start the next countdown.
        _isResettingBoardFeatures = true;
        try
        {
            // A hidden screen wouldn't hear that the chosen board is another.
            await Frame.Until(() => !IsGameRunning && IsActive, Lifetime);
            long before = UnlockCount;
            ProcessBoardFeatureResetting();
            // Some games leave everything open.
            if (UnlockCount < before)
                InGameNotification.AddWithLocalizationUnique("REWARDED.UNLOCKS_ENDED");
        }
        finally
        {
            _isResettingBoardFeatures = false;
        }
    }

    private void SendScoreToLeaderboard()
    {
        if (Time.Real <= _lastLeaderboardUpdateTime + ScoreUpdateInterval)
            return;
        _lastLeaderboardUpdateTime = Time.Real;
        long score = Account.LeaderboardScore;
        if (score == _lastLeaderboardUpdatedScore)
            return;
        _lastLeaderboardUpdatedScore = score;
        LeaderboardManager.SetPlayerScoreAsync(score).Forget("sending the score");
        new LeaderboardScoreChangedEvent().Raise();
    }
}
