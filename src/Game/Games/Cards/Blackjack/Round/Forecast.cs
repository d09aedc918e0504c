// Draws cards in advance, so that the payout is saved before any of them is shown.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>Deals a seat the cards that <see cref="Forecast"/> drew to calculate the payout early, then new ones.</summary>
public sealed class SeatCardSelector(IBlackjackCardSelector profile) : IBlackjackCardSelector
{
    private readonly Queue<int> _drawnAhead = [];

    public int SelectCard(Deck deck, BlackjackHand targetHand, bool isDealerHand) =>
        _drawnAhead.TryDequeue(out int id) ? id : profile.SelectCard(deck, targetHand, isDealerHand);

    public void DrawAhead(Deck deck, BlackjackHand hand, bool isDealerHand)
    {
        int id = deck.DrawCard(profile.SelectCard(deck, hand, isDealerHand));
        _drawnAhead.Enqueue(id);
        hand.AddCard(id);
    }
}

/// <summary>Simulates the rest of the round on copies of the deck and the hands, so the payout is saved even if the player quits.</summary>
public sealed class Forecast
{
    private readonly Deck _deck;

    // All seats: the player's first, the dealer's last.
    private readonly (SeatCardSelector Selector, BlackjackHand[] Hands)[] _seats;

    public Forecast(Deck shoe, IEnumerable<(SeatCardSelector Selector, IReadOnlyList<BlackjackHand> Hands)> seats)
    {
        _deck = new Deck(shoe.DeckCount);
        foreach (int id in shoe.UsedCards)
            _deck.DrawCard(id);
        _seats = [.. seats.Select(static seat => (seat.Selector, seat.Hands.Select(static hand => hand.Copy()).ToArray()))];
    }

    public IReadOnlyList<BlackjackHand> LocalHands => _seats[0].Hands;
    public BlackjackHand DealerHand => _seats[^1].Hands[0];

    public void DealOpening()
    {
        for (int pass = 0; pass < DealRoundCommand.CardsPerHand; pass++)
            foreach ((SeatCardSelector selector, BlackjackHand[] hands) in _seats)
                selector.DrawAhead(_deck, hands[0], hands[0] == DealerHand);
    }

    /// <summary>Simulates the turns of the bots and the dealer.</summary>
    public void PlayToTheEnd()
    {
        if (DealerHand.IsBlackjack)
            return;
        foreach ((SeatCardSelector selector, BlackjackHand[] hands) in _seats[1..^1])
            while (BotPlayerBehavior.Decide(hands[0], DealerHand.CardIds[0]) == BlackjackAction.Hit)
                selector.DrawAhead(_deck, hands[0], isDealerHand: false);
        if (!BlackjackSettlement.NeedsDealerDraw(_seats[..^1].SelectMany(static seat => seat.Hands)))
            return;
        while (DealerBehavior.Decide(DealerHand) == BlackjackAction.Hit)
            _seats[^1].Selector.DrawAhead(_deck, DealerHand, isDealerHand: true);
    }
}
