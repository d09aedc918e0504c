// Simulates the service that tracks which ad campaign brought a player, and what the player spends.
using System.Globalization;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum AttributionEnvironment { Sandbox, Production }

public sealed record AttributionSettings(string AppToken, AttributionEnvironment Environment)
{
    public LogLevel LogLevel { get; init; }
    public bool IsSendingInBackgroundEnabled { get; init; }
    public bool IsDeferredDeeplinkOpeningEnabled { get; init; }
    public bool IsAdServicesEnabled { get; init; }
    public bool IsIdfaReadingEnabled { get; init; }

    /// <summary>Called as soon as it is known which ad campaign the player came from.</summary>
    public Action<PlayerOrigin?>? AttributionChangedDelegate { get; init; }
}

/// <summary>The ad campaign that a player came from.</summary>
public sealed record PlayerOrigin(string Campaign, string Network, string AdGroup);

public sealed record AdRevenue(string? Source, double Revenue, string? Currency)
{
    public string? Network { get; init; }
    public string? Unit { get; init; }
    public string? Placement { get; init; }
}

[JsonObject(MemberSerialization.OptIn)]
public sealed class Attribution
{
    private const string ReportedKey = "attribution_told";

    public static Attribution Current => Runtime.Get<Attribution>();

    /// <summary>How long the simulated service takes to find out which ad brought the player, in seconds.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 1;

    /// <summary>The ad campaign that the simulated service reports; by default, the player came without an ad.</summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public PlayerOrigin? Answer { get; set; } = new("", "organic", "");

    public void Start(AttributionSettings settings) => StartAsync(settings).Forget("the origin of the player");

    // Leaves the token out of the log, because players may send their logs to others.
    public void TrackEvent(string token, double revenue, string currency, string transactionId) =>
        Write($"event revenue={revenue} {currency} transaction={transactionId}");

    public void SetPushToken(string token) => Write($"push token");

    public void TrackAdRevenue(AdRevenue ad) =>
        Write($"ad revenue source={ad.Source} revenue={ad.Revenue} {ad.Currency} network={ad.Network} unit={ad.Unit} placement={ad.Placement}");

    private static void Write(FormattableString line) => EventLog.Current.Write("attribution: " + line.ToString(CultureInfo.InvariantCulture));

    private async Task StartAsync(AttributionSettings settings)
    {
        PreferenceFile store = Runtime.Get<PreferenceFile>();
        if (store.GetInt(ReportedKey) == 1)
            return;
        await Frame.DelayReal(AnswerTime);
        store.SetInt(ReportedKey, 1);
        settings.AttributionChangedDelegate?.Invoke(Answer);
    }
}
