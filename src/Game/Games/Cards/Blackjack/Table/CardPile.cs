// One hand on the felt: its cards in a fan, its count above, its stake below, and a mood that says whose turn it is and how it ended.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Layout;

namespace Orvel.Games.Cards.Blackjack;

public enum PileMood { Neutral = 0, Focused = 1, Waiting = 2, Bust = 3, Won = 4, Lost = 5 }

public sealed class CardPile : Component
{
    public const float MinScoreCompensation = 0.4f, WonScale = 1.12f;

    private const float RelayoutDuration = 0.25f, MoodDuration = 0.3f, FlipDuration = 0.35f, PopOvershoot = 2.5f, BustTilt = -6, SuspenseSeconds = 0.35f;

    private static readonly Color s_shade = new(0xFF528C78);

    private static readonly ArcLayoutSettings s_layout = new()
    {
        Curvature = 1 / 520f,
        Spacing = 62,
        MaxWidth = 270,
        AdaptToCount = true,
        SpacingAtMaxCount = 44,
        ItemScaleAtMaxCount = 0.95f,
    };

    private readonly List<PlayingCard> _cards = [];
    private readonly SceneObject _container = new("Cards"), _incomingSlot = new("Incoming") { Size = PlayingCard.Size };
    private ScoreBadge _score = null!;
    private PileBetDisplay _betDisplay = null!;
    private Tween? _relayoutSequence, _scaleTween, _moodTween;
    private int _pendingCount;
    private float _baseScale = 1, _brightness = 1;

    public event Action? LayoutChanged;

    public IReadOnlyList<PlayingCard> Cards => _cards;
    public bool HasContent => _cards.Count + _pendingCount > 0;
    public PileMood Mood { get; private set; }

    /// <summary>Of the fan, at scale 1.</summary>
    public Vector2 PreferredSize { get; private set; }

    public VerdictTag Verdict { get; private set; } = null!;

    /// <summary>Empty while no card is seen.</summary>
    public string ScoreText => _score.Text;

    private (float Scale, float Brightness) MoodLook => Mood switch
    {
        PileMood.Focused => (1.08f, 1),
        PileMood.Waiting => (0.92f, 0.5f),
        PileMood.Bust => (0.85f, 0.35f),
        PileMood.Won => (WonScale, 1),
        PileMood.Lost => (0.9f, 0.45f),
        _ => (1, 1),
    };

    public static SceneObject Build()
    {
        var pile = new CardPile();
        SceneObject root = new SceneObject("Pile") { Components = { pile } }.With(
            pile._container.With(pile._incomingSlot),
            VerdictTag.Build().Pin(0.5f, 0.27f).Out(out VerdictTag verdict),
            ScoreBadge.Build().Pin(0.5f, 1).Out(out pile._score),
            PileBetDisplay.Build().Pin(0.5f, 0).Out(out pile._betDisplay));
        pile.Verdict = verdict;
        return root;
    }

    public static Image FaceOf(PlayingCard card) => card.Body.Child("Front")!.Require<Image>();

    /// <summary>Makes room at the end of the fan for a card that is on its way, and marks where it lands.</summary>
    public SceneObject PrepareNextSlot()
    {
        _pendingCount++;
        ArcSlot slot = ArcLayout.Calculate(_cards.Count + _pendingCount, s_layout)[^1];
        new Placement(slot.Position, slot.RotationZ, slot.Scale).ApplyTo(_incomingSlot);
        Relayout();
        return _incomingSlot;
    }

    public Task AttachAsync(PlayingCard card, CancellationToken token)
    {
        _cards.Add(card);
        _pendingCount = Math.Max(0, _pendingCount - 1);
        // The group first, which may put this pile in another place at once.
        Resize();
        Placement.Move(card.Object, _container);
        Light(_brightness);
        RefreshScore();
        return Relayout().Play(token);
    }

    /// <summary>The card stays where it is, for whoever takes it next.</summary>
    public Task DetachAsync(PlayingCard card, CancellationToken token)
    {
        if (!_cards.Remove(card))
            return Task.CompletedTask;
        FaceOf(card).Color = SKColors.White;
        RefreshScore();
        return Relayout().Play(token);
    }

    /// <summary>The card flies back to the shoe.</summary>
    public async Task ReturnAsync(PlayingCard card, Dealer dealer, bool returnToDeck, CancellationToken token)
    {
        Task closed = DetachAsync(card, token);
        Placement.Move(card.Object, dealer.Object);
        await Task.WhenAll(closed, dealer.ResetDealtCard(card, animation: true, returnToDeck));
        token.ThrowIfCancellationRequested();
    }

    public async Task TurnUpAsync(PlayingCard card, CancellationToken token)
    {
        await CardFlipAnimator.FlipAsync(card, faceUp: true, FlipDuration, token);
        RefreshScore();
    }

    /// <summary>Each hidden card is raised, held for a breath, turned and put down.</summary>
    public async Task RevealAsync(CancellationToken token)
    {
        foreach (PlayingCard card in _cards.FindAll(static card => !CardFlipAnimator.IsFaceUp(card)))
        {
            Sounds.Play(BlackjackSounds.Suspense);
            await Tween.Value(0f, 2f, SuspenseSeconds, height => card.Altitude = height).Ease(Ease.OutCubic).For(card.Object).Play(token);
            await TurnUpAsync(card, token);
            await Tween.Value(2f, 0f, 0.1f, height => card.Altitude = height).Ease(Ease.InQuad).For(card.Object).Play(token);
            Sounds.Play(BlackjackSounds.Slap);
            _ = _container.PunchPosition(new Vector2(0, -7), 0.2f, 6);
        }
    }

    /// <summary>The first one of this id: two decks may have dealt its twin beside it.</summary>
    public PlayingCard? FindCard(int cardId) => _cards.Find(card => card.Id == cardId);

    public void RefreshScore() => _score.Show([.. _cards.Where(CardFlipAnimator.IsFaceUp).Select(static card => card.Id)]);

    public void SetBet(long amount) => _betDisplay.Show(amount);

    public void ShowPayout(long amount) => _betDisplay.ShowPayout(amount);

    public void HideBet() => _betDisplay.Hide();

    /// <summary>The cards themselves are the dealer's to take away.</summary>
    public void Clear()
    {
        Light(1);
        _cards.Clear();
        _relayoutSequence?.Kill();
        (_pendingCount, Object.Size, PreferredSize) = (0, Vector2.Zero, Vector2.Zero);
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

    /// <summary>None when it is in that mood already.</summary>
    public Tween? ApplyMood(PileMood mood)
    {
        if (mood == Mood)
            return null;
        Mood = mood;
        return ShowMood(mood is PileMood.Bust or PileMood.Won ? Ease.OutBack : Ease.OutSine);
    }

    /// <summary>At once.</summary>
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
            .Join(Tween.Value(_brightness, MoodLook.Brightness, MoodDuration, Light).Ease(Ease.OutSine))
            .Join(_container.RotateTo(Mood == PileMood.Bust ? BustTilt : 0, MoodDuration).Ease(ease, PopOvershoot));
    }

    // Shaded and not faded: through a faded card the one beneath would show.
    private void Light(float brightness)
    {
        _brightness = brightness;
        foreach (PlayingCard card in _cards)
            FaceOf(card).Color = s_shade.Mix(SKColors.White, brightness);
    }

    // What is written keeps its size on the screen.
    private void ApplyScale(float duration, Ease ease)
    {
        _scaleTween?.Kill();
        _scaleTween = Tween.Value(Object.Scale.X, _baseScale * MoodLook.Scale, duration, scale =>
        {
            Object.Scale = new Vector2(scale);
            _score.Object.Scale = _betDisplay.Object.Scale = new Vector2(1 / Math.Max(scale, MinScoreCompensation));
            Verdict.Object.Scale = new Vector2(Math.Clamp(0.9f / scale, 0.85f, 1.3f));
        }).Ease(ease, PopOvershoot).For(Object);
    }

    private ArcSlot[] Resize()
    {
        ArcSlot[] slots = ArcLayout.Calculate(_cards.Count + _pendingCount, s_layout, out Vector2 size);
        // Count and stake are in their places from the first card on.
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
