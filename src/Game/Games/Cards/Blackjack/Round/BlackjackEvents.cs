// What a round tells of itself.
namespace Orvel.Games.Cards.Blackjack;

public enum BlackjackRoundState { Idle = 0, Dealing = 1, PlayerTurns = 2, DealerTurn = 3, Settlement = 4 }

/// <summary>The first five have the numbers of the actions.</summary>
public enum BlackjackAchievementEventType { Hit = 0, Stand = 1, Double = 2, Split = 3, Swap = 4, SplitWin = 100, DoubleWin = 101, Blackjack = 102, Push = 103, DealerBust = 104 }

public readonly record struct BlackjackHandOutcome(BlackjackSeat Seat, int HandIndex, BlackjackHandResult Result, long Bet, long Payout);

public readonly record struct BlackjackTurnChangedEvent(BlackjackRoundState State, BlackjackSeat? ActiveSeat, int ActiveHandIndex) : IEvent
{
    public string EventName => EventNames.BlackjackTurnChanged;
}

/// <param name="Outcomes">Of every seat, the player's first. All else is of his hands only.</param>
/// <param name="IsWin">One of his hands didn't lose.</param>
public readonly record struct BlackjackRoundResolvedEvent(IReadOnlyList<BlackjackHandOutcome> Outcomes, long TotalPayout, bool IsWin, IReadOnlyList<int> WinningScores) : IEvent
{
    public string EventName => EventNames.BlackjackRoundResolved;

    public IEnumerable<BlackjackHandOutcome> LocalOutcomes => Outcomes.Where(static outcome => outcome.Seat.Behavior is LocalPlayerBehavior);

    /// <summary>The player's best. A win is better than a push, whatever their numbers.</summary>
    public BlackjackHandResult Result => LocalOutcomes.Select(static outcome => outcome.Result).MaxBy(static result => result == BlackjackHandResult.Push ? 0.5 : (int)result);
}

/// <summary>The opening cards are drawn and what the side bets pay is promised; none is shown yet. The players of the tests keep their book by it.</summary>
public readonly record struct BlackjackDealtEvent(int FirstCardId, int SecondCardId, int DealerUpCardId) : IEvent;

/// <summary>The player's hands whose result is certain, as they will end: a split's blackjack, and all with his last decision. What they pay is promised, in place of what was before.</summary>
public readonly record struct BlackjackDecidedEvent(IReadOnlyList<BlackjackHand> Hands, BlackjackHand DealerHand) : IEvent;
