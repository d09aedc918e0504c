// What playing brings besides gems: experience, levels, a place on the boards; and the time for which unlocked choices stay open.
using System.Collections;
using Orvel.Services.Notifications;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private const double ScoreUpdateInterval = 15, SecondsWithoutRest = 30;

    private double _runningSince;
    private double _lastLeaderboardUpdateTime;
    private long _lastLeaderboardUpdatedScore;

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

    // Where plays overlap, the game of a busy player never comes to rest. His level-up comes when he stops tapping for a moment; what is under way goes on behind it.
    private IEnumerator ShowLevelUpInPause()
    {
        yield return Wait.Seconds(PauseOfTaps);
        yield return Wait.Until(() => Account.PendingLevelUpCount > 0 && Time.Game - _runningSince > SecondsWithoutRest && !IsPlayerAway);
        MakeNextOffer();
    }

    protected virtual void UpdateExperienceUI() => LevelBar?.Show(Account.Level, (float)Account.Experience / RequiredExpForLevelUp);

    /// <summary>Videos unlocked a board or a risk: from the first one on the time runs.</summary>
    protected virtual void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (CharacterManager != null && update.ContainsKeys(PlayerDataKeys.SelectedCharacterIndex))
            TryToUpdateConfig(true);
        if (!UseBoardFeatureResetting || !update.ContainsKeys(PlayerDataKeys.LastUnlockedBoardIndex, PlayerDataKeys.LastUnlockedRiskIndex, PlayerDataKeys.LastUnlockedBoardIndexByRisk, PlayerDataKeys.LastUnlockedRiskIndexByBoard))
            return;
        if (Account.BoardFeaturesRemainingTimeMs > 0 || CountUnlocks() == 0)
            return;
        long now = Time.UtcMilliseconds;
        long interval = Configs.BoardFeaturesResetIntervalMs;
        Store(PlayerDataKeys.NextBoardFeatureResetTime, interval > long.MaxValue - now ? long.MaxValue : now + interval);
    }

    // Nothing is taken out of the player's hands: what videos unlocked ends when he comes back after its time, and he is told.
    private void EndUnlocks()
    {
        int unlocks = CountUnlocks();
        if (!UseBoardFeatureResetting || unlocks == 0 || Account is not { NextBoardFeaturesResetTime: > 0, BoardFeaturesRemainingTimeMs: 0 })
            return;
        ProcessBoardFeatureResetting();
        if (CountUnlocks() < unlocks)
            TellOfEndedUnlocks().Forget("the notice of ended unlocks");
    }

    // When the boot screen has gone, and behind a word about the saved game.
    private static async Task TellOfEndedUnlocks()
    {
        await Frame.Delay(1.5);
        InGameNotification.AddWithLocalizationUnique("REWARDED.UNLOCKS_ENDED");
    }

    private static int CountUnlocks() =>
        Account.UnlockedBoardIndexByRisk.Concat(Account.UnlockedRiskFactorByBoard).Append(Account.UnlockedBoardIndex).Append(Account.UnlockedRiskIndex).Count(static index => index > 0);

    private static void Store(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();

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
