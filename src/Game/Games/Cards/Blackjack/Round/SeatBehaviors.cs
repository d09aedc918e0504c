// Who decides for a seat: the player with his buttons, a bot by a small table, the dealer by his rule.
namespace Orvel.Games.Cards.Blackjack;

public enum BlackjackAction { Hit = 0, Stand = 1, DoubleDown = 2, Split = 3, Swap = 4 }

public interface ISeatBehavior
{
    bool IsDealer { get; }

    /// <param name="dealerUpCardId">-1 while the dealer shows none.</param>
    Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken);
}

public sealed class BotPlayerBehavior : ISeatBehavior
{
    public const float MinThinkSeconds = 0.5f, MaxThinkSeconds = 1.1f;
    public const int HardStandThreshold = 17, SoftStandThreshold = 18, WeakDealerStandThreshold = 12;

    public bool IsDealer => false;

    public static BlackjackAction Decide(BlackjackHand hand, int dealerUpCardId)
    {
        bool isDealerWeak = DealerUpValue(dealerUpCardId) is >= 2 and <= 6;
        int enough = hand.IsSoft ? SoftStandThreshold : isDealerWeak ? WeakDealerStandThreshold : HardStandThreshold;
        return hand.CanHit && hand.BestValue < enough ? BlackjackAction.Hit : BlackjackAction.Stand;
    }

    /// <summary>An ace is 11 here, and 0 no card.</summary>
    public static int DealerUpValue(int dealerUpCardId) =>
        dealerUpCardId < 0 ? 0 : BlackjackHandUtils.IsAce(dealerUpCardId) ? BlackjackHandUtils.AceHighValue : BlackjackHandUtils.CalculatePointValue(dealerUpCardId);

    public async Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken)
    {
        await Frame.Delay(Rng.Range(MinThinkSeconds, MaxThinkSeconds), cancellationToken);
        return Decide(hand, dealerUpCardId);
    }
}

public sealed class DealerBehavior : ISeatBehavior
{
    public const int StandThreshold = 17;

    public bool IsDealer => true;

    public static BlackjackAction Decide(BlackjackHand hand) => hand.BestValue >= StandThreshold ? BlackjackAction.Stand : BlackjackAction.Hit;

    public Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken) => Task.FromResult(Decide(hand));
}

public sealed class LocalPlayerBehavior : ISeatBehavior
{
    private TaskCompletionSource<BlackjackAction>? _pendingDecision;

    public bool IsDealer => false;
    public bool IsAwaitingDecision => _pendingDecision is { Task.IsCompleted: false };

    public async Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken)
    {
        TaskCompletionSource<BlackjackAction> decision = _pendingDecision = new();
        using CancellationTokenRegistration cancel = cancellationToken.Register(() => decision.TrySetCanceled(cancellationToken));
        return await decision.Task;
    }

    /// <summary>False when nobody is asking.</summary>
    public bool SubmitAction(BlackjackAction action) => _pendingDecision?.TrySetResult(action) == true;
}
