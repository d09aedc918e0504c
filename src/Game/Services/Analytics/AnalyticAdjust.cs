// Reports purchases and ad revenue, to link them to the campaign that brought the player.
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Services.Ads;

namespace Orvel.Services.Analytics;

/// <summary>
/// Starts the attribution service when it is created, then passes it purchases, push tokens and ad
/// revenue. AnalyticFactory builds this object and calls it for each report; a report that has no
/// method here ends in the empty default of IAnalytic. In the other direction, the service calls
/// OnAttributionChanged, which sends the player's campaign through AnalyticFactory to the other
/// analytics services.
/// </summary>
public sealed class AnalyticAdjust : IAnalytic
{
    public AnalyticAdjust() => Attribution.Current.Start(new AttributionSettings(Settings.AppToken, AttributionEnvironment.Production)
    {
        LogLevel = LogLevel.Error,
        IsSendingInBackgroundEnabled = false,
        IsDeferredDeeplinkOpeningEnabled = true,
        IsAdServicesEnabled = true,
        IsIdfaReadingEnabled = true,
        AttributionChangedDelegate = OnAttributionChanged,
    });

    private static AdjustBuildConfigs Settings => GameConfigs.Instance.Adjust;

    public void LogPurchase(string productId, decimal price, string currencyCode, string orderId, string receipt, bool isProduction, StorePaths path) =>
        Attribution.Current.TrackEvent(Settings.LogPurchase, (double)price, currencyCode, orderId);

    public void SetPushToken(string pushToken) => Attribution.Current.SetPushToken(pushToken);

    public void OnAdRevenuePaidEvent(AdPaidArgs adPaidArgs) => Attribution.Current.TrackAdRevenue(
        new AdRevenue(GetAdRevenueSource(adPaidArgs.AdPlatform), adPaidArgs.Value, adPaidArgs.Currency)
        {
            Network = adPaidArgs.AdSource,
            Unit = adPaidArgs.AdUnitName,
            Placement = adPaidArgs.Placement,
        });

    /// <summary>
    /// The match is case-sensitive: "AdMob" becomes "admob_sdk", but "admob" stays as it is. Null
    /// and unlisted names also pass unchanged.
    /// </summary>
    public static string? GetAdRevenueSource(string? platform) => platform switch
    {
        "ApplovinMax" => "applovin_max_sdk",
        "AdMob" => "admob_sdk",
        _ => platform,
    };

    public void OnAttributionChanged(PlayerOrigin? attribution)
    {
        if (attribution == null)
        {
            Log.Warning("Attribution callback returned null.");
            return;
        }
        // The attributes go out before the event is raised, so its subscribers run after the
        // campaign has been passed on.
        AnalyticFactory.Instance.SetAttributes(attribution.Campaign, attribution.Network, attribution.AdGroup);
        new AdjustAttributionChangedEvent().Raise();
    }
}
