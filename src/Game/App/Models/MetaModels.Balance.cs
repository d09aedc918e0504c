// Which part of the chest, the chain of offers and the daily reward holds for the player's balance.
namespace Orvel.App.Models;

public sealed partial class LuckyChestModel
{
    private static AccountViewModel Account => GameManager.Instance.Account;

    public LuckyChestSegment GetCurrentSegment() => Segments.GetSegmentForBalance(Account.SoftCurrencyBalance);

    /// <summary>Behind the last reward comes the last one again.</summary>
    public int GetNextIndex() => Math.Clamp(Account.LastLuckyChestIndex + 1, 0, GetCurrentSegment().Rewards.Count - 1);

    public ProductItem GetReward() => GetCurrentSegment().Rewards[GetNextIndex()];
}

public sealed partial class EndlessChainModel
{
    private readonly SegmentInForce<EndlessChainSegmentModel> _segment = new("EndlessChain segments are null or empty", "No valid segment found for current balance");

    public static bool IsActive => GameConfigs.Instance.EndlessChainModel.Segments.Count > 0;

    /// <summary>True when another segment holds than at the last call.</summary>
    public bool TryUpdateSegment() => _segment.TryUpdate(Segments);

    public (bool IsChanged, EndlessChainSegmentModel? Segment) GetCurrentSegment() => (TryUpdateSegment(), _segment.Current);
}

public sealed partial class DailyRewardModel
{
    private readonly SegmentInForce<DailyRewardSegmentModel> _segment = new("DailyReward segments are null or empty", "No valid DailyReward segment found for current balance");

    /// <summary>True when another segment holds than at the last call.</summary>
    public bool TryUpdateSegment() => _segment.TryUpdate(Segments);

    public (bool IsChanged, DailyRewardSegmentModel? Segment) GetCurrentSegment() => (TryUpdateSegment(), _segment.Current);

    /// <summary>How many days the calendar has for this player.</summary>
    public int GetVariantDayCount() => GetCurrentSegment().Segment?.Days.Count ?? 0;
}

/// <summary>Remembers the segment that holds; it stays when no other one does.</summary>
internal sealed class SegmentInForce<T>(string nothingConfigured, string noneForBalance) where T : SegmentByBalance
{
    public T? Current { get; private set; }

    public bool TryUpdate(List<T>? segments)
    {
        if (segments is not { Count: > 0 })
        {
            Logger.LogError(nothingConfigured);
            return false;
        }
        T? found = segments.FindSegmentForBalance(GameManager.Instance.Account.SoftCurrencyBalance);
        if (found == null)
            Logger.LogWarning(noneForBalance);
        if (found == null || found == Current)
            return false;
        Current = found;
        return true;
    }
}
