// Where the player stands in the chain. The first claim starts a period; after it the chain pauses, and then begins anew.
using Orvel.App.Models;
using Orvel.Play.Popups;

namespace Orvel.Meta.EndlessChain;

public sealed record ChainStep(EndlessChainStepModel Step, int Index, int TotalCount) : IEndlessChainItem;

public static class ChainCycle
{
    /// <summary>The phase, and the milliseconds until it ends.</summary>
    public static (ChainPhase Phase, long RemainingMs) Now
    {
        get
        {
            EndlessChainUsage usage = Usage;
            // A clock that was set back makes no period longer than it is meant to be.
            if (usage.ActivatedAt > Time.UtcMilliseconds)
                Store(usage = new EndlessChainUsage(usage.LastClaimedStepIndex, usage.FirstClaimedAt, Time.UtcMilliseconds));
            return Model.PhaseOf(usage);
        }
    }

    public static EndlessChainSegmentModel? Segment => EndlessChainModel.IsActive && Model.GetCurrentSegment().Segment is { Steps.Count: > 0 } segment ? segment : null;

    private static EndlessChainModel Model => GameConfigs.Instance.EndlessChainModel;
    private static EndlessChainUsage Usage => GameManager.Instance.Account.EndlessChainUsage;

    /// <summary>The step that comes so many claims after the next one.</summary>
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

    /// <summary>Moves on by one step. Its reward is owed from this frame on, and is the caller's to hand over.</summary>
    public static RewardArgs Claim(IEndlessChainItem item)
    {
        (EndlessChainUsage usage, long now) = (Usage, Time.UtcMilliseconds);
        int claimed = Math.Clamp(usage.LastClaimedStepIndex, -1, AccountViewModel.LargestCount) + 1;
        Store(usage.ActivatedAt <= 0 ? new EndlessChainUsage(claimed, now, now) : new EndlessChainUsage(claimed, usage.FirstClaimedAt, usage.ActivatedAt));
        var reward = new RewardArgs(item.Step.Rewards, adRewards: null, EconomyPlace.EndlessChain);
        reward.Hold();
        new EndlessChainItemClaimEvent(item).Raise();
        return reward;
    }

    /// <summary>Pays the step that is sold as a product. True when that was the next one, so that the chain moves on.</summary>
    public static bool TakeBoughtStep(string productId)
    {
        EndlessChainSegmentModel? segment = Segment;
        if (segment != null && StepAhead(segment, 0) is var front && IsSold(front.Step))
        {
            Claim(front).Collect(false);
            return true;
        }
        // Since it was bought the chain has begun anew, or the balance has led to another one.
        IEnumerable<EndlessChainStepModel> steps = Model.Segments.OrderByDescending(one => one == segment).SelectMany(static one => one.Steps);
        if (steps.FirstOrDefault(IsSold) is { } bought)
            new RewardArgs(bought.Rewards, adRewards: null, EconomyPlace.EndlessChain).Collect(false);
        return false;

        bool IsSold(EndlessChainStepModel step) => step.ClaimType == ClaimType.Purchase && step.ProductId == productId;
    }

    private static void Store(EndlessChainUsage usage) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.EndlessChainUsage, usage).Raise();
}
