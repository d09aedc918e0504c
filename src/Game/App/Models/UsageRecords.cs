// Saved records of used features; renaming a property would lose its value.
using Newtonsoft.Json;

namespace Orvel.App.Models;

/// <summary>
/// Holds keys for stored preferences, and records of the bonuses, rewarded plays, chain steps,
/// daily rewards and tutorials that a player has used. A record's parameterless constructor gives
/// the state before any use. ModelCheck first visits a record's members and then calls its Check,
/// which adds limits that the general pass leaves open, such as the lower limit of an int.
/// </summary>
public static class PrefsKeys
{
    public const string PushToken = "pt";
    public const string ScratchOnboarding = "sob";
    public const string ADSettingsKey = "ad_settings";
    public const string AutoLBUser = "auto_lb_user";

    public static class Account
    {
        public const string UserId = "user_id";
        public const string Properties = "user_properties";
    }

    public static class Inventory
    {
        public const string OwnedProducts = "owned_products";
    }
}

public sealed class BonusUsage(int spawnModelIndex, int barModelIndex, int spawnedCount, int collectedCount) : JsonModel
{
    public BonusUsage() : this(0, 0, 0, 0) { }

    public int SpawnModelIndex { get; set; } = spawnModelIndex;
    public int BarModelIndex { get; set; } = barModelIndex;
    public int SpawnedCount { get; set; } = spawnedCount;
    public int CollectedCount { get; set; } = collectedCount;

    /// <summary>
    /// ModelCheck lets an int be negative, so negative indexes and counts must be refused here; 0
    /// passes, as in a new record.
    /// </summary>
    public override void Check() => Require(SpawnModelIndex >= 0 && BarModelIndex >= 0 && SpawnedCount >= 0 && CollectedCount >= 0);

    /// <summary>
    /// Builds a new record and leaves this one unchanged. An argument that is null or left out
    /// keeps the current value, while 0 counts as a value: CopyWith(spawnedCount: 0) resets only
    /// that count.
    /// </summary>
    public BonusUsage CopyWith(int? spawnModelIndex = null, int? barModelIndex = null, int? spawnedCount = null, int? collectedCount = null) =>
        new(spawnModelIndex ?? SpawnModelIndex, barModelIndex ?? BarModelIndex, spawnedCount ?? SpawnedCount, collectedCount ?? CollectedCount);
}

public sealed class RewardedPlayUsage(int latestSegmentIndex, int remainingUsageCount, long lastUsageTimestamp) : JsonModel
{
    public RewardedPlayUsage() : this(-1, 0, 0) { }

    public int LatestSegmentIndex { get; set; } = latestSegmentIndex;
    public int RemainingUsageCount { get; set; } = remainingUsageCount;
    public long LastUsageTimestamp { get; set; } = lastUsageTimestamp;

    /// <summary>
    /// The index may be -1, its value in a new record. The timestamp needs just an upper limit
    /// here: its default is 0, so ModelCheck already refuses negative ones.
    /// </summary>
    public override void Check() =>
        Require(LatestSegmentIndex >= -1 && RemainingUsageCount >= 0 && LastUsageTimestamp <= ModelCheck.LatestTime);
}

public sealed class EndlessChainUsage(int lastClaimedStepIndex, long firstClaimedAt, long activatedAt) : JsonModel
{
    public EndlessChainUsage() : this(-1, 0, 0) { }

    public int LastClaimedStepIndex { get; set; } = lastClaimedStepIndex;
    public long FirstClaimedAt { get; set; } = firstClaimedAt;
    public long ActivatedAt { get; set; } = activatedAt;

    /// <summary>
    /// Comparing the later of the two times with the limit covers both.
    /// </summary>
    public override void Check() => Require(LastClaimedStepIndex >= -1 && Math.Max(FirstClaimedAt, ActivatedAt) <= ModelCheck.LatestTime);
}

public sealed class DailyRewardUsage(int lastClaimedDayIndex, long lastClaimedAt) : JsonModel
{
    public DailyRewardUsage() : this(-1, 0) { }

    public int LastClaimedDayIndex { get; set; } = lastClaimedDayIndex;
    public long LastClaimedAt { get; set; } = lastClaimedAt;

    public override void Check() => Require(LastClaimedDayIndex >= -1 && LastClaimedAt <= ModelCheck.LatestTime);
}

public sealed class TutorialProgression(List<TutorialType> completedTutorials) : JsonModel
{
    public TutorialProgression() : this([]) { }

    [JsonProperty("completedTutorials")] public List<TutorialType> CompletedTutorials { get; set; } = completedTutorials;
}
