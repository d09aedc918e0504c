// Configuration of the daily reward: a calendar of rewards, which depends on the player's gem balance.
namespace Orvel.App.Models;

public sealed class DailyRewardModel : RewardedClaimEnabledModel, ITimedFeatureModel
{
    public const long TwentyFourHoursMs = 86_400_000;

    private readonly ActiveSegment<DailyRewardSegmentModel> _segment =
        new("DailyReward segments are null or empty", "No valid DailyReward segment found for current balance");

    public bool Enabled { get; set; } = true;
    public bool ShowButtonAlways { get; set; }
    public int PlayCountThreshold { get; set; }
    public long DurationMs { get; set; }
    public List<DailyRewardSegmentModel> Segments { get; set; } = [];
    public long CooldownMs { get; set; } = TwentyFourHoursMs;
    long ITimedFeatureModel.IntervalMs => CooldownMs;

    /// <summary>Selects the reward calendar for the player's gem balance, and returns whether it has changed.</summary>
    public bool TryUpdateSegment() => _segment.TryUpdate(Segments);

    public (bool IsChanged, DailyRewardSegmentModel? Segment) GetCurrentSegment() => (TryUpdateSegment(), _segment.Current);

    public int GetVariantDayCount() => GetCurrentSegment().Segment?.Days.Count ?? 0;

    public override void Check() => Require(!Enabled || Segments.Count > 0);
}

public sealed class DailyRewardSegmentModel : SegmentByBalance
{
    public List<DailyRewardDayModel> Days { get; set; } = [];

    public override void Check() => Require(Days.Count is >= 1 and <= 100);
}

public sealed class DailyRewardDayModel : JsonModel
{
    public List<ProductItem> Rewards { get; set; } = [];
}

public enum DailyRewardState { Unlocked = 0, Current = 1, Locked = 2 }

/// <summary>One day of the daily reward calendar, as shown to the player.</summary>
public readonly record struct DailyRewardDayItemData(DailyRewardDayModel DayModel, int DayIndex, DailyRewardState State, bool CanClaimNow);
