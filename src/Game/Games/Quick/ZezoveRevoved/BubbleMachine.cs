// The field of bubbles in Zezove Revoved, which decides whether a tapped bubble pops.
using Orvel.Engine.Sound;
using Orvel.Play;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>Controls the bubbles, which are children of this component's object, the playing field.</summary>
public sealed class BubbleMachine : BaseMachine
{
    /// <summary>Speed at which touching bubbles slide apart, as a multiple of their overlap per second.</summary>
    private const float SeparationRate = 4;

    private const float Gap = 14;

    private const int PlacementAttempts = 12;

    private readonly List<Bubble> _activeBubblesByLayer = [];
    private List<BubbleKind> _kinds = [], _stages = [];
    private ObjectPool<Bubble>? _pool;
    private BubbleState _activeBubblesState;
    private int _missingCount;
    private Vector2 _fieldSize;

    public event Action<Bubble>? OnTryToPopBubble;

    /// <summary>Raised with false when the last growing bubble is gone, and true when some return.</summary>
    public event Action<bool>? GrowingBubbleStateChanged;

    /// <summary>Bubbles from the highest multiplier, drawn at the back, to the lowest.</summary>
    public IReadOnlyList<Bubble> Bubbles => _activeBubblesByLayer;

    /// <summary>True if the current board can have growing bubbles.</summary>
    public bool IsGrowingBubbleConfigured => _stages.Count > 0;
    public bool HasActiveGrowingBubble => GrowingCount > 0;

    private int GrowingCount { get; set; }

    public void Setup(BubbleModel model, BubbleSegmentModel segmentModel, int riskIndex, int boardIndex)
    {
        BubbleBoardModel board = segmentModel.ModelsByRisk[riskIndex].Boards[boardIndex];
        // Don't limit the pool's size: a later board may have more bubbles, and popping ones stay in use for a moment.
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

    /// <summary>Decides whether a tapped bubble pops, and animates the result.</summary>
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

    /// <summary>Starts the growing bubble booster by adding its bubbles to the field. Returns false if none could be added.</summary>
    public bool ActivateGrowingBubble()
    {
        int before = GrowingCount;
        while (IsReadyToUse && IsGrowingBubbleConfigured && GrowingCount < _stages[0].Model.MaxBubbleCount)
            Spawn(_stages[0]).SetState(_activeBubblesState);
        return GrowingCount > before;
    }

    /// <summary>Puts the growing bubbles back after the field was rebuilt, each as large as it was before.</summary>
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

    /// <summary>Stops all bubbles, or lets them move on and replaces those popped in the meantime.</summary>
    public void SetActiveBubblesState(BubbleState state)
    {
        _activeBubblesState = state;
        _activeBubblesByLayer.ForEach(bubble => bubble.SetState(state));
        Refill();
    }

    public void SetEnabled(bool isEnabled) => _activeBubblesByLayer.ForEach(bubble => bubble.SetInteractionEnabled(isEnabled));

    /// <summary>The bubble that the tutorial highlights: central, in full view, and with a low multiplier.</summary>
    public Bubble? GetFirstBubbleForTutorial()
    {
        int lowest = _kinds.Where(static kind => kind.Model.MaxBubbleCount > 0).Min(static kind => (int?)kind.PhaseIndex) ?? 0;
        return _activeBubblesByLayer
            .Where(bubble => bubble is { State: BubbleState.Active, Type: BubbleType.Normal } && bubble.Kind!.PhaseIndex == lowest)
            .Where(bubble => Object.Rect.Inflate(-bubble.Radius).Contains(bubble.Object.Position))
            .MinBy(static bubble => bubble.Object.Position.LengthSquared());
    }

    // Pushes touching bubbles apart, so that small ones don't cover the numbers of large ones behind them.
    protected override void OnUpdate()
    {
        if (_activeBubblesState != BubbleState.Active)
            return;
        float share = Math.Min(1, SeparationRate * Time.Delta);
        for (int i = 0; i < _activeBubblesByLayer.Count; i++)
        {
            for (int j = 0; j < i; j++)
                PushApart(_activeBubblesByLayer[i], _activeBubblesByLayer[j], share);
        }
    }

    // Moves the bubbles to fit the new field size, such as after the game window was resized.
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

    // The larger bubble moves less, so that many small ones can't push a growing bubble away.
    private static void PushApart(Bubble one, Bubble other, float share)
    {
        Vector2 between = one.Object.Position - other.Object.Position;
        float distance = between.Length();
        float overlap = one.Radius + other.Radius + Gap - distance;
        if (overlap <= 0)
            return;
        Vector2 push = share * overlap * (distance > 0 ? between / distance : Vector2.UnitX);
        float weight = one.Radius * one.Radius;
        float otherWeight = other.Radius * other.Radius;
        one.Nudge(push * otherWeight / (weight + otherWeight));
        other.Nudge(-push * weight / (weight + otherWeight));
    }

    // Tries some random places and returns the one with the most room.
    private Vector2 FindPlace(float radius, bool isInside)
    {
        Vector2 maxOffset = Vector2.Max(Object.Rect.Max - new Vector2(radius), Vector2.Zero);
        return Enumerable.Range(0, PlacementAttempts).Select(_ => GetRandomPlace()).MaxBy(GetRoom);

        Vector2 GetRandomPlace() =>
            new(Rng.Range(-maxOffset.X, maxOffset.X), isInside ? Rng.Range(-maxOffset.Y, maxOffset.Y) : Object.Rect.Y - radius);

        float GetRoom(Vector2 place) =>
            _activeBubblesByLayer.Min(other => (float?)Vector2.Distance(place, other.Object.Position) - other.Radius) ?? 0;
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
            List<BubbleKind> missing = _kinds.FindAll(kind => CountActive(kind) < kind.Model.MaxBubbleCount);
            if (missing.Count > 0)
                Spawn(missing[Rng.Range(0, missing.Count)]);
        }

        int CountActive(BubbleKind kind) => _activeBubblesByLayer.Count(bubble => bubble.Kind!.Model == kind.Model);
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
