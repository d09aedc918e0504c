// Reports account changes to analytics, and warns the player if saving fails.
using Orvel.Platform;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;

namespace Orvel.Services;

public static class AccountReports
{
    private const long BalanceReportIntervalMs = 10_000;

    /// <summary>Starts reporting; the account must already listen to events, or its old values would be reported.</summary>
    public static void Start(AccountViewModel account)
    {
        var balance = new IntervalEventSender<long>(
            BalanceReportIntervalMs, static gems => AnalyticFactory.Instance.BalanceUpdate((int)Math.Min(gems, int.MaxValue)));
        Observer bus = Observer.Instance;
        bus.Get<GemsMovedEvent>().Subscribe(moved =>
        {
            balance.Send(account.SoftCurrencyBalance);
            AnalyticFactory.Instance.BalanceChange(moved.Amount, StringUtils.ToLowerEnglish(ProductType.Gem), StringUtils.ToSnakeCase(moved.Place.ToString()));
        });
        bus.Get<PlayerDataUpdateRequestEvent>().Subscribe(request =>
        {
            if (request.Key == PlayerDataKeys.Level)
                AnalyticFactory.Instance.LevelUp(account.Level);
        });
        bus.Get<SaveRefusedEvent>().Subscribe(static _ => InGameNotification.AddWithLocalizationUnique("SAVE.REFUSED"));
        NotifyAsync(PrefsUtils.Store.DamageFound, "SAVE.DAMAGED").Forget("the notice of a damaged save");
        if (PlayerFile.Store.IsUnavailable)
            NotifyAsync(Task.CompletedTask, "SAVE.SETTINGS_CLOSED").Forget("the notice of settings that can't be opened");
    }

    // Shows a notice once a problem with the save is found.
    private static async Task NotifyAsync(Task found, string text)
    {
        await found;
        // Give the boot screen time to close, or it would cover the notice.
        await Frame.Delay(1);
        InGameNotification.AddWithLocalizationUnique(text, showTime: 8);
    }
}
