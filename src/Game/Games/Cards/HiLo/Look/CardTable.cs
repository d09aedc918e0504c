// How a card comes: it rises from the pack, hangs face down for a breath, turns, and slaps onto the pile.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.HiLo;

public sealed class CardTable : Component
{
    /// <summary>So many that no rank runs out within a round.</summary>
    private const int DeckCount = 4;

    private const int CardsSeen = 3;

    private static readonly Vector2 s_card = new(300, 450), s_place = new(0, -230), s_pack = new(256, -18);
    private static readonly Picture s_halo = Art.Light("hilo-halo", [0, 0.55f, 1], 0xFFFFFFFF, 0xB3FFFFFF, 0x00FFFFFF);

    private readonly SceneObject _pile, _dealPosition, _verdict, _halo, _leaving;
    private readonly Alligator _alligator;
    private readonly Burst _dust, _stars;

    public CardTable(SceneObject pile, Alligator alligator)
    {
        SceneObject cards = new("Cards");
        SceneObject start = new SceneObject("Start") { Size = s_card, Scale = new Vector2(0.25f), Rotation = -86, TurnY = 180 }.At(s_pack.X, s_pack.Y);
        _pile = pile;
        _alligator = alligator;
        _dealPosition = new SceneObject("Place") { Size = s_card }.At(s_place.X, s_place.Y);
        Dealer = new Dealer(static () => PlayingCard.Build(CardFace.Layered), cards, start, DeckCount);
        _dust = new Burst { Count = 26, Area = 0.5f * s_card, Speed = (160, 420), Gravity = 0, Drag = 4, Life = (0.25f, 0.5f), Size = (14, 34), Colors = [new(0xB3FFE9D0), new(0x80FFC8B0)] };
        _stars = new Burst { Picture = Picture.Named("sparkle"), Area = 0.42f * s_card, Speed = (350, 850), Gravity = -900, Size = (30, 62), Spin = 200 };
        _halo = new SceneObject("Halo") { Size = new Vector2(560, 720), Alpha = 0, Components = { new Image(s_halo) { KeepAspect = false } } }.At(s_place.X, s_place.Y);
        _verdict = Make.Icon("HiLo/right", 112).At(136, -22);
        _leaving = PlayingCard.Build(CardFace.Layered).Named("Leaving");
        _leaving.Size = s_card;
        _leaving.Active = false;
        _verdict.Active = false;
        pile.With(_halo, _leaving, cards.With(start, _dealPosition).With(Dealer), Over(_dust), Over(_stars), _verdict);

        static SceneObject Over(Burst burst) => new SceneObject("Burst").At(s_place.X, s_place.Y).With(burst);
    }

    public Dealer Dealer { get; }
    public bool ShowsWrongCard { get; private set; }

    public static SceneObject BuildPack()
    {
        SceneObject pack = CardArt.Pack(112).At(s_pack.X, s_pack.Y);
        pack.Rotation = -86;
        return pack;
    }

    /// <summary>The card on top slides off the table, and those under it are gone.</summary>
    public void Clear()
    {
        if (Dealer.DealtCards is [.., { Object.TurnY: 0 } top])
        {
            Tween.Kill(_leaving);
            _leaving.Active = true;
            _leaving.Position = s_place;
            _leaving.Rotation = 0;
            _leaving.Alpha = 1;
            _leaving.Require<PlayingCard>().Setup(top.Id);
            new Sequence().Join(_leaving.MoveXTo(-260, 0.2f).Ease(Ease.InQuad)).Join(_leaving.RotateTo(14, 0.2f)).Join(_leaving.FadeTo(0, 0.2f)).For(_leaving).Done(() => _leaving.Active = false);
        }
        Dealer.ResetDealer();
        (ShowsWrongCard, _verdict.Active) = (false, false);
    }

    public void Invite()
    {
        Sounds.Play(HiloSounds.Bell);
        _alligator.Feel(Temper.Inviting);
    }

    /// <param name="isGuess">Something depends on it, so it keeps the player waiting.</param>
    public async Task DealAsync(int cardId, bool isGuess, CancellationToken token)
    {
        _verdict.Active = false;
        _alligator.Feel(Temper.Dealing);
        if (isGuess)
            Sounds.Play(HiloSounds.Lift);
        await Dealer.DealAsync(_dealPosition, cardId, (card, _) => Throw(card, isGuess ? 0.34f : 0.16f).Wait(token));
        token.ThrowIfCancellationRequested();
        Land(isGuess ? 1 : 0.4f);
    }

    /// <param name="streak">The right guesses before this one.</param>
    public void ShowVerdict(bool isRight, int streak)
    {
        (ShowsWrongCard, _verdict.Active) = (!isRight, true);
        _verdict.Require<Image>().Picture = HiloArt.Drawing(isRight ? "right" : "wrong");
        _verdict.Pop(2);
        _halo.Require<Image>().Color = isRight ? Look.Bright : new Color(0xFF12020A);
        Tween.Kill(_halo);
        _halo.Alpha = 1;
        _halo.FadeTo(0, 0.9f).Ease(Ease.InQuad);
        _alligator.Feel(isRight ? Temper.Laughing : Temper.Sorry);
        Sounds.Play(isRight ? HiloSounds.Right : HiloSounds.Wrong, isRight ? Sounds.Step(Math.Min(streak, 6)) : 1);
        if (isRight)
            Sparkle(12 + 4 * Math.Min(streak, 5));
    }

    public void Celebrate()
    {
        Sounds.Play(HiloSounds.Whistle);
        _alligator.Feel(Temper.Laughing);
        Sparkle(32);
    }

    private Sequence Throw(PlayingCard card, float rise)
    {
        const float Fall = 0.16f;
        SceneObject one = card.Object;
        card.Swipe.PlaySwipeFeedback();
        return new Sequence()
            .Insert(0, one.MoveTo(s_place + new Vector2(20, 130), rise).Ease(Ease.OutCubic))
            .Insert(0, one.ScaleTo(0.9f, rise).Ease(Ease.OutCubic))
            .Insert(0, one.RotateTo(-7, rise).Ease(Ease.OutBack))
            .Insert(0, Tween.Value(0f, 1f, rise, height => card.Altitude = height))
            .Insert(rise - 0.02f, Tween.Value(180f, 0f, Fall - 0.02f, turn => one.TurnY = turn).Ease(Ease.InOutSine))
            .Insert(rise, one.MoveTo(s_place, Fall).Ease(Ease.InCubic))
            .Insert(rise, one.ScaleTo(1, Fall))
            .Insert(rise, one.RotateTo(0, Fall).Ease(Ease.InCubic))
            .Insert(rise, Tween.Value(1f, 0f, Fall, height => card.Altitude = height).Ease(Ease.InCubic))
            .For(one);
    }

    // The slap knocks the card below aside, by turns to the left and to the right.
    private void Land(float force)
    {
        IReadOnlyList<PlayingCard> cards = Dealer.DealtCards;
        cards[^1].Object.PunchScale(-0.05f * force, 0.2f, 3);
        if (cards.Count > 1)
            cards[^2].Object.RotateTo(cards.Count % 2 == 0 ? 7 : -6, 0.18f).Ease(Ease.OutBack);
        if (cards.Count > CardsSeen)
            cards[^(CardsSeen + 1)].Object.Alpha = 0;
        Sounds.Play(HiloSounds.Slap, 1, force);
        _dust.Play();
        Tween.Kill(_pile.Parent!, complete: true);
        _pile.Parent!.PunchPosition(new Vector2(0, -12 * force), 0.2f, 6);
        _alligator.Feel(Temper.Calm);
    }

    private void Sparkle(int count)
    {
        _stars.Count = count;
        _stars.Play();
    }
}
