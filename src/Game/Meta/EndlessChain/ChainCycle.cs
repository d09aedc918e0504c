// The player's progress in the reward chain, which starts over after a limited time.
using Orvel.App.Models;
using Orvel.Play.Popups;

namespace Orvel.Meta.EndlessChain;

public sealed record ChainStep(EndlessChainStepModel Step, int Index, int TotalCount) : IEndlessChainItem;

public static class ChainCycle
{
    /// <summary>The reward chain's phase, and its remaining milliseconds; 0 for no limit.</summary>
    public static (ChainPhase Phase, long RemainingMs) Now
    {
        get
        {
            EndlessChainUsage usage = Usage;
            // If the system clock was set back, restart the chain's period, so that it doesn't last too long.
            if (usage.ActivatedAt > Time.UtcMilliseconds)
                Store(usage = new EndlessChainUsage(usage.LastClaimedStepIndex, usage.FirstClaimedAt, Time.UtcMilliseconds));
            return Model.PhaseOf(usage);
        }
    }

    public static EndlessChainSegmentModel? Segment =>
        EndlessChainModel.IsActive && Model.GetCurrentSegment().Segment is { Steps.Count: > 0 } segment ? segment : null;

    private static EndlessChainModel Model => GameConfigs.Instance.EndlessChainModel;
    private static EndlessChainUsage Usage => GameManager.Instance.Account.EndlessChainUsage;

    /// <param name="ahead">0 for the step that the player can claim next, 1 for the one after it, and so on.</param>
    public static ChainStep StepAhead(EndlessChainSegmentModel segment, int ahead)
    {
        int index = (int)((Math.Max(-1L, Usage.LastClaimedStepIndex) + 1 + ahead) % segment.Steps.Count);
        return new ChainStep(segment.Steps[index], index, segment.Steps.Count);
    }

    public static void CheckReset()
    {
        if (Now.Phase == ChainPhase.DueForReset)
            Store(new EndlessChainUsage());
    }

    /// <summary>Advances the chain by one step; the caller must pay the returned reward, directly or in a popup.</summary>
    public static RewardArgs Claim(IEndlessChainItem item)
    {
        EndlessChainUsage usage = Usage;
        long now = Time.UtcMilliseconds;
        int claimed = Math.Clamp(usage.LastClaimedStepIndex, -1, AccountViewModel.LargestCount) + 1;
        Store(usage.ActivatedAt <= 0
            ? new EndlessChainUsage(claimed, now, now)
            : new EndlessChainUsage(claimed, usage.FirstClaimedAt, usage.ActivatedAt));
        var reward = new RewardArgs(item.Step.Rewards, adRewards: null, EconomyPlace.EndlessChain);
        reward.Hold();
        new EndlessChainItemClaimEvent(item).Raise();
        return reward;
    }

    /// <summary>Pays the reward of a bought offer; false if it's no longer next in the chain.</summary>
    public static bool PayPurchasedStep(string productId)
    {
        EndlessChainSegmentModel? segment = Segment;
        ChainStep? next = segment == null ? null : StepAhead(segment, 0);
        if (next != null && IsSold(next.Step))
        {
            Claim(next).Collect(false);
            return true;
        }
        // The chain's configuration may have changed during the purchase, so look for the bought step in all segments.
        IEnumerable<EndlessChainStepModel> steps = Model.Segments
            .OrderByDescending(candidate => candidate == segment)
            .SelectMany(static candidate => candidate.Steps);
        if (steps.FirstOrDefault(IsSold) is { } bought)
            new RewardArgs(bought.Rewards, adRewards: null, EconomyPlace.EndlessChain).Collect(false);
        return false;

        bool IsSold(EndlessChainStepModel step) => step.ClaimType == ClaimType.Purchase && step.ProductId == productId;
    }

    private static void Store(EndlessChainUsage usage) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.EndlessChainUsage, usage).Raise();
}
