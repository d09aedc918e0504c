// Provides each seat's next action: the player's comes from the buttons, the bots' and the dealer's from fixed rules.
namespace Orvel.Games.Cards.Blackjack;

public enum BlackjackAction { Hit = 0, Stand = 1, DoubleDown = 2, Split = 3, Swap = 4 }

public interface ISeatBehavior
{
    bool IsDealer { get; }

    /// <param name="dealerUpCardId">The dealer's face-up card, or -1 before it is dealt.</param>
    Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken);
}

/// <summary>
/// The rule sits in the static Decide, which Forecast also calls when it simulates the bots' turns.
/// Keep it free of randomness and stored state, so that the same hand and face-up card give the
/// same action in both places.
/// </summary>
public sealed class BotPlayerBehavior : ISeatBehavior
{
    public const float MinThinkSeconds = 0.5f, MaxThinkSeconds = 1.1f;
    public const int HardStandThreshold = 17, SoftStandThreshold = 18, WeakDealerStandThreshold = 12;

    public bool IsDealer => false;

    public static BlackjackAction Decide(BlackjackHand hand, int dealerUpCardId)
    {
        // Without a dealer card the value is 0, which isn't weak. A hard 13 stands against a 6,
        // where the threshold is 12, but hits against a 10, where it is 17.
        bool isDealerWeak = DealerUpValue(dealerUpCardId) is >= 2 and <= 6;
        int hardThreshold = isDealerWeak ? WeakDealerStandThreshold : HardStandThreshold;
        // A soft hand ignores the dealer's card: ace and 6 make 17 and hit, ace and 7 make 18 and
        // stand.
        int standThreshold = hand.IsSoft ? SoftStandThreshold : hardThreshold;
        return hand.CanHit && hand.BestValue < standThreshold ? BlackjackAction.Hit : BlackjackAction.Stand;
    }

    /// <summary>Points of the dealer's face-up card: 11 for an ace, 0 without a card.</summary>
    public static int DealerUpValue(int dealerUpCardId)
    {
        if (dealerUpCardId < 0)
            return 0;
        return BlackjackHandUtils.IsAce(dealerUpCardId)
            ? BlackjackHandUtils.AceHighValue
            : BlackjackHandUtils.CalculatePointValue(dealerUpCardId);
    }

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

    /// <summary>
    /// Soft hands get no special case, so the dealer stands on ace and 6. A bust hand is also above
    /// the threshold, which ends the drawing loop in Forecast.
    /// </summary>
    public static BlackjackAction Decide(BlackjackHand hand) => hand.BestValue >= StandThreshold ? BlackjackAction.Stand : BlackjackAction.Hit;

    public Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken) => Task.FromResult(Decide(hand));
}

public sealed class LocalPlayerBehavior : ISeatBehavior
{
    private TaskCompletionSource<BlackjackAction>? _pendingDecision;

    public bool IsDealer => false;
    /// <summary>
    /// A finished decision stays in the field until the next turn, so a null check alone wouldn't
    /// do.
    /// </summary>
    public bool IsAwaitingDecision => _pendingDecision is { Task.IsCompleted: false };

    public async Task<BlackjackAction> DecideAsync(BlackjackHand hand, int dealerUpCardId, CancellationToken cancellationToken)
    {
        // The local variable ties the cancel callback to this turn's decision, even if a later
        // call replaces the field.
        TaskCompletionSource<BlackjackAction> decision = _pendingDecision = new();
        using CancellationTokenRegistration cancel = cancellationToken.Register(() => decision.TrySetCanceled(cancellationToken));
        return await decision.Task;
    }

    /// <summary>Returns false if no decision is pending.</summary>
    public bool SubmitAction(BlackjackAction action) => _pendingDecision?.TrySetResult(action) == true;
}
