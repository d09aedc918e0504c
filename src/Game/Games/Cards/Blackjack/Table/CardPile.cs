// One hand on the felt: its cards in a fan, its count above, its stake below, and a mood that says whose turn it is and how it ended.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Layout;

namespace Orvel.Games.Cards.Blackjack;

public enum PileMood { Neutral = 0, Focused = 1, Waiting = 2, Bust = 3, Won = 4, Lost = 5 }

/// <summary>What happens to the hole card.</summary>
public enum RevealStep { Raised, Turned, Laid }

public sealed class CardPile : Component
{
    public const float MinScoreCompensation = 0.4f, WonScale = 1.12f;

    private const float RelayoutDuration = 0.25f, MoodDuration = 0.3f, FlipDuration = 0.35f, PopOvershoot = 2.5f, BustTilt = -6;

    // The hole card is shown this much larger than it lies.
    private const float RaiseSeconds = 0.28f, BreathSeconds = 0.32f, ShowSeconds = 0.24f, LaySeconds = 0.13f, RaisedScale = 1.52f;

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

    // So that the cards can be larger where several hands share the room.
    private static readonly ArcLayoutSettings s_crowdedLayout = s_layout with { Spacing = 56 };

    private readonly List<PlayingCard> _cards = [];
    private readonly SceneObject _container = new("Cards"), _incomingSlot = new("Incoming") { Size = PlayingCard.Size };
    private ScoreBadge _score = null!;
    private PileBetDisplay _betDisplay = null!;
    private PileFoot _foot = null!;
    private Tween? _relayoutSequence, _scaleTween, _moodTween;
    private int _pendingCount;
    private float _baseScale = 1, _brightness = 1;

    public event Action? LayoutChanged;
    public event Action<RevealStep>? Revealing;

    public IReadOnlyList<PlayingCard> Cards => _cards;
    public bool HasContent => _cards.Count + _pendingCount > 0;
    public PileMood Mood { get; private set; }

    /// <summary>Whether more than two hands lie side by side.</summary>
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

    /// <summary>Of the fan, at scale 1.</summary>
    public Vector2 PreferredSize { get; private set; }

    public VerdictTag Verdict { get; private set; } = null!;

    /// <summary>Empty while no card is seen.</summary>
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

    /// <param name="labels">The size of what is written at it.</param>
    /// <param name="foot">Where that lies, as shares of the pile.</param>
    public static SceneObject Build(float labels, Vector2 foot)
    {
        var pile = new CardPile();
        SceneObject root = new SceneObject("Pile") { Components = { pile } }.With(
            pile._container.With(pile._incomingSlot),
            PileFoot.Build(labels, out pile._score, out pile._betDisplay).Pin(foot.X, foot.Y).Out(out pile._foot),
            VerdictTag.Build().Pin(0.5f, 0.6f).Out(out VerdictTag verdict));
        pile.Verdict = verdict;
        return root;
    }

    public static Image FaceOf(PlayingCard card) => card.Body.Child("Front")!.Require<Image>();

    /// <summary>Makes room at the end of the fan for a card that is on its way, and marks where it lands.</summary>
    public SceneObject PrepareNextSlot()
    {
        _pendingCount++;
        ArcSlot slot = ArcLayout.Calculate(_cards.Count + _pendingCount, Layout)[^1];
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

    /// <summary>Each hidden card is held up for all to see, turned and put down.</summary>
    /// <param name="isOpen">Somebody's bet still depends on it, so it keeps him waiting for a breath.</param>
    public async Task RevealAsync(bool isOpen, CancellationToken token)
    {
        foreach (PlayingCard card in _cards.FindAll(static card => !CardFlipAnimator.IsFaceUp(card)))
        {
            SceneObject one = card.Object;
            var place = new Placement(one.Position, one.Rotation, one.Scale.X);
            Revealing?.Invoke(RevealStep.Raised);
            await Bring(new Placement(new Vector2(0, 6), 0, RaisedScale), height: 1.6f, RaiseSeconds).Ease(Ease.OutBack).Play(token);
            if (isOpen)
                await one.PunchRotation(1.6f, BreathSeconds, 9).Play(token);
            await TurnUpAsync(card, token);
            Revealing?.Invoke(RevealStep.Turned);
            await Frame.Delay(isOpen ? ShowSeconds : ShowSeconds / 2, token);
            await Bring(place, height: 0, LaySeconds).Ease(Ease.InQuad).Play(token);
            Revealing?.Invoke(RevealStep.Laid);
            _ = _container.PunchPosition(new Vector2(0, -9), 0.2f, 6);

            Tween Bring(Placement to, float height, float seconds)
            {
                (Placement from, float altitude) = (new Placement(one.Position, one.Rotation, one.Scale.X), card.Altitude);
                return Tween.Value(0f, 1f, seconds, part =>
                {
                    from.Towards(to, part).ApplyTo(one);
                    card.Altitude = float.Lerp(altitude, height, part);
                }).For(one);
            }
        }
    }

    /// <summary>The first one of this id: two decks may have dealt its twin beside it.</summary>
    public PlayingCard? FindCard(int cardId) => _cards.Find(card => card.Id == cardId);

    public void RefreshScore() => _score.Show([.. _cards.Where(CardFlipAnimator.IsFaceUp).Select(static card => card.Id)]);

    public void SetBet(long amount) => _betDisplay.Show(amount);

    public void ShowPayout(long amount) => _betDisplay.ShowPayout(amount);

    /// <summary>The dealer takes the chips.</summary>
    public void TakeChips() => _betDisplay.Chips.Take();

    public void HideBet() => _betDisplay.Hide();

    /// <summary>The cards themselves are the dealer's to take away.</summary>
    public void Clear()
    {
        Light(1);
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
            _foot.Zoom = 1 / Math.Max(scale, MinScoreCompensation);
            Verdict.Object.Scale = new Vector2(Math.Clamp(0.9f / scale, 0.85f, 1.3f));
        }).Ease(ease, PopOvershoot).For(Object);
    }

    private ArcSlot[] Resize()
    {
        ArcSlot[] slots = ArcLayout.Calculate(_cards.Count + _pendingCount, Layout, out Vector2 size);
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
