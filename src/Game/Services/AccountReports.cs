// Reports what happens to the account, and tells the player when it can't be read or saved.
using Orvel.Platform;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;

namespace Orvel.Services;

public static class AccountReports
{
    private const long BalanceReportIntervalMs = 10_000;

    /// <summary>After the account has loaded, so that it hears of each change first.</summary>
    public static void Follow(AccountViewModel account)
    {
        var balance = new IntervalEventSender<long>(BalanceReportIntervalMs, static gems => AnalyticFactory.Instance.BalanceUpdate((int)Math.Min(gems, int.MaxValue)));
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
        TellAsync(PrefsUtils.Store.DamageFound, "SAVE.DAMAGED").Forget("the notice of a damaged save");
        if (PlayerFile.Store.IsClosed)
            TellAsync(Task.CompletedTask, "SAVE.SETTINGS_CLOSED").Forget("the notice of settings that can't be opened");
    }

    // Once in a run, and not before the boot screen has gone.
    private static async Task TellAsync(Task found, string text)
    {
        await found;
        await Frame.Delay(1);
        InGameNotification.AddWithLocalizationUnique(text, 8);
    }
}
