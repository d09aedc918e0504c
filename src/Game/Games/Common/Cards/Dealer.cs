// Deals cards from a deck onto the table, and takes them back.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Common.Cards;

/// <param name="cardContainer">Parent of the dealt cards, the deck and all places for cards.</param>
/// <param name="initialRect">The deck's place; with a TurnY of 180, cards start face down.</param>
public sealed class Dealer(Func<SceneObject> cardTemplate, SceneObject cardContainer, SceneObject initialRect, int deckCount = 1) : OrvelBehaviour
{
    private readonly List<PlayingCard> _dealtCards = [];
    private readonly ObjectPool<PlayingCard> _pool = new(cardTemplate, cardContainer, 1, Math.Max(1, deckCount) * CardUtils.TotalCardCount);

    public event Action<PlayingCard>? OnCardDealt;

    public Deck Deck { get; private set; } = new(deckCount);
    public IReadOnlyList<PlayingCard> DealtCards => _dealtCards;

    /// <summary>Sets the number of decks, and starts with full decks if it has changed.</summary>
    public void SetDeckCount(int count)
    {
        if (Deck.DeckCount != Math.Max(1, count))
            Deck = new Deck(count);
    }

    public void ResetDealer()
    {
        _pool.ResetPool();
        _dealtCards.Clear();
        Deck.Clear();
    }

    /// <summary>Draws a card and shows it on top of the deck.</summary>
    public PlayingCard DrawCard(int cardId)
    {
        int id = Deck.DrawCard(cardId);
        PlayingCard card = _pool.GetObject(concrete: false)!;
        card.Object.SetParent(cardContainer, keepWorld: false);
        card.Object.PasteValuesFrom(initialRect);
        card.Object.TurnY = initialRect.TurnY;
        card.Object.Alpha = 1;
        card.Object.MoveToFront();
        _dealtCards.Add(card);
        return card.Setup(id);
    }

    public List<PlayingCard> DrawCards(IEnumerable<int> cardIds) => [.. cardIds.Select(DrawCard)];

    public async Task<PlayingCard> DealAsync(SceneObject targetPosition, int cardId, Func<PlayingCard, SceneObject, Task>? dealAnimation = null)
    {
        PlayingCard card = DrawCard(cardId);
        await (dealAnimation?.Invoke(card, targetPosition) ?? card.Swipe.Bring(targetPosition));
        OnCardDealt?.Invoke(card);
        return card;
    }

    public Task Deal(SceneObject targetPosition, int cardId) => DealAsync(targetPosition, cardId);

    public async Task ResetDealtCard(PlayingCard card, bool animation, bool returnToDeck)
    {
        if (returnToDeck)
        {
            Deck.Collect(card.Id);
            _dealtCards.Remove(card);
        }
        int life = card.Life;
        if (animation)
            await card.ReturnTo(initialRect);
        // If the table was reset during the animation, this pooled object may already show another card.
        if (card.Life == life)
            card.Object.Active = false;
    }

    /// <summary>Removes the cards from the table one after another.</summary>
    public async Task ResetDealtCards(IReadOnlyList<PlayingCard> cards, bool animation, bool returnToDeck)
    {
        foreach (PlayingCard card in cards.ToArray())
            await ResetDealtCard(card, animation, returnToDeck);
    }

    public Task ReturnDealtCardAsync(int index) => ResetDealtCard(_dealtCards[index], animation: true, returnToDeck: true);
}
