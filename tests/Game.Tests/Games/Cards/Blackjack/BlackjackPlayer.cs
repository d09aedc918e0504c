// Plays Blackjack by basic strategy, and calculates each payout from the cards.
using Orvel.Games.Cards.Blackjack;

namespace Orvel.Game.Tests.Games.Cards.Blackjack;

/// <summary>
/// Begin starts a round, Continue answers each decision with the tap that Choose picks, and Watch
/// keeps Book.Expected in step from the events. Main bets are worked out here from the card ids
/// alone, so a mistake in the game's own settlement shows as a difference. Side bets use the game's
/// evaluator and multipliers.
/// </summary>
public sealed class BlackjackPlayer : GamePlayer<BlackjackMainMenu>
{
    /// <summary>
    /// The part of Book.Expected that comes from this round's win. The decision can be announced
    /// more than once, so only the difference is booked: a win of 20 that grows to 40 adds 20
    /// twice.
    /// </summary>
    private long _bookedWin;

    public override OrvelApp App => OrvelApp.Blackjack;
    public override int? BagSize => null;
    public override bool IsAtRest => !Menu.Machine.IsRunning;

    /// <summary>Basic strategy for a shoe of many decks, a dealer who stands on every 17, and doubling after splits.</summary>
    public static BlackjackAction Choose(BlackjackHand hand, int upCard, bool canSplit)
    {
        // An ace counts 11 here, so that it ranks above the ten in the comparisons below.
        int up = upCard % 13 == 0 ? 11 : Points(upCard);
        int value = hand.BestValue;
        // Looks at the first card only and relies on canSplit for the pair. Aces count 1 here.
        // Fives and tens aren't split: a pair of fives goes on as a hard 10, which doubles against
        // anything up to 9.
        bool splits = Points(hand.CardIds[0]) switch
        {
            1 or 8 => true,
            2 or 3 or 7 => up <= 7,
            4 => up is 5 or 6,
            6 => up <= 6,
            9 => up is not (7 or 10 or 11),
            _ => false,
        };
        if (canSplit && splits)
            return BlackjackAction.Split;
        // A soft hand doubles from the given card up to a 6, such as a soft 17 against 3 to 6. The
        // 7 for other values leaves that range empty.
        bool doubles = hand.IsSoft
            ? up <= 6 && up >= value switch { 13 or 14 => 5, 15 or 16 => 4, 17 or 18 => 3, _ => 7 }
            : value switch { 9 => up is >= 3 and <= 6, 10 => up <= 9, 11 => up <= 10, _ => false };
        if (hand.CanDoubleDown && doubles)
            return BlackjackAction.DoubleDown;
        // A hard 12 hits against a 3 and stands against a 4. A soft 18 stands up to an 8 and hits
        // against 9, ten or ace.
        int standsFrom = hand.IsSoft
            ? up switch { <= 8 => 18, _ => 19 }
            : up switch { <= 3 => 13, <= 6 => 12, _ => 17 };
        return value >= standsFrom ? BlackjackAction.Stand : BlackjackAction.Hit;
    }

    // The first tutorial can leave the slider on a bet that the player can't afford.
    public override Move? Begin() => Menu.CurrentBet > GameManager.Instance.Account.SoftCurrencyBalance && Menu.ControlGroup.SelectedBetIndex > 0
        ? Move.Drag(Menu.ControlGroup.BetController.Object.Find<Slider>()!.Handle, new Vector2(-600, 0))
        : Tap("Play");

    public override Move? Continue()
    {
        BlackjackMachine machine = Menu.Machine;
        if (!machine.IsAwaitingLocalAction)
            return null;
        BlackjackAction action = Choose(machine.ActiveHand!, machine.DealerUpCardId, machine.LocalSeat.CanAddHand && machine.ActiveHand!.CanSplit);
        // Relies on the order of BlackjackAction, where the choices that cost another bet come
        // after Stand.
        if (action > BlackjackAction.Stand && GameManager.Instance.Account.SoftCurrencyBalance < machine.ActiveHandBet)
            action = BlackjackAction.Stand;
        // The button has a shorter name than the action; the other names agree.
        return Tap(action == BlackjackAction.DoubleDown ? "Double" : $"{action}");
    }

    protected override void Watch()
    {
        Hear<BlackjackDealtEvent>(dealt => RecordRound(Menu.IsPlayedWithRewardedAds ? 0 : Menu.BetSelection.PlacedSideBets.Sum(slot =>
            Menu.BetSelection.GetBet(slot) * SideBetPays(slot, dealt.FirstCardId, dealt.SecondCardId, dealt.DealerUpCardId))));
        Hear<BlackjackDealtEvent>(_ => _bookedWin = 0);
        // A stake added during play is taken from the active hand's bet, not from the event.
        Hear<GemSpentEvent>(spent => Book.Expected -= spent.Place == EconomyPlace.Play ? Menu.Machine.ActiveHandBet : 0);
        Hear<BlackjackDecidedEvent>(end =>
        {
            long win = end.Hands.Sum(hand => PayoutOf(hand, end.DealerHand));
            Book.Expected = Book.Expected + win - _bookedWin;
            Book.ExtraForVideo = win;
            _bookedWin = win;
        });
    }

    /// <summary>
    /// An id modulo 13 is the rank, beginning with the ace, so 12 and 25 are kings and count 10. An
    /// ace counts 1.
    /// </summary>
    private static int Points(int id) => Math.Min(id % 13 + 1, 10);

    private static long PayoutOf(BlackjackHand hand, BlackjackHand dealer)
    {
        int rank = Rank(hand);
        // Checked before the dealer's hand, because two busts would otherwise compare as equal and
        // give the bet back.
        if (rank == 0)
            return 0;
        return rank.CompareTo(Rank(dealer)) switch
        {
            > 0 => rank == 22 ? hand.Bet * 5 / 2 : 2 * hand.Bet,
            0 => hand.Bet,
            _ => 0,
        };
    }

    // Ranks a hand by its points: 0 for a bust, 22 for a blackjack.
    private static int Rank(BlackjackHand hand)
    {
        int sum = hand.CardIds.Sum(Points);
        // One ace can count 11 if the sum allows it, as in A A 9: 11 becomes 21. A second one
        // would bust the hand.
        int best = sum <= 11 && hand.CardIds.Any(static id => id % 13 == 0) ? sum + 10 : sum;
        if (best > 21)
            return 0;
        bool isBlackjack = best == 21 && hand.CardIds.Count == 2 && !hand.IsSplitHand;
        return isBlackjack ? 22 : best;
    }

    private static int SideBetPays(BetSlot slot, params int[] cards)
    {
        SideBetsModel model = GameConfigs.Instance.Get<SideBetsModel>();
        // The order of the cards matters: the player's two, then the dealer's open one, which
        // Perfect Pairs ignores.
        return (int)model.GetMultiplier(slot == BetSlot.PerfectPairs
            ? SideBetEvaluator.EvaluatePerfectPairs(cards[0], cards[1])
            : SideBetEvaluator.EvaluateTwentyOnePlusThree(cards[0], cards[1], cards[2]));
    }
}
