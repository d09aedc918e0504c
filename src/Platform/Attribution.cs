// Stands in for the service that knows which campaign brought a player, and hears what came of it. Here nobody was brought by one.
using System.Globalization;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum AttributionEnvironment { Sandbox, Production }

/// <summary>With what the service is started.</summary>
public sealed record AttributionSettings(string AppToken, AttributionEnvironment Environment)
{
    public LogLevel LogLevel { get; init; }
    public bool IsSendingInBackgroundEnabled { get; init; }
    public bool IsDeferredDeeplinkOpeningEnabled { get; init; }
    public bool IsAdServicesEnabled { get; init; }
    public bool IsIdfaReadingEnabled { get; init; }

    /// <summary>Told who brought the player as soon as the service knows it, and whenever that changes.</summary>
    public Action<PlayerOrigin?>? AttributionChangedDelegate { get; init; }
}

/// <summary>What brought the player here.</summary>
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
    private const string ToldKey = "attribution_told";

    public static Attribution Current => Runtime.Get<Attribution>();

    /// <summary>Seconds until the first run learns where its player comes from.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 1;

    /// <summary>What it learns.</summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public PlayerOrigin? Answer { get; set; } = new("", "organic", "");

    public void Start(AttributionSettings settings) => StartAsync(settings).Forget("the origin of the player");

    // Tokens stay out of the log.
    public void TrackEvent(string token, double revenue, string currency, string transactionId) =>
        Write($"event revenue={revenue} {currency} transaction={transactionId}");

    public void SetPushToken(string token) => Write($"push token");

    public void TrackAdRevenue(AdRevenue earned) =>
        Write($"ad revenue source={earned.Source} revenue={earned.Revenue} {earned.Currency} network={earned.Network} unit={earned.Unit} placement={earned.Placement}");

    private static void Write(FormattableString line) => EventLog.Current.Write("attribution: " + line.ToString(CultureInfo.InvariantCulture));

    private async Task StartAsync(AttributionSettings settings)
    {
        PreferenceFile store = Runtime.Get<PreferenceFile>();
        if (store.GetInt(ToldKey) == 1)
            return;
        await Frame.DelayReal(AnswerTime);
        store.SetInt(ToldKey, 1);
        settings.AttributionChangedDelegate?.Invoke(Answer);
    }
}
