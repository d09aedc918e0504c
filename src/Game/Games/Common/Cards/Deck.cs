// The cards left in one or more decks, and those already drawn.
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cards;

public sealed class Deck
{
    /// <summary>Pass this instead of an id to draw a random card.</summary>
    public const int AnyCard = -1;

    private readonly List<int> _cards = [], _usedCards = [];

    public Deck(int deckCount)
    {
        DeckCount = Math.Max(1, deckCount);
        Clear();
    }

    public int DeckCount { get; }
    public IReadOnlyList<int> Cards => _cards;
    public IReadOnlyList<int> UsedCards => _usedCards;

    /// <summary>Forgets the drawn cards, and refills the deck in its original order.</summary>
    public void Clear()
    {
        _cards.Clear();
        _usedCards.Clear();
        for (int i = 0; i < DeckCount; i++)
            _cards.AddRange(CardUtils.Ids);
    }

    /// <summary>Draws the requested card, or a random one for <see cref="AnyCard"/> or if no copy is left.</summary>
    public int DrawCard(int cardId)
    {
        if (_cards.Count == 0)
            throw new InvalidOperationException("No more cards in the deck");
        if (!_cards.Contains(cardId))
            cardId = EnumerableUtils.PickRandom(_cards);
        _cards.Remove(cardId);
        _usedCards.Add(cardId);
        return cardId;
    }

    /// <summary>Puts a card back, or returns false if it wasn't drawn.</summary>
    public bool Collect(int cardId)
    {
        if (!_usedCards.Remove(cardId))
            return false;
        _cards.Add(cardId);
        return true;
    }
}
