// Five places for cards, which of the cards are held, and the plate that tells what the hand shows.
namespace Orvel.Games.Cards.VideoPoker;

public sealed class VideoPokerHand(SceneObject cardContainer, SceneObject[] places, ResultPlate plate) : Component
{
    public const float Width = 940, Height = 350;

    private const float Pitch = 190, DealStagger = 0.04f, ResultSeconds = 1;

    private readonly VideoPokerCard?[] _cards = new VideoPokerCard?[places.Length];
    private readonly List<VideoPokerCard> _heldCards = [];

    public event Action? CardHoldChanged;

    public float FlipDuration { get; set; } = 0.2f;
    public ResultPlate Plate => plate;

    public List<VideoPokerCard> Cards => [.. _cards.OfType<VideoPokerCard>()];
    public List<VideoPokerCard> UnheldCards => [.. Cards.Except(_heldCards)];
    public List<int> CardIds => [.. Cards.Select(static card => card.Id)];

    /// <summary>In the order in which they were held.</summary>
    public List<int> HeldCardIds => [.. _heldCards.Select(static card => card.Id)];

    public static SceneObject Build()
    {
        SceneObject[] places = [.. Enumerable.Range(0, ComboGeneratorBase.HandSize).Select(static i =>
            Make.Box(DinerArt.Slot, VideoPokerCard.FullSize.X - 8, VideoPokerCard.FullSize.Y - 8, "Place").At(Pitch * (i - 2), 0))];
        SceneObject cards = new SceneObject("Cards").With(places);
        return new SceneObject("Hand") { Size = new Vector2(Width, Height) }
            .With(cards, ResultPlate.Build().Out(out ResultPlate plate))
            .With(new VideoPokerHand(cards, places, plate));
    }

    /// <summary>They fly into the empty places from the left, face down.</summary>
    public void AddCards(IReadOnlyList<VideoPokerCard> cards)
    {
        foreach ((int i, VideoPokerCard card) in cards.Index())
        {
            int place = Array.IndexOf(_cards, null);
            _cards[place] = card;
            card.Object.SetParent(cardContainer, keepWorld: true);
            card.FlyTo(places[place], i * DealStagger);
            card.OnHoldChanged += OnPokerCardHoldChanged;
        }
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
    }

    public void EnableCardHolds() => Cards.ForEach(static card => card.CanHold = true);

    /// <summary>Turns those that aren't held, one after the other.</summary>
    public async Task FlipCards(CancellationToken token)
    {
        foreach ((int i, VideoPokerCard card) in UnheldCards.Index())
        {
            await card.Arrival!.Wait(token);
            Sounds.Play(VideoPokerSounds.Flip, Sounds.Step(i));
            await card.Flip(FlipDuration);
            token.ThrowIfCancellationRequested();
        }
    }

    /// <summary>Lights the cards that make a combination, and names it.</summary>
    public VideoPokerCombo ShowCombo()
    {
        List<int> ids = CardIds;
        Cards.ForEach(card => card.Mark(VideoPokerHandEvaluator.IsPartOfCombo(ids, card.Id)));
        VideoPokerCombo combo = VideoPokerHandEvaluator.GetCombo(ids);
        plate.ShowSoFar(combo);
        return combo;
    }

    /// <summary>The draw begins: the held cards come down and stay held, the others leave.</summary>
    public void ResetCardVisuals()
    {
        plate.Hide();
        foreach ((int i, VideoPokerCard card) in Cards.Index())
        {
            card.CanHold = false;
            if (card.IsHeld)
                card.SetHeld(false, notify: false);
            else
                card.Discard(i * 0.03f);
        }
    }

    public async Task ShowResult(VideoPokerCombo combo, long reward, CancellationToken token)
    {
        Sounds.Play(combo switch { VideoPokerCombo.None => VideoPokerSounds.HandLost, < VideoPokerCombo.Straight => VideoPokerSounds.HandWon, _ => VideoPokerSounds.Jukebox });
        foreach ((int i, VideoPokerCard card) in Cards.Index())
            card.ShowEnd(i * 0.05f);
        await plate.ShowResult(combo, reward).Wait(token);
        await Frame.Delay(ResultSeconds, token);
    }

    private void OnPokerCardHoldChanged(VideoPokerCard card, bool held)
    {
        _heldCards.Remove(card);
        if (held)
        {
            Sounds.Play(VideoPokerSounds.Select, Sounds.Step(_heldCards.Count));
            _heldCards.Add(card);
        }
        CardHoldChanged?.Invoke();
    }
}
