// A hand of five cards with its hold lamps and its result plate.
using Orvel.Ui.Layout;

namespace Orvel.Games.Cards.VideoPoker;

public sealed class VideoPokerHand(SceneObject cardContainer, SceneObject[] places, ResultPlate plate) : Component
{
    private const float LampDrop = 33, DealStagger = 0.04f, DiscardStagger = 0.03f, ResultSeconds = 1;

    private readonly VideoPokerCard?[] _cards = new VideoPokerCard?[places.Length];
    private readonly List<VideoPokerCard> _heldCards = [];
    private SceneObject[] _lamps = [];
    private bool _hasLamps;

    public event Action? CardHoldChanged;

    public float FlipDuration { get; set; } = 0.2f;
    public ResultPlate Plate => plate;

    public List<VideoPokerCard> Cards => [.. _cards.OfType<VideoPokerCard>()];
    public List<VideoPokerCard> UnheldCards => [.. Cards.Where(card => !IsCardHeld(card))];
    public List<int> CardIds => [.. Cards.Select(static card => card.Id)];

    /// <summary>Ids of the held cards, in the order in which the player chose them.</summary>
    public List<int> HeldCardIds => [.. _heldCards.Select(static card => card.Id)];

    public static SceneObject Build()
    {
        SceneObject[] places = [.. Enumerable.Range(0, ComboGeneratorBase.HandSize).Select(static _ => Make.Box(DinerArt.Slot, 0, 0, "Place"))];
        SceneObject cards = new SceneObject("Cards").With(places);
        SceneObject plateObject = ResultPlate.Build().Out(out ResultPlate plate);
        var hand = new VideoPokerHand(cards, places, plate);
        hand._lamps = [.. places.Select((_, i) => HoldLamp.Build(() => hand._cards[i]?.ToggleHold()))];
        return new SceneObject("Hand").With(hand._lamps).With(cards, plateObject).With(hand);
    }

    /// <param name="plateDrop">Distance from the cards' lower edge down to the centre of the plate with the result.</param>
    public void Arrange(ArcLayoutSettings arc, float plateDrop, bool hasLamps)
    {
        _hasLamps = hasLamps;
        ArcSlot[] slots = ArcLayout.Calculate(places.Length, arc, out Vector2 size);
        foreach ((SceneObject place, ArcSlot slot) in places.Zip(slots))
        {
            place.Position = slot.Position;
            place.Rotation = slot.RotationZ;
            place.Scale = new Vector2(slot.Scale);
            place.Size = new Vector2(Math.Min(arc.ItemSize.X, arc.Spacing - 8), arc.ItemSize.Y) - new Vector2(8);
        }
        Object.Size = size + new Vector2(0, 2 * VideoPokerCard.HoldMoveDistance);
        plate.Place(-size.Y / 2 - plateDrop, isOverCards: plateDrop < 0);
        foreach ((SceneObject lamp, ArcSlot slot) in _lamps.Zip(slots))
        {
            lamp.Active = hasLamps;
            lamp.Position = new Vector2(slot.Position.X, -size.Y / 2 - LampDrop);
        }
    }

    /// <summary>Flies face-down cards into the empty places, from left to right.</summary>
    public void AddCards(IReadOnlyList<VideoPokerCard> cards)
    {
        foreach ((int i, VideoPokerCard card) in cards.Index())
        {
            int place = Array.IndexOf(_cards, null);
            _cards[place] = card;
            card.HasHeldBadge = !_hasLamps;
            card.Object.SetParent(cardContainer, keepWorld: true);
            card.FlyTo(places[place], i * DealStagger);
            card.OnHoldChanged += OnPokerCardHoldChanged;
        }

        // In a fan, each card must cover its left neighbour, which would otherwise hide its rank.
        Cards.ForEach(static card => card.Object.MoveToFront());
    }

    public List<VideoPokerCard> RemoveCards(IReadOnlyList<VideoPokerCard> cards)
    {
        List<VideoPokerCard> removed = [.. cards.Where(_cards.Contains)];
        foreach (VideoPokerCard card in removed)
        {
            card.OnHoldChanged -= OnPokerCardHoldChanged;
            _cards[Array.IndexOf(_cards, card)] = null;
            _heldCards.Remove(card);
        }
        return removed;
    }

    public void ResetHand()
    {
        plate.Hide();
        RemoveCards(Cards);
        ShowLamps();
    }

    public bool IsCardHeld(VideoPokerCard card) => _heldCards.Contains(card);

    public void EnableCardHolds() => Cards.ForEach(static card => card.CanHold = true);

    /// <summary>Flips the cards that aren't held, one after the other.</summary>
    public async Task FlipCards(CancellationToken token)
    {
        foreach (VideoPokerCard card in UnheldCards)
        {
            await card.FlightToHand!.Wait(token);
            Sounds.Play(VideoPokerSounds.Flip);
            await card.Flip(FlipDuration);
            token.ThrowIfCancellationRequested();
        }
    }

    /// <summary>Highlights the cards that form a combination, and shows its name below them.</summary>
    public VideoPokerCombo ShowCombo()
    {
        List<int> ids = CardIds;
        Cards.ForEach(card => card.Mark(VideoPokerHandEvaluator.IsPartOfCombo(ids, card.Id)));
        VideoPokerCombo combo = VideoPokerHandEvaluator.GetCombo(ids);
        plate.ShowSoFar(combo);
        return combo;
    }

    /// <summary>Lowers the held cards back into the row, and turns the others face down.</summary>
    public Task ResetCardVisuals(CancellationToken token)
    {
        plate.Hide();
        List<Task> lowered = [];
        foreach ((int i, VideoPokerCard card) in Cards.Index())
        {
            card.CanHold = false;
            if (card.IsHeld)
                lowered.Add(card.SetHeld(false, notify: false).Wait(token));
            else
                card.TurnFaceDown(i * DiscardStagger);
        }
        return Task.WhenAll(lowered);
    }

    /// <summary>Drops the cards that aren't held, one after the other.</summary>
    public void DiscardCards()
    {
        foreach ((int i, VideoPokerCard card) in UnheldCards.Index())
            card.Discard(i * DiscardStagger);
    }

    public async Task ShowResult(VideoPokerCombo combo, long reward, CancellationToken token)
    {
        Sounds.Play(combo switch
        {
            VideoPokerCombo.None => VideoPokerSounds.HandLost,
            < VideoPokerCombo.Straight => VideoPokerSounds.HandWon,
            _ => VideoPokerSounds.Jukebox,
        });
        foreach ((int i, VideoPokerCard card) in Cards.Index())
            card.ShowResult(i * 0.05f);
        await plate.ShowResult(combo, reward).Wait(token);
        await Frame.Delay(ResultSeconds, token);
    }

    private void OnPokerCardHoldChanged(VideoPokerCard card, bool held)
    {
        _heldCards.Remove(card);
        if (held)
        {
            Sounds.Play(VideoPokerSounds.Select);
            _heldCards.Add(card);
        }
        ShowLamps();
        CardHoldChanged?.Invoke();
    }

    private void ShowLamps()
    {
        foreach ((VideoPokerCard? card, SceneObject lamp) in _cards.Zip(_lamps))
            lamp.Require<HoldLamp>().Show(card != null && IsCardHeld(card));
    }
}
