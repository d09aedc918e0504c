// Configuration of the endless chain: offers that the player claims one after another.
namespace Orvel.App.Models;

public sealed class EndlessChainModel : JsonModel
{
    private readonly ActiveSegment<EndlessChainSegmentModel> _segment =
        new("EndlessChain segments are null or empty", "No valid segment found for current balance");

    public long DurationMs { get; set; }
    public long IntervalMs { get; set; }

    /// <summary>Number of the chain's offers that are visible at the same time.</summary>
    public int ShownItemCount { get; set; }

    public List<EndlessChainSegmentModel> Segments { get; set; } = [];

    public static bool IsActive => GameConfigs.Instance.EndlessChainModel.Segments.Count > 0;

    /// <summary>Selects the offers for the player's gem balance, and returns whether they have changed.</summary>
    public bool TryUpdateSegment() => _segment.TryUpdate(Segments);

    public (bool IsChanged, EndlessChainSegmentModel? Segment) GetCurrentSegment() => (TryUpdateSegment(), _segment.Current);

    public override void Check()
    {
        if (Segments.Count == 0)
            return;
        // With no duration, the chain would restart after every claim, giving its free reward again.
        Require(DurationMs > 0);
        Require(Segments.FindSegmentForBalance(0) != null, "steps for a balance of 0");
    }

    /// <summary>The current phase of the player's chain of offers, and the milliseconds until that phase ends.</summary>
    public (ChainPhase Phase, long RemainingMs) PhaseOf(EndlessChainUsage usage)
    {
        if (usage.ActivatedAt <= 0)
            return (ChainPhase.Fresh, 0);
        long remaining = usage.ActivatedAt + DurationMs - Time.UtcMilliseconds;
        if (remaining > 0)
            return (ChainPhase.Period, remaining);
        remaining += IntervalMs;
        return remaining > 0 ? (ChainPhase.Interval, remaining) : (ChainPhase.DueForReset, 0);
    }
}

public enum ChainPhase { Fresh, Period, Interval, DueForReset }

public sealed class EndlessChainSegmentModel : SegmentByBalance
{
    public List<EndlessChainStepModel> Steps { get; set; } = [];

    public override void Check() => Require(Steps.Count > 0);
}

public enum ClaimType { Free = 0, RewardedVideo = 1, Purchase = 2 }

public sealed class EndlessChainStepModel : JsonModel
{
    public ClaimType ClaimType { get; set; }

    /// <summary>Id of the store product, for a step that the player must buy.</summary>
    public string ProductId { get; set; } = "";

    public List<ProductItem> Rewards { get; set; } = [];
}

public interface IEndlessChainItem
{
    EndlessChainStepModel Step { get; }
    int Index { get; }
    int TotalCount { get; }
}

public readonly record struct EndlessChainItemClaimEvent(IEndlessChainItem Item) : IEvent { public string EventName => EventNames.EndlessChainItemClaimed; }
