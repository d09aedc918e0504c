// What the table pays back with random cards: the main bet to one who plays best, and the side bets by counting every deal.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

public static class BlackjackReturns
{
    public static IEnumerable<GameReturn> Of(BlackjackModel model, SideBetsModel sideBets)
    {
        foreach (BlackjackSegmentModel segment in model.Segments)
            foreach ((int riskIndex, BlackjackRiskModel risk) in segment.Risks.Index())
                for (int board = 0; board < risk.Boards.Count; board++)
                    yield return new GameReturn($"from {segment.MinPlayCount} plays, best play", OfMainBet(risk), board, riskIndex) { IsFixedByRules = true };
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
                    double deals = decks * (decks - (second == first ? 1 : 0)) * (decks - (up == first ? 1 : 0) - (up == second ? 1 : 0));
                    paid += deals * SideBetEvaluator.Settle(slot, 1, first, second, up, config).Multiplier;
                }
        return paid / (cards * (cards - 1) * (cards - 2));
    }

    /// <summary>Of the first stake, from an endless shoe. One of eight decks pays back about 0.08 % more.</summary>
    public static double OfMainBet(BlackjackRiskModel risk) => 1 + Expect(up => new Against(up, risk).Round());

    // The mean over the next card's points.
    private static double Expect(Func<int, double> worth) =>
        Enumerable.Range(1, BlackjackHandUtils.FaceCardValue).Sum(points => worth(points) * (points == BlackjackHandUtils.FaceCardValue ? 4 : 1)) / CardUtils.SuitCardCount;

    private readonly record struct Points(int Sum, bool HasAce)
    {
        public int Best => BlackjackHandUtils.CalculateBestValue(Sum, HasAce);

        public static Points operator +(Points hand, int card) => new(hand.Sum + card, hand.HasAce || card == 1);

        public static Points Of(int first, int second) => default(Points) + first + second;
    }

    /// <summary>What a stake of 1 gains against one open card of the dealer.</summary>
    private sealed class Against(int up, BlackjackRiskModel risk)
    {
        private const int Most = BlackjackHandUtils.BlackjackValue;

        private readonly Dictionary<Points, double> _played = [];
        private readonly Dictionary<(int, Points), double> _met = [];

        private double DealerBlackjack => Expect(hole => Points.Of(up, hole).Best == Most ? 1 : 0);

        public double Round() => Expect(first => Expect(second =>
            DealerBlackjack * (Points.Of(first, second).Best == Most ? risk.PushPayout - 1 : -1) + (1 - DealerBlackjack) * FirstHand(first, second, BlackjackTable.MostHands - 1)));

        private double FirstHand(int first, int second, int freePiles)
        {
            if (Points.Of(first, second).Best == Most)
                return risk.BlackjackPayout - 1;
            double kept = TwoCards(Points.Of(first, second));
            return first != second || freePiles == 0 ? kept : Math.Max(kept, Expect(card => FirstHand(first, card, freePiles - 1) + TwoCards(Points.Of(second, card))));
        }

        private double TwoCards(Points hand) => hand.Best == Most ? Stand(Most) : Math.Max(Play(hand), 2 * Expect(card => Stand((hand + card).Best)));

        private double Play(Points hand) => _played.TryGetValue(hand, out double known) ? known
            : _played[hand] = hand.Best >= Most ? Stand(hand.Best) : Math.Max(Stand(hand.Best), Expect(card => Play(hand + card)));

        // Whoever gets to play knows that the dealer has no blackjack.
        private double Stand(int value) => value > Most ? -1 : Expect(hole => Points.Of(up, hole).Best == Most ? 0 : Meet(value, Points.Of(up, hole))) / (1 - DealerBlackjack);

        private double Meet(int value, Points dealer)
        {
            if (dealer.Best >= DealerBehavior.StandThreshold)
                return (dealer.Best > Most || value > dealer.Best ? risk.WinPayout : value == dealer.Best ? risk.PushPayout : 0) - 1;
            return _met.TryGetValue((value, dealer), out double known) ? known : _met[(value, dealer)] = Expect(card => Meet(value, dealer + card));
        }
    }
}
