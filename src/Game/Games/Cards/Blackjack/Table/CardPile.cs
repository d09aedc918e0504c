// A Blackjack hand on the table: its fanned cards, score and bet.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Layout;

namespace Orvel.Games.Cards.Blackjack;

public enum PileMood { Neutral = 0, Focused = 1, Waiting = 2, Bust = 3, Won = 4, Lost = 5 }

public enum RevealStep { Raised, Turned, Laid }

public sealed class CardPile : Component
{
    public const float MinScoreCompensation = 0.4f, WonScale = 1.12f;

    private const float RelayoutDuration = 0.25f, MoodDuration = 0.3f, FlipDuration = 0.35f;
    private const float PopOvershoot = 2.5f;
    private const float BustTilt = -6;

    // Durations of the steps in the hole card's reveal.
    private const float RaiseSeconds = 0.28f, SuspenseSeconds = 0.32f, ShowSeconds = 0.24f, LaySeconds = 0.13f;
    // Scale of the hole card while the dealer holds it up.
    private const float RaisedScale = 1.52f;

    private static readonly Color s_shade = new(0xFF528C78);

    private static readonly ArcLayoutSettings s_layout = new()
    {
        Curvature = 1 / 520f,
        Spacing = 94,
        MaxWidth = 270,
        AdaptToCount = true,
        SpacingAtMaxCount = 44,
        ItemScaleAtMaxCount = 0.95f,
    };

    // For three or four hands: cards overlap more, so that they can stay larger.
    private static readonly ArcLayoutSettings s_crowdedLayout = s_layout with { Spacing = 56 };

    private readonly List<PlayingCard> _cards = [];
    private readonly SceneObject _container = new("Cards");
    private readonly SceneObject _incomingSlot = new("Incoming") { Size = PlayingCard.Size };
    private ScoreBadge _score = null!;
    private PileBetDisplay _betDisplay = null!;
    private PileFoot _foot = null!;
    private Tween? _relayoutSequence, _scaleTween, _moodTween;
    private int _pendingCount;
    private float _baseScale = 1;
    private float _brightness = 1;

    public event Action? LayoutChanged;
    public event Action<RevealStep>? Revealing;

    public IReadOnlyList<PlayingCard> Cards => _cards;
    public bool HasContent => _cards.Count + _pendingCount > 0;
    public PileMood Mood { get; private set; }

    /// <summary>True if the seat has more than two hands: the cards then overlap more.</summary>
    public bool IsCrowded
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Relayout();
        }
    }

    /// <summary>Size of all fanned cards together, before scaling.</summary>
    public Vector2 PreferredSize { get; private set; }

    public VerdictTag Verdict { get; private set; } = null!;

    /// <summary>The score of the face-up cards; empty if there are none.</summary>
    public string ScoreText => _score.Text;

    private ArcLayoutSettings Layout => IsCrowded ? s_crowdedLayout : s_layout;

    private (float Scale, float Brightness) MoodLook => Mood switch
    {
        PileMood.Focused => (1.08f, 1),
        PileMood.Waiting => (0.92f, 0.5f),
        PileMood.Bust => (0.85f, 0.35f),
        PileMood.Won => (WonScale, 1),
        PileMood.Lost => (0.9f, 0.45f),
        _ => (1, 1),
    };

    /// <param name="labelAnchor">Position of the score and bet labels, as a fraction of the pile's size.</param>
    public static SceneObject Build(float labelScale, Vector2 labelAnchor)
    {
        var pile = new CardPile();
        SceneObject root = new SceneObject("Pile") { Components = { pile } }.With(
            pile._container.With(pile._incomingSlot),
            PileFoot.Build(labelScale, out pile._score, out pile._betDisplay).Pin(labelAnchor.X, labelAnchor.Y).Out(out pile._foot),
            VerdictTag.Build().Pin(0.5f, 0.6f).Out(out VerdictTag verdict));
        pile.Verdict = verdict;
        return root;
    }

    public static Image FaceOf(PlayingCard card) => card.Body.Child("Front")!.Require<Image>();

    /// <summary>Makes room for the next card, and returns an object that marks where it will land.</summary>
    public SceneObject PrepareNextSlot()
    {
        _pendingCount++;
        ArcSlot slot = ArcLayout.Calculate(_cards.Count + _pendingCount, Layout)[^1];
        new Placement(slot.Position, slot.RotationZ, slot.Scale).ApplyTo(_incomingSlot);
        Relayout();
        return _incomingSlot;
    }

    /// <summary>Places the empty pile as if it had a card, so that the chips of its bet don't jump when the first one is dealt.</summary>
    public void PlaceForFirstCard()
    {
        PrepareNextSlot();
        _pendingCount--;
    }

    public Task AttachAsync(PlayingCard card, CancellationToken token)
    {
        _cards.Add(card);
        _pendingCount = Math.Max(0, _pendingCount - 1);
        // Resize the pile before reparenting the card, because resizing can move the pile, but must not move the card.
        Resize();
        Placement.Reparent(card.Object, _container);
        SetBrightness(_brightness);
        RefreshScore();
        return Relayout().Play(token);
    }

    /// <summary>Removes the card from the pile but leaves it on the table for another pile.</summary>
    public Task DetachAsync(PlayingCard card, CancellationToken token)
    {
        if (!_cards.Remove(card))
            return Task.CompletedTask;
        FaceOf(card).Color = SKColors.White;
        RefreshScore();
        return Relayout().Play(token);
    }

    /// <summary>Flies the card back to the shoe, where `returnToDeck` lets it be dealt again this round.</summary>
    public async Task ReturnAsync(PlayingCard card, Dealer dealer, bool returnToDeck, CancellationToken token)
    {
        Task closed = DetachAsync(card, token);
        Placement.Reparent(card.Object, dealer.Object);
        await Task.WhenAll(closed, dealer.ResetDealtCard(card, animation: true, returnToDeck));
        token.ThrowIfCancellationRequested();
    }

    public async Task TurnUpAsync(PlayingCard card, CancellationToken token)
    {
        await CardFlipAnimator.FlipAsync(card, faceUp: true, FlipDuration, token);
        RefreshScore();
    }

    /// <summary>Lets the dealer hold up each face-down card, turn it over and lay it down.</summary>
    /// <param name="isSuspenseful">Adds a short pause before the card is turned.</param>
    public async Task RevealAsync(bool isSuspenseful, CancellationToken token)
    {
        foreach (PlayingCard card in _cards.FindAll(static card => !CardFlipAnimator.IsFaceUp(card)))
        {
            SceneObject node = card.Object;
            var restingPlace = new Placement(node.Position, node.Rotation, node.Scale.X);
            Revealing?.Invoke(RevealStep.Raised);
            await MoveTo(new Placement(new Vector2(0, 6), 0, RaisedScale), height: 1.6f, RaiseSeconds).Ease(Ease.OutBack).Play(token);
            if (isSuspenseful)
                await node.PunchRotation(1.6f, SuspenseSeconds, 9).Play(token);
            await TurnUpAsync(card, token);
            Revealing?.Invoke(RevealStep.Turned);
            await Frame.Delay(isSuspenseful ? ShowSeconds : ShowSeconds / 2, token);
            await MoveTo(restingPlace, height: 0, LaySeconds).Ease(Ease.InQuad).Play(token);
            Revealing?.Invoke(RevealStep.Laid);
            _ = _container.PunchPosition(new Vector2(0, -9), 0.2f, 6);

            Tween MoveTo(Placement target, float height, float seconds)
            {
                var start = new Placement(node.Position, node.Rotation, node.Scale.X);
                float startHeight = card.Altitude;
                return Tween.Value(0f, 1f, seconds, progress =>
                {
                    start.Towards(target, progress).ApplyTo(node);
                    card.Altitude = float.Lerp(startHeight, height, progress);
                }).For(node);
            }
        }
    }

    public PlayingCard? FindCard(int cardId) => _cards.Find(card => card.Id == cardId);

    public void RefreshScore() => _score.Show([.. _cards.Where(CardFlipAnimator.IsFaceUp).Select(static card => card.Id)]);

    public void SetBet(long amount) => _betDisplay.Show(amount);

    public void ShowPayout(long amount) => _betDisplay.ShowPayout(amount);

    public void TakeChips() => _betDisplay.Chips.SlideToDealer();

    public void HideBet() => _betDisplay.Hide();

    /// <summary>Forgets all cards, but leaves them on the table until the dealer removes them.</summary>
    public void Clear()
    {
        SetBrightness(1);
        _cards.Clear();
        _relayoutSequence?.Kill();
        _pendingCount = 0;
        Object.Size = Vector2.Zero;
        PreferredSize = Vector2.Zero;
        ResetMood();
        HideBet();
        Verdict.Hide();
        RefreshScore();
        LayoutChanged?.Invoke();
    }

    public void SetBaseScale(float scale, bool instant)
    {
        if (Math.Abs(scale - _baseScale) < 1e-5f)
            return;
        _baseScale = scale;
        ApplyScale(RelayoutDuration, Ease.OutSine);
        if (instant)
            _scaleTween!.Complete();
    }

    /// <summary>Shows whether the hand is active, won, lost or bust; returns the animation, null if unchanged.</summary>
    public Tween? ApplyMood(PileMood mood)
    {
        if (mood == Mood)
            return null;
        Mood = mood;
        return ShowMood(mood is PileMood.Bust or PileMood.Won ? Ease.OutBack : Ease.OutSine);
    }

    /// <summary>Removes the look of a won, lost, bust or active hand at once, without an animation.</summary>
    public void ResetMood()
    {
        Mood = PileMood.Neutral;
        ShowMood(Ease.Linear).Complete();
        _scaleTween!.Complete();
    }

    public Task SetMoodAsync(PileMood mood, CancellationToken token) => ApplyMood(mood)?.Play(token) ?? Task.CompletedTask;

    private Tween ShowMood(Ease ease)
    {
        ApplyScale(MoodDuration, ease);
        _moodTween?.Kill();
        return _moodTween = new Sequence()
            .Join(Tween.Value(_brightness, MoodLook.Brightness, MoodDuration, SetBrightness).Ease(Ease.OutSine))
            .Join(_container.RotateTo(Mood == PileMood.Bust ? BustTilt : 0, MoodDuration).Ease(ease, PopOvershoot));
    }

    // Darkens the cards instead of fading them, because overlapping cards would show through.
    private void SetBrightness(float brightness)
    {
        _brightness = brightness;
        foreach (PlayingCard card in _cards)
            FaceOf(card).Color = s_shade.Mix(SKColors.White, brightness);
    }

    // Scales the pile, but keeps the labels' size on screen.
    private void ApplyScale(float duration, Ease ease)
    {
        _scaleTween?.Kill();
        _scaleTween = Tween.Value(Object.Scale.X, _baseScale * MoodLook.Scale, duration, scale =>
        {
            Object.Scale = new Vector2(scale);
            _foot.Zoom = 1 / Math.Max(scale, MinScoreCompensation);
            Verdict.Object.Scale = new Vector2(Math.Clamp(0.9f / scale, 0.85f, 1.3f));
        }).Ease(ease, PopOvershoot).For(Object);
    }

    private ArcSlot[] Resize()
    {
        ArcSlot[] slots = ArcLayout.Calculate(_cards.Count + _pendingCount, Layout, out Vector2 size);
        // Resize without an animation for the first card, or the score and bet labels would slide into place.
        if (PreferredSize == Vector2.Zero)
            Object.Size = size;
        PreferredSize = size;
        LayoutChanged?.Invoke();
        return slots;
    }

    private Tween Relayout()
    {
        ArcSlot[] slots = Resize();
        _relayoutSequence?.Kill();
        Sequence moves = new Sequence().Join(Object.SizeTo(PreferredSize, RelayoutDuration).Ease(Ease.OutSine));
        foreach ((PlayingCard card, ArcSlot slot) in _cards.Zip(slots))
        {
            moves.Join(card.Object.MoveTo(slot.Position, RelayoutDuration).Ease(Ease.OutSine))
                .Join(card.Object.RotateTo(slot.RotationZ, RelayoutDuration).Ease(Ease.OutSine))
                .Join(card.Object.ScaleTo(slot.Scale, RelayoutDuration).Ease(Ease.OutSine));
        }
        return _relayoutSequence = moves;
    }
}
