namespace Orvel.Games.Cards.Blackjack;

public enum BlackjackRoundState { Idle = 0, Dealing = 1, PlayerTurns = 2, DealerTurn = 3, Settlement = 4 }

/// <summary>The first five values must match those of <see cref="BlackjackAction"/>, which is cast to this type.</summary>
public enum BlackjackAchievementEventType
{
    Hit = 0,
    Stand = 1,
    Double = 2,
    Split = 3,
    Swap = 4,
    SplitWin = 100,
    DoubleWin = 101,
    Blackjack = 102,
    Push = 103,
    DealerBust = 104,
}

public readonly record struct BlackjackHandOutcome(BlackjackSeat Seat, int HandIndex, BlackjackHandResult Result, long Bet, long Payout);

public readonly record struct BlackjackTurnChangedEvent(BlackjackRoundState State, BlackjackSeat? ActiveSeat, int ActiveHandIndex) : IEvent
{
    public string EventName => EventNames.BlackjackTurnChanged;
}

/// <param name="Outcomes">The player's hands first, then the bots'. Everything else covers only the player.</param>
/// <param name="IsWin">True if any of the player's hands won or pushed.</param>
public readonly record struct BlackjackRoundResolvedEvent(
    IReadOnlyList<BlackjackHandOutcome> Outcomes, long TotalPayout, bool IsWin, IReadOnlyList<int> WinningScores) : IEvent
{
    public string EventName => EventNames.BlackjackRoundResolved;

    public IEnumerable<BlackjackHandOutcome> LocalOutcomes => Outcomes.Where(static outcome => outcome.Seat.Behavior is LocalPlayerBehavior);

    /// <summary>The best result of the player's hands; a push ranks between a loss and a win.</summary>
    public BlackjackHandResult Result => LocalOutcomes
        .Select(static outcome => outcome.Result)
        .MaxBy(static result => result == BlackjackHandResult.Push ? 0.5 : (int)result);
}

/// <summary>Raised when the opening cards are drawn, before any is shown.</summary>
public readonly record struct BlackjackDealtEvent(int FirstCardId, int SecondCardId, int DealerUpCardId) : IEvent;

/// <summary>Raised when the payout of one or all of the player's hands is certain.</summary>
/// <param name="Hands">The player's hands decided so far, as they will end.</param>
public readonly record struct BlackjackDecidedEvent(IReadOnlyList<BlackjackHand> Hands, BlackjackHand DealerHand) : IEvent;
