// Configuration of the features around the games: streak bar, skins, chest, chain of offers, daily reward, tutorials.
using Newtonsoft.Json;
using Orvel.Foundation;

namespace Orvel.App.Models;

/// <summary>
/// Holds the settings of the features around the games as data classes, filled from snake_case JSON
/// by way of JsonModel. Classes with constructor parameters also have a parameterless constructor,
/// which Json.NET uses before it sets the properties found in the JSON; a missing setting therefore
/// keeps its default. The chest, the chain of offers and the daily reward each hold a list of
/// segments, from which their other methods pick one by the player's gem balance. The chest looks
/// its segment up at each call, while the other two remember the last one found and report changes.
/// </summary>
public sealed class StreakBarModel(bool enabled, bool isStreak, int completionResetCount, List<StreakBarStepModel> steps) : JsonModel
{
    /// <summary>
    /// The constructor's argument doesn't pass through the property's setter, so the minimum of 1
    /// is applied here too.
    /// </summary>
    private int _completionResetCount = Math.Max(1, completionResetCount);

    public StreakBarModel() : this(false, false, 1, []) { }

    public bool Enabled { get; set; } = enabled;

    /// <summary>A failed round resets the bar.</summary>
    public bool IsStreak { get; set; } = isStreak;

    public List<StreakBarStepModel> Steps { get; set; } = steps;
    /// <summary>
    /// A configured 0 or -3 becomes 1, so readers can count on at least one completion.
    /// </summary>
    public int CompletionResetCount { get => _completionResetCount; set => _completionResetCount = Math.Max(1, value); }
}

public enum StreakRewardType { Step = 0, Gem = 1, Popup = 2 }

public sealed class StreakBarStepModel(StreakRewardType type, MenuType menuType, long reward) : JsonModel
{
    public StreakBarStepModel() : this(StreakRewardType.Step, MenuType.Main, 0) { }

    public StreakRewardType Type { get; set; } = type;

    /// <summary>The menu that a popup step opens.</summary>
    public MenuType MenuType { get; set; } = menuType;

    public long Reward { get; set; } = reward;
}

public sealed class SkinProgressionModel(bool enabled, List<SkinProgressionItemModel> skins) : JsonModel
{
    public SkinProgressionModel() : this(false, []) { }

    public bool Enabled { get; set; } = enabled;
    public List<SkinProgressionItemModel> Skins { get; set; } = skins;

    /// <summary>
    /// Returns the first match in list order if an id occurs twice, and null if there is none.
    /// </summary>
    public SkinProgressionItemModel? GetSkinById(int skinId) => Skins.Find(skin => skin.SkinId == skinId);
}

public sealed class SkinProgressionItemModel(int skinId, int targetUnlockLevel) : JsonModel
{
    public SkinProgressionItemModel() : this(0, 0) { }

    public int SkinId { get; set; } = skinId;
    public int TargetUnlockLevel { get; set; } = targetUnlockLevel;
}

public sealed partial class LuckyChestModel : JsonModel
{
    public List<LuckyChestSegment> Segments { get; set; } = [];
}

public sealed class LuckyChestSegment : SegmentByBalance
{
    /// <summary>
    /// Needs at least one entry, because GetNextIndex clamps to Count - 1 and Math.Clamp throws if
    /// that is -1. With 3 rewards and a last index of 5, the next index is 2.
    /// </summary>
    public List<ProductItem> Rewards { get; set; } = [];
}

public sealed partial class EndlessChainModel : JsonModel
{
    public long DurationMs { get; set; }
    /// <summary>
    /// Starts when DurationMs has run out. With a duration of 1 hour and an interval of 2, PhaseOf
    /// gives Interval 90 minutes after activation, with 90 minutes left, and DueForReset from 3
    /// hours on.
    /// </summary>
    public long IntervalMs { get; set; }

    /// <summary>Steps that are shown at once.</summary>
    public int ShownItemCount { get; set; }

    public List<EndlessChainSegmentModel> Segments { get; set; } = [];
}

public sealed class EndlessChainSegmentModel : SegmentByBalance
{
    public List<EndlessChainStepModel> Steps { get; set; } = [];
}

public enum ClaimType { Free = 0, RewardedVideo = 1, Purchase = 2 }

public sealed class EndlessChainStepModel : JsonModel
{
    public ClaimType ClaimType { get; set; }

    /// <summary>The store's product of a purchase step.</summary>
    public string ProductId { get; set; } = "";

    public List<ProductItem> Rewards { get; set; } = [];
}

public sealed partial class DailyRewardModel : RewardedClaimEnabledModel, ITimedFeatureModel
{
    public const long TwentyFourHoursMs = 86_400_000;

    /// <summary>
    /// On by default, so JSON without this setting leaves the daily reward enabled.
    /// </summary>
    public bool Enabled { get; set; } = true;
    public bool ShowButtonAlways { get; set; }
    public int PlayCountThreshold { get; set; }
    public long DurationMs { get; set; }
    public List<DailyRewardSegmentModel> Segments { get; set; } = [];
    public long CooldownMs { get; set; } = TwentyFourHoursMs;
    /// <summary>
    /// Code that uses the interface reads the cooldown as its interval; the JSON sets it through
    /// CooldownMs.
    /// </summary>
    long ITimedFeatureModel.IntervalMs => CooldownMs;
}

public sealed class DailyRewardSegmentModel : SegmentByBalance
{
    public List<DailyRewardDayModel> Days { get; set; } = [];
}

public sealed class DailyRewardDayModel : JsonModel
{
    public List<ProductItem> Rewards { get; set; } = [];
}

public enum DailyRewardState { Unlocked = 0, Current = 1, Locked = 2 }

/// <summary>What the calendar shows for one day.</summary>
public readonly record struct DailyRewardDayItemData(DailyRewardDayModel DayModel, int DayIndex, DailyRewardState State, bool CanClaimNow);

public enum TutorialType
{
    Play = 0,
    BoardSelection = 1,
    RiskSelection = 2,
    EarthTwistElement = 3,
    SaturnTwistElement = 4,
    MarsTwistElement = 5,
    RocketTwistElement = 6,
    BlackHoleTwistElement = 7,
    InstantRewardAndMoveBack = 8,
    ZiridurUzovIronHay = 9,
    BasketWithAds = 10,
    FirstStepTutorial = 11,
    FreePlay = 12,
    HabriseBet = 13,
    HeadOrTail = 14,
    PartialCollect = 15,
    Collect = 16,
    Rewind = 17,
    Leaderboard = 18,
    CardSwap = 19,
    SideBet = 20,
}

public sealed class TutorialsConfig(List<TutorialData> tutorialsData) : JsonModel
{
    public TutorialsConfig() : this([]) { }

    public List<TutorialData> TutorialsData { get; set; } = tutorialsData;
}

public sealed class TutorialData(TutorialType tutorialType, Dictionary<string, object>? properties, bool enabled) : JsonModel
{
    /// <summary>
    /// Without a type in the JSON, the entry stands for Play, but stays disabled unless the JSON
    /// enables it.
    /// </summary>
    public TutorialData() : this(TutorialType.Play, false) { }

    public TutorialData(TutorialType tutorialType, bool enabled) : this(tutorialType, null, enabled) { }

    public TutorialType TutorialType { get; set; } = tutorialType;
    /// <summary>
    /// Null unless configured. Json.NET reads whole numbers into object values as long, so a direct
    /// cast to int would throw.
    /// </summary>
    public Dictionary<string, object>? Properties { get; set; } = properties;
    public bool Enabled { get; set; } = enabled;
    public bool CanShowCloseButton { get; set; } = true;
    public bool AutoShow { get; set; } = true;
}
