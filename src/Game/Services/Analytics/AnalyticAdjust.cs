// Tells the attribution service what came of a player that a campaign brought: purchases and earnings from ads.
using System.Globalization;
using Orvel.Platform;
using Orvel.Services.Ads;

namespace Orvel.Services.Analytics;

public sealed class AnalyticAdjust : IAnalytic
{
    public void LogPurchase(string productId, decimal price, string currencyCode, string orderId, string receipt, bool isProduction, StorePaths path) =>
        Track($"purchase revenue={price} {currencyCode} order={orderId}");

    public void SetPushToken(string pushToken) => Track("push token");

    public void OnAdRevenuePaidEvent(AdPaidArgs adPaidArgs) => Track(
        $"ad revenue source={GetAdRevenueSource(adPaidArgs.AdPlatform)} revenue={adPaidArgs.Value} {adPaidArgs.Currency} network={adPaidArgs.AdSource} unit={adPaidArgs.AdUnitName} placement={adPaidArgs.Placement}");

    public static string? GetAdRevenueSource(string? platform) => platform switch
    {
        "ApplovinMax" => "applovin_max_sdk",
        "AdMob" => "admob_sdk",
        _ => platform,
    };

    private static void Track(FormattableString report) => Track(report.ToString(CultureInfo.InvariantCulture));

    private static void Track(string report) => EventLog.Current.Write("attribution: " + report);
}
