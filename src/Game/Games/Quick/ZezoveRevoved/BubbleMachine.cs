// The field of bubbles: fills it, keeps it full, decides a tap with the bag of the bubble's kind and lets the growing bubble grow.
using Orvel.Engine.Sound;
using Orvel.Play;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>Its object is the field, and the bubbles are its children.</summary>
public sealed class BubbleMachine : BaseMachine
{
    /// <summary>The share of their overlap by which two bubbles slide apart in a second, and the water that they keep between them.</summary>
    private const float Yield = 4, Gap = 14;

    private const int PlacesTried = 12;

    private readonly List<Bubble> _activeBubblesByLayer = [];
    private List<BubbleKind> _kinds = [], _stages = [];
    private ObjectPool<Bubble>? _pool;
    private BubbleState _activeBubblesState;
    private int _missingCount;
    private Vector2 _fieldSize;

    public event Action<Bubble>? OnTryToPopBubble;

    /// <summary>Raised with false when the field loses its last growing bubble, with true when they are restored.</summary>
    public event Action<bool>? GrowingBubbleStateChanged;

    /// <summary>Those that can be tapped, from the back to the front: the more one pays, the farther behind it lies.</summary>
    public IReadOnlyList<Bubble> Bubbles => _activeBubblesByLayer;

    public bool IsGrowingBubbleConfigured => _stages.Count > 0;
    public bool HasActiveGrowingBubble => GrowingCount > 0;

    private int GrowingCount { get; set; }

    public void Setup(BubbleModel model, BubbleSegmentModel segmentModel, int riskIndex, int boardIndex)
    {
        BubbleBoardModel board = segmentModel.ModelsByRisk[riskIndex].Boards[boardIndex];
        // Without a limit: a later board may be larger, and a popping bubble keeps its object for a moment.
        _pool ??= new ObjectPool<Bubble>(Bubble.Build, Object, board.Capacity, int.MaxValue, reuseFromHead: false);
        ResetMachine();
        _kinds = model.GetKinds(board);
        _stages = model.GetStages(board);
        _fieldSize = Object.Rect.Size;
        foreach (BubbleKind kind in _kinds)
        {
            for (int count = Rng.Range(kind.Model.MinBubbleCount, kind.Model.MaxBubbleCount + 1); count > 0; count--)
                Spawn(kind, isInitial: true);
        }
        IsReadyToUse = true;
    }

    public void ResetMachine()
    {
        IsReadyToUse = false;
        _activeBubblesByLayer.Clear();
        _missingCount = 0;
        _pool?.ResetPool(static bubble => bubble.Clear());
        if (!HasActiveGrowingBubble)
            return;
        GrowingCount = 0;
        GrowingBubbleStateChanged?.Invoke(false);
    }

    /// <summary>Draws the outcome of a tap, and lets the bubble pop or wobble.</summary>
    public bool TryToPopBubble(Bubble bubble, bool goldenPinActive)
    {
        bool isPopped = bubble.Kind!.Model.IsPopped(goldenPinActive);
        Clip[] clips = isPopped ? BubbleSounds.Pops : BubbleSounds.Wobbles;
        Sounds.Play(clips[Rng.Range(0, clips.Length)], volume: 0.5f);
        if (isPopped)
        {
            Unregister(bubble);
            bubble.PopAndRelease(Replace);
        }
        else
        {
            bubble.PlayWobble();
            Grow(bubble);
        }
        return isPopped;
    }

    /// <summary>True when at least one growing bubble came.</summary>
    public bool ActivateGrowingBubble()
    {
        int before = GrowingCount;
        while (IsReadyToUse && IsGrowingBubbleConfigured && GrowingCount < _stages[0].Model.MaxBubbleCount)
            Spawn(_stages[0]).SetState(_activeBubblesState);
        return GrowingCount > before;
    }

    /// <summary>Lets growing bubbles rise again that a new setup took away, each on the stage that it had.</summary>
    public void RestoreGrowingBubbles(int[] stageIndexes)
    {
        foreach (int index in stageIndexes.Where(index => index < _stages.Count))
        {
            Bubble bubble = Spawn(_stages[index], isInitial: true);
            bubble.ReSetup(_stages[index], index);
            bubble.SetState(_activeBubblesState);
        }
        if (HasActiveGrowingBubble)
            GrowingBubbleStateChanged?.Invoke(true);
    }

    /// <summary>Pauses the field or lets it go on; what went meanwhile is replaced then.</summary>
    public void SetActiveBubblesState(BubbleState state)
    {
        _activeBubblesState = state;
        _activeBubblesByLayer.ForEach(bubble => bubble.SetState(state));
        Refill();
    }

    public void SetEnabled(bool isEnabled) => _activeBubblesByLayer.ForEach(bubble => bubble.SetInteractionEnabled(isEnabled));

    /// <summary>Of the board's lowest phase, wholly in sight and nearest to the middle.</summary>
    public Bubble? GetFirstBubbleForTutorial()
    {
        int lowest = _kinds.Where(static kind => kind.Model.MaxBubbleCount > 0).Min(static kind => (int?)kind.PhaseIndex) ?? 0;
        return _activeBubblesByLayer
            .Where(bubble => bubble is { State: BubbleState.Active, Type: BubbleType.Normal } && bubble.Kind!.PhaseIndex == lowest)
            .Where(bubble => Object.Rect.Inflate(-bubble.Radius).Contains(bubble.Object.Position))
            .MinBy(static bubble => bubble.Object.Position.LengthSquared());
    }

    // Bubbles that touch slide off each other, or the small ones would hide the numbers of the large ones behind them.
    protected override void OnUpdate()
    {
        if (_activeBubblesState != BubbleState.Active)
            return;
        float share = Math.Min(1, Yield * Time.Delta);
        for (int i = 0; i < _activeBubblesByLayer.Count; i++)
        {
            for (int j = 0; j < i; j++)
                PushApart(_activeBubblesByLayer[i], _activeBubblesByLayer[j], share);
        }
    }

    // The bubbles keep their places in a field that the window or a row of buttons resizes.
    protected override void OnRectChanged()
    {
        Vector2 stretch = Object.Rect.Size / _fieldSize;
        _fieldSize = Object.Rect.Size;
        if (float.IsFinite(stretch.X + stretch.Y))
            _activeBubblesByLayer.ForEach(bubble => bubble.Object.Position *= stretch);
    }

    protected override void OnQuitting()
    {
        ResetMachine();
        base.OnQuitting();
    }

    // The larger one gives way less, so that the crowd doesn't carry a growing bubble off.
    private static void PushApart(Bubble one, Bubble other, float share)
    {
        Vector2 between = one.Object.Position - other.Object.Position;
        float distance = between.Length(), overlap = one.Radius + other.Radius + Gap - distance;
        if (overlap <= 0)
            return;
        Vector2 push = share * overlap * (distance > 0 ? between / distance : Vector2.UnitX);
        float weight = one.Radius * one.Radius, otherWeight = other.Radius * other.Radius;
        one.Nudge(push * otherWeight / (weight + otherWeight));
        other.Nudge(-push * weight / (weight + otherWeight));
    }

    // Of a few random places, in the field or just below it, the one with the most room.
    private Vector2 FindPlace(float radius, bool isInside)
    {
        Vector2 reach = Vector2.Max(Object.Rect.Max - new Vector2(radius), Vector2.Zero);
        return Enumerable.Range(0, PlacesTried)
            .Select(_ => new Vector2(Rng.Range(-reach.X, reach.X), isInside ? Rng.Range(-reach.Y, reach.Y) : Object.Rect.Y - radius))
            .MaxBy(place => _activeBubblesByLayer.Min(other => (float?)Vector2.Distance(place, other.Object.Position) - other.Radius) ?? 0);
    }

    private Bubble Spawn(BubbleKind kind, bool isInitial = false)
    {
        Bubble bubble = _pool!.GetObject()!;
        bubble.Setup(kind, FindPlace(Bubble.Diameter / 2 * kind.Scale, isInitial));
        bubble.Clicked += tapped => OnTryToPopBubble?.Invoke(tapped);
        bubble.Escaped += OnEscaped;
        Register(bubble);
        return bubble;
    }

    private void Register(Bubble bubble)
    {
        bubble.Object.MoveToFront();
        int layer = _activeBubblesByLayer.FindIndex(other => other.Kind!.Model.Multiplier < bubble.Kind!.Model.Multiplier);
        if (layer >= 0)
            bubble.Object.SiblingIndex = _activeBubblesByLayer[layer].Object.SiblingIndex;
        _activeBubblesByLayer.Insert(layer >= 0 ? layer : _activeBubblesByLayer.Count, bubble);
        if (bubble.Type == BubbleType.Growing)
            GrowingCount++;
    }

    private void Unregister(Bubble bubble)
    {
        _activeBubblesByLayer.Remove(bubble);
        if (bubble.Type == BubbleType.Growing && --GrowingCount == 0)
            GrowingBubbleStateChanged?.Invoke(false);
    }

    private void OnEscaped(Bubble bubble)
    {
        Unregister(bubble);
        bubble.EscapeAndRelease();
        Replace();
    }

    private void Replace()
    {
        _missingCount++;
        Refill();
    }

    private void Refill()
    {
        for (; _missingCount > 0 && _activeBubblesState != BubbleState.Paused; _missingCount--)
        {
            List<BubbleKind> wanted = _kinds.FindAll(kind => _activeBubblesByLayer.Count(bubble => bubble.Kind!.Model == kind.Model) < kind.Model.MaxBubbleCount);
            if (wanted.Count > 0)
                Spawn(wanted[Rng.Range(0, wanted.Count)]);
        }
    }

    private void Grow(Bubble bubble)
    {
        int next = bubble.StageIndex + 1;
        if (bubble.Kind!.Model is not GrowingBubbleModel stage || next >= _stages.Count)
            return;
        bubble.AddGrowthClick();
        if (bubble.GrowthClickCount < stage.ClicksPerGrowth)
            return;
        bubble.ReSetup(_stages[next], next);
        Sounds.Play(BubbleSounds.Grow, Sounds.Step(Math.Min(next, 4)));
    }
}
