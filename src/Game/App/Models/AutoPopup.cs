// The schedule of the popups that open automatically.
using Newtonsoft.Json;

namespace Orvel.App.Models;

/// <summary>The reasons why a popup opens automatically. The configuration calls these popups "auto_lb".</summary>
public enum AutoLBReason
{
    InterstitialAd = 0,
    RateUs = 1,
    RemoveAds = 2,
    DownloadVantor = 3,
    FortuneWheel = 4,
    RecommendedVersion = 5,
    LevelUp = 6,
    Leaderboard = 7,
    MoreApps = 8,
    LuckyChest = 9,
    EndlessChain = 10,
    AccountLinking = 11,
    CharacterSelection = 12,
    Tutorial = 13,
    Shield = 14,
    FreeBalls = 15,
    MultiplyGate = 16,
    Jackpot = 17,
    HyperDrive = 18,
    DailyReward = 19,
    NotificationPermission = 20,
    GoldenPin = 21,
    GrowingBubble = 22,
    TwinArrow = 23,
    NoLoss = 24,
}

public enum AutoLBReadyType { Time = 0, PlayCount = 1 }

/// <summary>The schedule of one automatic popup, and when this player last saw it.</summary>
public sealed class AutoPopupUserData : JsonModel
{
    [AnyValue] public AutoLBReason Reason { get; set; }
    [AnyValue] public AutoLBReadyType Type { get; set; }
    public long Interval { get; set; }
    public int InitialDelay { get; set; }

    /// <summary>Time or total rounds played (depending on Type) when it was last shown; 0 for never.</summary>
    [JsonProperty("lastShownTime")] public long LastShown { get; set; }

    public bool IsReady(long totalPlayCount) => Type switch
    {
        AutoLBReadyType.Time => IsTimeReady(),
        AutoLBReadyType.PlayCount => IsPlayCountReady(totalPlayCount),
        _ => throw new ArgumentOutOfRangeException(nameof(Type), Type, "Unknown kind of popup schedule."),
    };

    public bool IsTimeReady() => Time.UtcMilliseconds - LastShownBy(Time.UtcMilliseconds) > Interval && Time.Game * 1000 > InitialDelay;

    public bool IsPlayCountReady(long totalPlayCount) =>
        LastShownBy(totalPlayCount) > 0 ? totalPlayCount - LastShown >= Interval : totalPlayCount >= InitialDelay;

    public void Showed(long playCount) => LastShown = Type == AutoLBReadyType.Time ? Time.UtcMilliseconds : playCount;

    /// <summary>Restores LastShown, unless Type changed between time and rounds: the saved number would mean something else.</summary>
    public void OverrideData(AutoPopupUserData overridingData)
    {
        if (overridingData.Type == Type)
            LastShown = overridingData.LastShown;
    }

    private long LastShownBy(long now) => LastShown > now ? 0 : LastShown;
}
