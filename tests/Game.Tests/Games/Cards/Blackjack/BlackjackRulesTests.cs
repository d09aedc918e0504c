// Blackjack's rules against published figures, and the modes that steer which cards are dealt.
using Orvel.Games.Cards.Blackjack;
using Orvel.Games.Common.Cards;
using Xunit.Abstractions;
using static Orvel.Games.Cards.Blackjack.BlackjackHandResult;
using static Orvel.Games.Cards.Blackjack.SideBetCombination;

namespace Orvel.Game.Tests.Games.Cards.Blackjack;

/// <summary>
/// Rules with few cases are checked one by one, three-card hands by going through all of them, and
/// basic strategy by playing a million rounds. Card ids are written as short texts, which the tests
/// of the screen use too.
/// </summary>
public sealed class BlackjackRulesTests(ITestOutputHelper output) : RestartableGame
{
    /// <summary>
    /// Leaves all payouts at the defaults of the model, so the expected shares below depend on
    /// those defaults.
    /// </summary>
    private static readonly SideBetsModel s_sideBets = new() { PerfectPairs = new(), TwentyOnePlusThree = new() };

    /// <summary>Card ids from a text such as "A Td 7s": a rank, then a suit unless it's hearts.</summary>
    public static List<int> Ids(string cards) => [.. cards.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(IdOf)];

    /// <summary>
    /// Hand bets 3, so a blackjack pays 7.5 cut to 7, a win 6 and a push 3. An ace and a king after
    /// a split are a plain 21, which loses to a dealer's blackjack. In the last two rows the dealer
    /// busts with 26: a 12 wins, but a 22 has lost already.
    /// </summary>
    [Theory]
    [InlineData("A K", "T T", false, BlackjackHandResult.Blackjack, 7)]
    [InlineData("A K", "Q A", false, Push, 3)]
    [InlineData("A K", "T T", true, Win, 6)]
    [InlineData("A K", "A T", true, Lose, 0)]
    [InlineData("A A 9", "7 7 7", false, Push, 3)]
    [InlineData("A 6 T", "9 9", false, Lose, 0)]
    [InlineData("T 2", "T 6 K", false, Win, 6)]
    [InlineData("T 6 6", "T 6 K", false, Lose, 0)]
    public void AHandPaysByWhatItIsAgainstTheDealers(string cards, string dealer, bool isSplit, BlackjackHandResult result, long payout)
    {
        Assert.Equal(result, BlackjackSettlement.ResolveHand(Hand(cards, isSplit), Hand(dealer)));
        Assert.Equal(payout, new BlackjackRiskModel().GetPayout(Hand(cards, isSplit), Hand(dealer)));
    }

    /// <summary>
    /// The bot has its own, simpler rules: it stands with a soft 18 against a ten, where
    /// BlackjackPlayer.Choose hits.
    /// </summary>
    [Theory]
    [InlineData("T 2", "6", false)]
    [InlineData("T 2", "7", true)]
    [InlineData("T 2", "A", true)]
    [InlineData("9 2", "5", true)]
    [InlineData("T 7", "T", false)]
    [InlineData("A 6", "4", true)]
    [InlineData("A 7", "T", false)]
    public void ABotKnowsAWeakDealerAndASoftHand(string cards, string up, bool hits) =>
        Assert.Equal(hits, BotPlayerBehavior.Decide(Hand(cards), Ids(up)[0]) == BlackjackAction.Hit);

    // Published house edges of these side bets, with eight decks: 3.37 % and 3.70 %.
    [Theory]
    [InlineData(BetSlot.PerfectPairs, 0.9663)]
    [InlineData(BetSlot.TwentyOnePlusThree, 0.9630)]
    public void TheSideBetsPayBackWhatIsKnownOfThem(BetSlot slot, double share) =>
        Assert.Equal(share, BlackjackReturns.OfSideBet(slot, s_sideBets, 8), 0.00005);

    [Fact]
    public void OneDeckHasTheKnownNumbersOfThreeCardHands()
    {
        // Takes b below a and c below b, so each of the 22.100 sets of three cards comes up once.
        // They are passed out of order, since the result must not depend on it.
        IEnumerable<SideBetCombination> hands =
            from a in CardUtils.Ids
            from b in CardUtils.Ids.Take(a)
            from c in CardUtils.Ids.Take(b)
            select SideBetEvaluator.EvaluateTwentyOnePlusThree(b, a, c);
        Dictionary<SideBetCombination, int> counts = hands.CountBy(static combination => combination).ToDictionary();
        // The ace ends a straight at either side, which makes 12 straights: 4 × 12 = 48 in one
        // suit, and 12 × 64 - 48 = 720 in mixed suits. The five counts add up to 22.100.
        Assert.Equal(new() { [StraightFlush] = 48, [ThreeOfAKind] = 52, [Straight] = 720, [Flush] = 1096, [None] = 20184 }, counts);
    }

    [Fact]
    public void BasicStrategyGetsBackWhatIsKnownForTheseRules()
    {
        const int Rounds = 1_000_000;
        Launch();
        var deck = new Deck(8);
        var risk = new BlackjackRiskModel();
        var random = new RandomCardSelector();
        double gain = 0;
        int naturals = 0;
        int dealerBusts = 0;
        for (int round = 0; round < Rounds; round++)
        {
            // Each round starts from the full shoe, so no round depends on the cards of the one
            // before.
            deck.Clear();
            // With a bet of 2 a blackjack pays exactly 5. An odd bet would lose half a gem to
            // rounding and shift the result.
            List<BlackjackHand> hands = [Draw(Draw(new(2, false)))];
            BlackjackHand dealer = Draw(Draw(new(0, false)));
            naturals += hands[0].IsBlackjack ? 1 : 0;
            // Count is read again on each pass because Act appends the hands that come from
            // splits. A dealer's blackjack ends the round before anybody can double or split, so
            // it costs one bet only.
            for (int i = 0; i < hands.Count && !dealer.IsBlackjack; i++)
                while (!hands[i].IsComplete)
                    Act(hands, hands[i], dealer.CardIds[0]);
            // The dealer draws even if all the player's hands are bust, so the share of busts
            // below refers to all rounds.
            while (DealerBehavior.Decide(dealer) == BlackjackAction.Hit)
                Draw(dealer);
            dealerBusts += dealer.IsBust ? 1 : 0;
            // Divided by the first bet of 2, so a doubled or split round can win or lose several
            // units.
            gain += hands.Sum(hand => risk.GetPayout(hand, dealer) - hand.Bet) / 2.0;
        }
        output.WriteLine($"played {1 + gain / Rounds:P3}, counted {BlackjackReturns.OfMainBet(risk):P3}");
        // The tolerances here and below are about three standard deviations of a million rounds.
        // With fewer rounds they would have to grow.
        Assert.Equal(0.04745, (double)naturals / Rounds, 0.0007);
        Assert.Equal(0.2819, (double)dealerBusts / Rounds, 0.0015);
        // The published house edge is 0.24 %. Better rules for split aces give back 0.15 %.
        Assert.Equal(-0.0024 + 0.0015, gain / Rounds, 0.0035);
        Assert.InRange(BlackjackReturns.OfMainBet(risk), 0.997, 0.999);

        BlackjackHand Draw(BlackjackHand hand)
        {
            hand.AddCard(deck.DrawCard(random.SelectCard(deck, hand, isDealerHand: false)));
            return hand;
        }

        void Act(List<BlackjackHand> hands, BlackjackHand hand, int up)
        {
            BlackjackAction action = BlackjackPlayer.Choose(hand, up, hand.CanSplit && hands.Count < BlackjackTable.MaxHands);
            // The new hand gets its second card here. The old one gets its own at the end of the
            // method, as it does after a double, because only Stand draws nothing.
            if (action == BlackjackAction.Split)
                hands.Add(Draw(hand.Split()));
            if (action == BlackjackAction.DoubleDown)
                hand.MarkDoubled();
            if (action == BlackjackAction.Stand)
                hand.Stand();
            else
                Draw(hand);
        }
    }

    [Theory]
    [InlineData(ProfileMode.PlayerFavoring, "T 6", false, "A2345")]
    [InlineData(ProfileMode.HouseFavoring, "T 2", false, "A234TJQK")]
    [InlineData(ProfileMode.HouseFavoring, "T", false, "A23456789TJQK")]
    [InlineData(ProfileMode.PlayerFavoring, "2 2", false, "A23456789TJQK")]
    [InlineData(ProfileMode.HouseFavoring, "T", true, "A789TJQK")]
    [InlineData(ProfileMode.PlayerFavoring, "T", true, "23456")]
    [InlineData(ProfileMode.Predefined, "T", true, "A23456789TJQK")]
    [InlineData((ProfileMode)4, "T 6", false, "A23456789TJQK")]
    public void AModeChoosesAmongTheCardsThatServeItOrElseAny(ProfileMode mode, string cards, bool isDealer, string ranks)
    {
        Launch();
        // Puts the whole weight on the entry at the mode's index: mode 3 gives 0, 0, 0, 1. Mode 4
        // has no meaning to the selector and must allow any card.
        IBlackjackCardSelector selector = BlackjackCardSelectorFactory.Create(new() { ModeProbabilities = [.. new float[(int)mode], 1] });
        // Each draw sees a new deck, so the chances stay the same. With 300 draws, the chance of
        // missing one of 13 ranks is below one in a billion.
        IEnumerable<int> chosen = Enumerable.Range(0, 300).Select(_ => selector.SelectCard(new Deck(1), Hand(cards), isDealer) % 13);
        Assert.Equal(ranks, string.Concat(chosen.Distinct().Order().Select(static rank => "A23456789TJQK"[rank])));
    }

    [Fact]
    public void PredefinedCardsThatTheShoeLacksAreSkipped()
    {
        var deck = new Deck(1);
        var selector = new PredefinedCardSelector([0, 0, 77, -1, 5]);
        // The second draw skips the 0, which has left the deck, and 77 and -1, which no single
        // deck has. The sequence is lazy, so each card is drawn before the next is selected.
        Assert.Equal([0, 5], Enumerable.Range(0, 2).Select(_ => deck.DrawCard(selector.SelectCard(deck, Hand(""), isDealerHand: false))));
    }

    private static int IdOf(string card)
    {
        // The place in this text is the suit's number, with hearts as 0. "Td" gives 9 + 13 = 22
        // and "7s" gives 6 + 39 = 45.
        int suit = card.Length > 1 ? "hdcs".IndexOf(card[1]) : 0;
        return "A23456789TJQK".IndexOf(card[0]) + 13 * suit;
    }

    private static BlackjackHand Hand(string cards, bool isSplit = false)
    {
        // The bet is odd on purpose of the payouts above, which show how halves are cut.
        var hand = new BlackjackHand(3, isSplit);
        Ids(cards).ForEach(hand.AddCard);
        return hand;
    }
}
