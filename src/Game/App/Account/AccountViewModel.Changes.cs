// The part of the account that applies changes requested by events, and saves them.
using System.Globalization;
using Orvel.Platform;

namespace Orvel.App.Account;

/// <summary>Raised when the player has gained or spent gems. Place is the part of the game where that happened.</summary>
public readonly record struct GemsMovedEvent(long Amount, EconomyPlace Place) : IEvent;

/// <summary>Raised when the game can no longer be saved to disk.</summary>
public readonly record struct SaveRefusedEvent : IEvent;

public sealed partial class AccountViewModel
{
    /// <summary>
    /// Changes that only set the flag, such as a play count, wait for the timer to ask for a save;
    /// this interval is roughly the most that a crash can cost them.
    /// </summary>
    private const double SaveIntervalMs = 5000;
    private const long FirstGift = 1000;

    // Settings that all games share: muting one game mutes them all.
    private static readonly string[] s_sharedKeys =
    [
        PlayerDataKeys.SoundSetting,
        PlayerDataKeys.VibrationSetting,
        PlayerDataKeys.CountryCode,
        PlayerDataKeys.IsNameSet,
    ];

    /// <summary>
    /// Null until initialization has attached WriteChanges to the store, which is how Dispose knows
    /// whether there is a handler to detach.
    /// </summary>
    private Timer? _saveTimer;
    /// <summary>
    /// True while memory holds changes that WriteChanges hasn't yet passed to both services.
    /// </summary>
    private bool _anyDataChanged;
    /// <summary>
    /// The outcome of the last timer tick, so that a lasting failure is reported once.
    /// </summary>
    private bool _hasReportedSaveFailure;

    public async Task InitializeAccountAsync()
    {
        // Load before anything else: the steps below read saved values, and a handler such as
        // OnPlay would otherwise count up from a default.
        await _account.InitializeAsync();
        if (_account.HasDifferentBackup)
            ReadEveryValue();
        LoadSharedValues();
        // Copied once, because TryClaimFirstSessionReward clears the saved flag while the rest of
        // this session still needs to know.
        IsFirstSession = Get(PlayerDataKeys.FirstSession, true);
        SubscribeListeners();
        PrefsUtils.Store.Saving += WriteChanges;
        _saveTimer = new Timer(SaveIntervalMs, 0, onTimeOver: OnTimeOver);
        _saveTimer.Start();
    }

    /// <summary>
    /// Until this has finished too, WriteChanges writes nothing, not even account values.
    /// </summary>
    public Task InitializeInventoryAsync() => _inventory.InitializeAsync();

    /// <summary>Gives a new player the first gems.</summary>
    public void TryClaimFirstSessionReward()
    {
        // Call this only after the inventory is loaded: before that, GetProduct returns null for
        // long-time players as well, and they would get the gift again.
        if (!IsFirstSession)
            return;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.FirstSession, false).Raise();
        // Anyone who has ever owned gems isn't new, even if the saved flag was lost.
        IsFirstSession = _inventory.GetProduct(ProductType.Gem) == null;
        // Calls the handler directly instead of raising the event, so other subscribers to
        // GemPurchasedEvent don't take the gift for a purchase. They can still see it through the
        // inventory's own update event.
        if (IsFirstSession)
            OnGemPurchased(new GemPurchasedEvent(RemoteConfigManager.GetConfig(RemoteConfigKeys.StartingGem, FirstGift), EconomyPlace.Welcome));
    }

    /// <summary>Grants a purchase and saves it before returning, so the store may mark the order as delivered.</summary>
    public void OnPurchaseComplete(PurchaseCompleteArgs purchase)
    {
        Logger.LogInfo($"OnPurchaseComplete: {purchase}", "IAP");
        // Without a product, nothing is granted, announced or saved.
        if (purchase.Product is not { } product)
            return;
        var completed = new PurchaseCompletedEvent(purchase);
        completed.Raise();
        _inventory.CreateOperation().AddItems(product.Items).WithReason(completed).WithPlace(EconomyPlace.Purchase).Execute();
        // The inventory update caused by the grant asks only for a background save, which could
        // come after this method returns.
        SaveData(isSync: true);
    }

    /// <summary>Saves the account to disk.</summary>
    /// <param name="isSync">True to save before returning, including records changed in place; false to save in the background after this frame.</param>
    public void SaveData(bool isSync)
    {
        // A record changed in place never passes through Write, so the flag may still be false,
        // and WriteChanges would then skip the save.
        _anyDataChanged |= isSync;
        if (isSync)
            PrefsUtils.Store.Flush();
        else
            PrefsUtils.Store.SaveSoon();
    }

    public void Dispose()
    {
        // Must come before the account is disposed and the handlers are removed, while both
        // services still hold the latest values.
        WriteChanges();
        _saveTimer?.Dispose();
        _account.Dispose();
        // The timer is created right after the handler is attached, so no timer means nothing to
        // detach.
        if (_saveTimer != null)
            PrefsUtils.Store.Saving -= WriteChanges;
        UnsubscribeListeners();
    }

    private void WriteChanges()
    {
        // Saving before both have loaded would replace saved data with incomplete data. The flag
        // stays set in that case, so a later save picks up the changes.
        if (!_anyDataChanged || !_account.IsLoaded || !_inventory.IsLoaded)
            return;
        // Save both together, or a crash could let the player claim a reward twice.
        _account.Save();
        _inventory.Save();
        // Cleared last: if either save throws, the changes still count as unsaved and are tried
        // again.
        _anyDataChanged = false;
    }

    private void OnTimeOver(Timer timer)
    {
        if (_anyDataChanged)
            SaveData(isSync: false);
        timer.Start(SaveIntervalMs);
        bool isRefused = PrefsUtils.Store.HasSaveFailed;
        // Reports only the change from working to failing. If five ticks find ok, failed, failed,
        // ok, failed, the event is raised at the second and the fifth.
        if (isRefused && !_hasReportedSaveFailure)
            new SaveRefusedEvent().Raise();
        _hasReportedSaveFailure = isRefused;
    }

    /// <summary>
    /// Every subscription needs its counterpart in UnsubscribeListeners; otherwise the shared bus
    /// would keep calling this object after Dispose.
    /// </summary>
    private void SubscribeListeners()
    {
        Observer bus = Observer.Instance;
        bus.Get<GemPurchasedEvent>().SubscribePrimary(OnGemPurchased);
        bus.Get<GemSpentEvent>().SubscribePrimary(OnGemSpent);
        bus.Get<PlayerDataUpdateRequestEvent>().Subscribe(OnPlayerDataUpdate);
        bus.Get<InventoryUpdateEvent>().Subscribe(OnInventoryUpdate);
        bus.Get<BalanceChangedEvent>().Subscribe(OnBalanceChanged);
        bus.Get<LeaderboardResetEvent>().Subscribe(ResetLeaderboardScore);
        bus.Get<LoginCompletedEvent>().Subscribe(OnLoginSucceed);
        bus.Get<PlayEvent>().Subscribe(OnPlay);
        bus.Get<SpecialWheelSpanEvent>().Subscribe(OnSpecialWheelSpan);
        bus.Get<RewardedVideoCompleteEvent>().Subscribe(OnVideoCompleted);
    }

    private void UnsubscribeListeners()
    {
        Observer bus = Observer.Instance;
        bus.Get<GemPurchasedEvent>().Unsubscribe(OnGemPurchased);
        bus.Get<GemSpentEvent>().Unsubscribe(OnGemSpent);
        bus.Get<PlayerDataUpdateRequestEvent>().Unsubscribe(OnPlayerDataUpdate);
        bus.Get<InventoryUpdateEvent>().Unsubscribe(OnInventoryUpdate);
        bus.Get<BalanceChangedEvent>().Unsubscribe(OnBalanceChanged);
        bus.Get<LeaderboardResetEvent>().Unsubscribe(ResetLeaderboardScore);
        bus.Get<LoginCompletedEvent>().Unsubscribe(OnLoginSucceed);
        bus.Get<PlayEvent>().Unsubscribe(OnPlay);
        bus.Get<SpecialWheelSpanEvent>().Unsubscribe(OnSpecialWheelSpan);
        bus.Get<RewardedVideoCompleteEvent>().Unsubscribe(OnVideoCompleted);
    }

    private void OnGemPurchased(GemPurchasedEvent purchase) =>
        _inventory.CreateOperation().AddItems(purchase.Items).WithReason(purchase).WithPlace(purchase.Place).Execute();

    /// <summary>
    /// Spending more than the balance takes only what is there: 300 from a balance of 100 leaves 0,
    /// and the update event then reports 100.
    /// </summary>
    private void OnGemSpent(GemSpentEvent spending) =>
        _inventory.CreateOperation().SubtractItems(spending.Items).WithReason(spending).WithPlace(spending.Place).Execute();

    private void OnSpecialWheelSpan(SpecialWheelSpanEvent spin) =>
        _inventory.CreateOperation()
            .SubtractItems([new ProductItem(ProductType.SpecialWheel, 1)])
            .WithReason(spin).WithPlace(EconomyPlace.SpecialWheel).Execute();

    // A crash mustn't lose what the video has unlocked.
    private void OnVideoCompleted(RewardedVideoCompleteEvent video) => SaveData(isSync: false);

    /// <summary>
    /// Doesn't store the value itself: the account service subscribes to the same event and does
    /// that. This handler marks the change for saving and copies shared settings to the file that
    /// all games read.
    /// </summary>
    private void OnPlayerDataUpdate(PlayerDataUpdateRequestEvent request)
    {
        _anyDataChanged = true;
        if (s_sharedKeys.Contains(request.Key))
            PlayerFile.Store.SetText(request.Key, Convert.ToString(request.Value, CultureInfo.InvariantCulture) ?? "");
    }

    /// <summary>
    /// Shared values win over the account's own. They arrive as text, such as "True", which the
    /// account converts when a bool is requested; an empty text counts as not set and leaves the
    /// account's value alone.
    /// </summary>
    private void LoadSharedValues()
    {
        foreach (string key in s_sharedKeys)
            if (PlayerFile.Store.GetText(key) is { Length: > 0 } value)
                Write(key, value);
    }

    private void OnInventoryUpdate(InventoryUpdateEvent update)
    {
        _anyDataChanged = true;
        SaveData(isSync: false);
        if (!update.ContainsProduct(ProductType.Gem))
            return;
        // Gains and losses are announced separately: an operation that adds 500 gems and takes 200
        // raises 500 and -200, not 300.
        AnnounceGems(update, OperationType.Add, 1);
        AnnounceGems(update, OperationType.Subtract, -1);
    }

    private static void AnnounceGems(InventoryUpdateEvent update, OperationType operation, int sign)
    {
        long amount = 0;
        foreach (InventoryTransaction transaction in update.Transactions)
            if (transaction.ProductType == ProductType.Gem && transaction.Operation == operation)
                amount += transaction.Amount;
        // Also skips a subtraction that found no gems left to take.
        if (amount <= 0)
            return;
        new BalanceChangedEvent(sign * amount).Raise();
        new GemsMovedEvent(sign * amount, update.Place).Raise();
    }

    /// <summary>
    /// Losses lower the score too: at 700, a change of -200 leaves 500.
    /// </summary>
    private void OnBalanceChanged(BalanceChangedEvent change) =>
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LeaderboardScore, LeaderboardScore + change.Amount).Raise();

    private void ResetLeaderboardScore(LeaderboardResetEvent reset)
    {
        // In a player's first season, earlier wins count too: don't reset the score.
        if (LeaderboardVersionID.Length > 0)
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.LeaderboardScore, 0L).Raise();
        // Must follow the check above, which needs the old version: an empty one means that no
        // season has been stored yet.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LeaderboardVersionID, reset.VersionId).Raise();
    }

    private void OnLoginSucceed(LoginCompletedEvent login)
    {
        if (!login.IsSuccess)
            return;
        // Only the first successful sign-in of a session sets this, since the saved date is
        // overwritten just below. The fallback of 10 ticks differs from the default date, so a
        // player without a saved date also counts as set, and a second sign-in doesn't replace it.
        // Clamping keeps a damaged number from making the constructor throw.
        if (LastLoginDateTime == default)
            LastLoginDateTime = new DateTime(Math.Clamp(Get(PlayerDataKeys.LastLoginDate, 10L), 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
        Write(PlayerDataKeys.LastLoginDate, Time.UtcNow.Ticks);
        if (login is { IsAccountLinking: true, AuthType: AuthenticationType.Google })
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.IsPlayGamesLinked, true).Raise();
    }

    private void OnPlay(PlayEvent play) => Write(PlayerDataKeys.TotalPlayCount, TotalPlayCount + 1);

    /// <summary>
    /// Raises no event, so unlike an update request it neither reaches other subscribers nor copies
    /// shared settings. It also requests no save: the timer does that.
    /// </summary>
    private void Write(string key, object value)
    {
        _account.UpdateProperty(key, value);
        _anyDataChanged = true;
    }
}
