// The time for which boards and risks that videos unlocked stay open. It begins with the first of them, and then all are locked again.
using Orvel.Services.Notifications;

namespace Orvel.Play;

internal sealed class BoardFeaturesTimer : IDisposable
{
    private readonly Func<bool> _canReset;
    private readonly Action _reset;
    private readonly CancellationToken _lifetime;
    private readonly Timer _timer;
    private bool _isResettingBoardFeatures;

    /// <param name="canReset">Nothing uses the board, and the screen would hear that another one is chosen.</param>
    /// <param name="reset">Takes back what videos unlocked.</param>
    public BoardFeaturesTimer(Func<bool> canReset, Action reset, CancellationToken lifetime)
    {
        _canReset = canReset;
        _reset = reset;
        _lifetime = lifetime;
        _timer = new Timer(OnTick, OnBoardFeaturesTimerOver);
    }

    private static AccountViewModel Account => GameManager.Instance.Account;

    /// <summary>All that videos have opened.</summary>
    private static long UnlockCount => Account.UnlockedBoardIndexByRisk.Concat(Account.UnlockedRiskFactorByBoard)
        .Append(Account.UnlockedBoardIndex).Append(Account.UnlockedRiskIndex).Sum(static index => Math.Max(0L, index));

    /// <summary>Goes on with a time that has begun. What ended while the game was closed stays open until the next video.</summary>
    public void Resume()
    {
        if (Account.BoardFeaturesRemainingTimeMs > 0)
            Restart();
    }

    /// <summary>The first unlock starts the time.</summary>
    public void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (!update.ContainsKeys(PlayerDataKeys.LastUnlockedBoardIndex, PlayerDataKeys.LastUnlockedRiskIndex, PlayerDataKeys.LastUnlockedBoardIndexByRisk, PlayerDataKeys.LastUnlockedRiskIndexByBoard))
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

    // The wall clock goes on while the computer sleeps, the timer doesn't.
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
        // What the game stores in its reset must not start the next countdown.
        _isResettingBoardFeatures = true;
        try
        {
            await Frame.Until(_canReset, _lifetime);
            long before = UnlockCount;
            _reset();
            // Some games leave everything open.
            if (UnlockCount < before)
                InGameNotification.AddWithLocalizationUnique("REWARDED.UNLOCKS_ENDED");
        }
        finally
        {
            _isResettingBoardFeatures = false;
        }
    }
}
