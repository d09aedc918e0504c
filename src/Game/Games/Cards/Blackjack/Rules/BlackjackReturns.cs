// Calculates the average payout of the main bet and the side bets.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Both calculations return the payout per unit bet with the stake included, so 1 means that the
/// player breaks even. The side bets are counted exactly over the cards of a finite shoe, while the
/// main bet is solved recursively over points, with the same chances for every next card.
/// </summary>
public static class BlackjackReturns
{
    public static IEnumerable<GameReturn> Of(BlackjackModel model, SideBetsModel sideBets)
    {
        foreach (BlackjackSegmentModel segment in model.Segments)
            foreach ((int riskIndex, BlackjackRiskModel risk) in segment.Risks.Index())
                for (int board = 0; board < risk.Boards.Count; board++)
                    yield return new GameReturn($"from {segment.MinPlayCount} plays, best play", OfMainBet(risk), board, riskIndex) { IsFixedByRules = true };
        // The main slot has no side bet model, so the pattern drops it along with the disabled
        // bets. At least one deck is assumed, because zero decks would divide zero by zero.
        foreach (BetSlot slot in Enum.GetValues<BetSlot>().Where(slot => sideBets.GetModel(slot) is { Enabled: true }))
            yield return new GameReturn($"side bet {slot}", OfSideBet(slot, sideBets, Math.Max(1, model.DeckCount)));
    }

    public static double OfSideBet(BetSlot slot, SideBetsModel config, int decks)
    {
        double paid = 0, cards = decks * CardUtils.TotalCardCount;
        foreach (int first in CardUtils.Ids)
            foreach (int second in CardUtils.Ids)
                foreach (int up in CardUtils.Ids)
                {
                    // Counts the ways to draw these three ids in this order, with one copy of each
                    // id per deck. Six decks give 6 * 6 * 6 = 216 ways for three different ids,
                    // but 6 * 5 * 4 = 120 for the same id three times. With one deck, a repeated
                    // id gives 0.
                    double deals = decks * (decks - (second == first ? 1 : 0)) * (decks - (up == first ? 1 : 0) - (up == second ? 1 : 0));
                    paid += deals * SideBetEvaluator.Settle(slot, 1, first, second, up, config).Multiplier;
                }
        // The divisor is the number of ordered draws of three cards, so the weights add up to 1.
        return paid / (cards * (cards - 1) * (cards - 2));
    }

    /// <summary>Average payout per initial bet, assuming an infinite shoe.</summary>
    public static double OfMainBet(BlackjackRiskModel risk) => 1 + Average(upCard => new GainCalculator(upCard, risk).OfRound());

    // Average over the next card, where four of 13 ranks count 10 points.
    private static double Average(Func<int, double> value) => Enumerable.Range(1, BlackjackHandUtils.FaceCardValue)
        .Sum(points => value(points) * (points == BlackjackHandUtils.FaceCardValue ? 4 : 1)) / CardUtils.SuitCardCount;

    /// <summary>
    /// Holds all that matters about a hand when the shoe is infinite. Hands with equal points are
    /// equal keys in the caches: ace and 5 share an entry with ace, 2 and 3, as both have a sum of
    /// 6 and an ace.
    /// </summary>
    private readonly record struct Points(int Sum, bool HasAce)
    {
        public int Best => BlackjackHandUtils.CalculateBestValue(Sum, HasAce);

        public static Points operator +(Points hand, int card) => new(hand.Sum + card, hand.HasAce || card == 1);

        public static Points Of(int first, int second) => default(Points) + first + second;
    }

    /// <summary>Calculates the average gain on a bet of 1, given the points of the dealer's face-up card.</summary>
    private sealed class GainCalculator(int upCard, BlackjackRiskModel risk)
    {
        private const int Blackjack = BlackjackHandUtils.BlackjackValue;

        /// <summary>
        /// Both caches hold only for this face-up card and risk, so each face-up card gets its own
        /// calculator.
        /// </summary>
        private readonly Dictionary<Points, double> _gainsByHand = [];
        private readonly Dictionary<(int, Points), double> _gainsAgainstDealer = [];

        /// <summary>
        /// Only two face-up values give a chance above 0: an ace needs a 10 (4/13), and a 10 needs
        /// an ace (1/13).
        /// </summary>
        private double DealerBlackjackChance => Average(hole => Points.Of(upCard, hole).Best == Blackjack ? 1 : 0);

        public double OfRound() => Average(first => Average(second =>
        {
            // A dealer blackjack ends the round before the player can double or split, so no more
            // than the initial bet is lost.
            double againstBlackjack = Points.Of(first, second).Best == Blackjack ? risk.PushPayout - 1 : -1;
            return DealerBlackjackChance * againstBlackjack
                + (1 - DealerBlackjackChance) * FirstHand(first, second, freeHands: BlackjackTable.MaxHands - 1);
        }));

        private double FirstHand(int first, int second, int freeHands)
        {
            // This also applies to the original hand after a split, which can still become a
            // blackjack. The new hand goes through TwoCards instead, where 21 is an ordinary 21,
            // in line with BlackjackHand.IsBlackjack.
            if (Points.Of(first, second).Best == Blackjack)
                return risk.BlackjackPayout - 1;
            double unsplit = TwoCards(Points.Of(first, second));
            // Compares points and not ranks, so a king and a queen can be split, as in
            // BlackjackHand.CanSplit.
            if (first != second || freeHands == 0)
                return unsplit;
            // Only the original hand may be split again, and freeHands ends that recursion. The
            // gains of both hands are added because each carries a full bet.
            double split = Average(card => FirstHand(first, card, freeHands - 1) + TwoCards(Points.Of(second, card)));
            return Math.Max(unsplit, split);
        }

        /// <summary>
        /// Doubling gives exactly one more card at twice the stake, so a bust costs 2 bets. A hand
        /// of 21 just stands.
        /// </summary>
        private double TwoCards(Points hand) => hand.Best == Blackjack
            ? Stand(Blackjack)
            : Math.Max(Play(hand), 2 * Average(card => Stand((hand + card).Best)));

        private double Play(Points hand)
        {
            if (_gainsByHand.TryGetValue(hand, out double known))
                return known;
            double gain = Stand(hand.Best);
            // Each card adds at least 1 to the sum, so the recursion ends at 21 or with a bust.
            if (hand.Best < Blackjack)
                gain = Math.Max(gain, Average(card => Play(hand + card)));
            return _gainsByHand[hand] = gain;
        }

        // Average gain, in bets, if the player stands with `value` points.
        private double Stand(int value)
        {
            if (value > Blackjack)
                return -1;
            // Leave out hole cards that make a blackjack: the dealer has already checked for one.
            double gain = Average(hole => Points.Of(upCard, hole).Best == Blackjack ? 0 : PlayDealer(value, Points.Of(upCard, hole)));
            // Scales the remaining hole cards back to a total chance of 1. With an ace up, 4/13
            // were left out, so the sum is divided by 9/13.
            return gain / (1 - DealerBlackjackChance);
        }

        private double PlayDealer(int value, Points dealer)
        {
            // Uses the dealer's real threshold, so a soft 17 stands here too. The player's value
            // is at most 21, since Stand has already handled a bust.
            if (dealer.Best >= DealerBehavior.StandThreshold)
            {
                if (dealer.Best > Blackjack || value > dealer.Best)
                    return risk.WinPayout - 1;
                return value == dealer.Best ? risk.PushPayout - 1 : -1;
            }
            if (_gainsAgainstDealer.TryGetValue((value, dealer), out double known))
                return known;
            return _gainsAgainstDealer[(value, dealer)] = Average(card => PlayDealer(value, dealer + card));
        }
    }
}
