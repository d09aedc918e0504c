// Hi-Lo's table: deals cards from the pack at the side onto the pile in the middle.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Shows what happens to the cards, while its caller decides the cards and results. A guess takes
/// DealAsync and then ShowVerdict, in that order, because landing a card sets the dealer's mood
/// back to Calm. Clear prepares the table for another round.
/// </summary>
public sealed class CardTable : Component
{
    /// <summary>Enough decks that no rank runs out within a round.</summary>
    private const int DeckCount = 4;

    private const int VisibleCards = 3;

    /// <summary>
    /// The pack and the dealer's start share one position and angle, so cards seem to come out of
    /// the pack.
    /// </summary>
    private static readonly Vector2 s_cardSize = new(300, 450), s_pilePosition = new(0, -230), s_packPosition = new(256, -18);
    private static readonly Picture s_halo = Art.Light("hilo-halo", [0, 0.55f, 1], 0xFFFFFFFF, 0xB3FFFFFF, 0x00FFFFFF);

    private readonly SceneObject _pile, _dealPosition, _verdict, _halo, _leavingCard;
    private readonly Alligator _alligator;
    private readonly Burst _dust, _stars;

    /// <summary>
    /// The pile must have a parent before the first card is dealt, because Land shakes that parent.
    /// </summary>
    public CardTable(SceneObject pile, Alligator alligator)
    {
        SceneObject cards = new("Cards");
        // Cards start small, lying like the pack and with their backs showing; Throw brings them
        // to full size and turns them over.
        SceneObject start = new SceneObject("Start") { Size = s_cardSize, Scale = new Vector2(0.25f), Rotation = -86, TurnY = 180 }
            .At(s_packPosition.X, s_packPosition.Y);
        _pile = pile;
        _alligator = alligator;
        _dealPosition = new SceneObject("Place") { Size = s_cardSize }.At(s_pilePosition.X, s_pilePosition.Y);
        Dealer = new Dealer(static () => PlayingCard.Build(CardFace.Layered), cards, start, DeckCount);
        _dust = new Burst
        {
            Count = 26, Area = 0.5f * s_cardSize, Speed = (160, 420), Gravity = 0, Drag = 4, Life = (0.25f, 0.5f), Size = (14, 34),
            Colors = [new(0xB3FFE9D0), new(0x80FFC8B0)],
        };
        _stars = new Burst { Picture = Picture.Named("sparkle"), Area = 0.42f * s_cardSize, Speed = (350, 850), Gravity = -900, Size = (30, 62), Spin = 200 };
        _halo = new SceneObject("Halo") { Size = new Vector2(560, 720), Alpha = 0, Components = { new Image(s_halo) { KeepAspect = false } } }
            .At(s_pilePosition.X, s_pilePosition.Y);
        _verdict = Make.Icon("HiLo/right", 112).At(136, -22);
        _leavingCard = PlayingCard.Build(CardFace.Layered).Named("Leaving");
        _leavingCard.Size = s_cardSize;
        _leavingCard.Active = false;
        _verdict.Active = false;
        // Later children are drawn over earlier ones. The leaving card lies below the dealt cards,
        // so a new card can land on top while the old one still slides away.
        pile.With(_halo, _leavingCard, cards.With(start, _dealPosition).With(Dealer), OverPile(_dust), OverPile(_stars), _verdict);

        static SceneObject OverPile(Burst burst) => new SceneObject("Burst").At(s_pilePosition.X, s_pilePosition.Y).With(burst);
    }

    public Dealer Dealer { get; }
    /// <summary>
    /// Set by each verdict and kept until Clear.
    /// </summary>
    public bool ShowsWrongCard { get; private set; }

    public static SceneObject BuildPack()
    {
        SceneObject pack = CardArt.Pack(112).At(s_packPosition.X, s_packPosition.Y);
        pack.Rotation = -86;
        return pack;
    }

    /// <summary>Slides the top card off the table, and removes all other cards without an animation.</summary>
    public void Clear()
    {
        // Matches only if there is a top card and it has been turned face up. With an empty table,
        // or a card still turning in the air, the slide is skipped.
        if (Dealer.DealtCards is [.., { Object.TurnY: 0 } top])
        {
            // One object serves each slide. An unfinished slide is stopped, and position, angle
            // and alpha are reset because the last slide changed them all.
            Tween.Kill(_leavingCard);
            _leavingCard.Active = true;
            _leavingCard.Position = s_pilePosition;
            _leavingCard.Rotation = 0;
            _leavingCard.Alpha = 1;
            _leavingCard.Require<PlayingCard>().Setup(top.Id);
            new Sequence()
                .Join(_leavingCard.MoveXTo(-260, 0.2f).Ease(Ease.InQuad))
                .Join(_leavingCard.RotateTo(14, 0.2f))
                .Join(_leavingCard.FadeTo(0, 0.2f))
                .For(_leavingCard)
                .Done(() => _leavingCard.Active = false);
        }
        // Comes after the top card's id was copied to the leaving card, which slides on while the
        // dealt cards are already gone.
        Dealer.ResetDealer();
        ShowsWrongCard = false;
        _verdict.Active = false;
    }

    public void Invite()
    {
        Sounds.Play(HiloSounds.Bell);
        _alligator.SetMood(DealerMood.Inviting);
    }

    /// <param name="isGuess">Whether the card decides a guess. It then stays in the air longer, for suspense.</param>
    public async Task DealAsync(int cardId, bool isGuess, CancellationToken token)
    {
        _verdict.Active = false;
        _alligator.SetMood(DealerMood.Dealing);
        if (isGuess)
            Sounds.Play(HiloSounds.Lift);
        // A guessed card flies for 0.34 + 0.16 = 0.5 seconds, any other for 0.32.
        await Dealer.DealAsync(_dealPosition, cardId, (card, _) => Throw(card, isGuess ? 0.34f : 0.16f).Wait(token));
        // Ends a cancelled deal before Land can play its sound, dust and shake.
        token.ThrowIfCancellationRequested();
        Land(isGuess ? 1 : 0.4f);
    }

    /// <param name="streak">Number of correct guesses before this one.</param>
    public void ShowVerdict(bool isRight, int streak)
    {
        ShowsWrongCard = !isRight;
        _verdict.Active = true;
        _verdict.Require<Image>().Picture = HiloArt.Drawing(isRight ? "right" : "wrong");
        _verdict.Pop(2);
        _halo.Require<Image>().Color = isRight ? Look.Bright : new Color(0xFF12020A);
        // Stops the fade of an earlier verdict, which would otherwise go on lowering the new
        // alpha.
        Tween.Kill(_halo);
        _halo.Alpha = 1;
        _halo.FadeTo(0, 0.9f).Ease(Ease.InQuad);
        _alligator.SetMood(isRight ? DealerMood.Laughing : DealerMood.Sorry);
        // The sound's step stops rising after six right guesses.
        Sounds.Play(isRight ? HiloSounds.Right : HiloSounds.Wrong, isRight ? Sounds.Step(Math.Min(streak, 6)) : 1);
        // Gives 12 stars for the first right guess and 32 from the sixth on, as many as Celebrate.
        if (isRight)
            Sparkle(12 + 4 * Math.Min(streak, 5));
    }

    public void Celebrate()
    {
        Sounds.Play(HiloSounds.Whistle);
        _alligator.SetMood(DealerMood.Laughing);
        Sparkle(32);
    }

    private Sequence Throw(PlayingCard card, float riseSeconds)
    {
        const float FallSeconds = 0.16f;
        SceneObject view = card.Object;
        card.Swipe.PlaySwipeFeedback();
        // The card turns over only as it falls. For a guess the turn runs from 0.32 to 0.46
        // seconds, so the face is flat shortly before the landing at 0.5. It ends at a TurnY of 0,
        // which Clear relies on.
        return new Sequence()
            .Insert(0, view.MoveTo(s_pilePosition + new Vector2(20, 130), riseSeconds).Ease(Ease.OutCubic))
            .Insert(0, view.ScaleTo(0.9f, riseSeconds).Ease(Ease.OutCubic))
            .Insert(0, view.RotateTo(-7, riseSeconds).Ease(Ease.OutBack))
            .Insert(0, Tween.Value(0f, 1f, riseSeconds, height => card.Altitude = height))
            .Insert(riseSeconds - 0.02f, Tween.Value(180f, 0f, FallSeconds - 0.02f, turn => view.TurnY = turn).Ease(Ease.InOutSine))
            .Insert(riseSeconds, view.MoveTo(s_pilePosition, FallSeconds).Ease(Ease.InCubic))
            .Insert(riseSeconds, view.ScaleTo(1, FallSeconds))
            .Insert(riseSeconds, view.RotateTo(0, FallSeconds).Ease(Ease.InCubic))
            .Insert(riseSeconds, Tween.Value(1f, 0f, FallSeconds, height => card.Altitude = height).Ease(Ease.InCubic))
            .For(view);
    }

    // Animates the card's landing, which also turns the card below slightly.
    private void Land(float force)
    {
        // Needs at least one dealt card, so it runs only after the dealer has finished a deal.
        IReadOnlyList<PlayingCard> cards = Dealer.DealtCards;
        cards[^1].Object.PunchScale(-0.05f * force, 0.2f, 3);
        // The angle changes sides with the count, so neighbouring cards in the pile lean in
        // opposite directions.
        if (cards.Count > 1)
            cards[^2].Object.RotateTo(cards.Count % 2 == 0 ? 7 : -6, 0.18f).Ease(Ease.OutBack);
        // With four cards the first is hidden. One card per landing is enough, since older ones
        // were hidden by earlier landings.
        if (cards.Count > VisibleCards)
            cards[^(VisibleCards + 1)].Object.Alpha = 0;
        Sounds.Play(HiloSounds.Slap, 1, force);
        _dust.Play();
        // Finishes the previous shake first, so the new one starts from the resting position and
        // offsets don't add up.
        Tween.Kill(_pile.Parent!, complete: true);
        _pile.Parent!.PunchPosition(new Vector2(0, -12 * force), 0.2f, 6);
        _alligator.SetMood(DealerMood.Calm);
    }

    private void Sparkle(int count)
    {
        _stars.Count = count;
        _stars.Play();
    }
}
