// Locks boards and risk levels again some time after rewarded videos have unlocked them.
using Orvel.Services.Notifications;

namespace Orvel.Play;

internal sealed class BoardFeaturesTimer : IDisposable
{
    private readonly Func<bool> _canReset;
    private readonly Action _reset;
    private readonly CancellationToken _lifetime;
    private readonly Timer _timer;
    private bool _isResettingBoardFeatures;

    /// <param name="canReset">False while `reset` must wait: during a round or booster, or on another screen.</param>
    /// <param name="reset">Locks the boards and risk levels that videos had unlocked for a limited time.</param>
    public BoardFeaturesTimer(Func<bool> canReset, Action reset, CancellationToken lifetime)
    {
        _canReset = canReset;
        _reset = reset;
        _lifetime = lifetime;
        _timer = new Timer(OnTick, OnBoardFeaturesTimerOver);
    }

    private static AccountViewModel Account => GameManager.Instance.Account;

    /// <summary>Number of boards and risks unlocked by videos.</summary>
    private static long UnlockCount => Account.UnlockedBoardIndexByRisk.Concat(Account.UnlockedRiskFactorByBoard)
        .Append(Account.UnlockedBoardIndex).Append(Account.UnlockedRiskIndex).Sum(static index => Math.Max(0L, index));

    /// <summary>Continues the last session's countdown. If it ended while the game was closed, everything stays unlocked until the next countdown.</summary>
    public void Resume()
    {
        if (Account.BoardFeaturesRemainingTimeMs > 0)
            Restart();
    }

    /// <summary>When a video unlocks a board or risk level, starts the countdown to locking all of them again, unless it's already running.</summary>
    public void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        bool isUnlock = update.ContainsKeys(
            PlayerDataKeys.LastUnlockedBoardIndex, PlayerDataKeys.LastUnlockedRiskIndex,
            PlayerDataKeys.LastUnlockedBoardIndexByRisk, PlayerDataKeys.LastUnlockedRiskIndexByBoard);
        if (!isUnlock)
            return;
        if (_isResettingBoardFeatures || Account.BoardFeaturesRemainingTimeMs > 0 || UnlockCount == 0)
            return;
        long now = Time.UtcMilliseconds;
        long interval = GameConfigs.Instance.BoardFeaturesResetIntervalMs;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextBoardFeatureResetTime, interval > long.MaxValue - now ? long.MaxValue : now + interval).Raise();
        Restart();
    }

    public void Dispose() => _timer.Dispose();

    private void Restart()
    {
        _timer.Stop();
        _timer.Start(Account.BoardFeaturesRemainingTimeMs);
    }

    // The timer stops while the computer sleeps, so also check the system clock.
    private void OnTick(Timer timer)
    {
        if (!timer.IsRunning || Account.BoardFeaturesRemainingTimeMs > 0)
            return;
        timer.Stop();
        OnBoardFeaturesTimerOver(timer);
    }

    private void OnBoardFeaturesTimerOver(Timer timer) => ResetBoardFeaturesAsync().Forget("locking boards and risks again");

    private async Task ResetBoardFeaturesAsync()
    {
        // Ignore the events that locking raises: like unlocking, they would restart the countdown.
        _isResettingBoardFeatures = true;
        try
        {
            await Frame.Until(_canReset, _lifetime);
            long before = UnlockCount;
            _reset();
            // Tell the player only if boards or risks were really locked: some games never lock them.
            if (UnlockCount < before)
                InGameNotification.AddWithLocalizationUnique("REWARDED.UNLOCKS_ENDED");
        }
        finally
        {
            _isResettingBoardFeatures = false;
        }
    }
}
