// The ring of one planet: its steps with their multipliers, and a fill at whose end the planet rides.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Rivar;

public sealed class Ring : OrvelBehaviour
{
    public const float AnimationDuration = 0.5f, Thickness = 86;

    /// <summary>How long it stays on an instant reward before it falls back.</summary>
    private const float RewardSeconds = 0.45f;

    /// <summary>How far the numbers beside the planet make room for it, as a part of a step.</summary>
    private const float Aside = 0.04f;

    private readonly float _distance;
    private readonly List<TwistLabel> _labels = [];
    private readonly List<TwistDivider> _dividers = [];
    private readonly ObjectPool<TwistLabel> _labelPool;
    private readonly ObjectPool<TwistDivider> _dividerPool;
    private readonly CircleFillHandler _fillHandler;
    private readonly SceneObject _track, _trail, _orbit;
    private readonly Glimmer _glimmer;
    private readonly PrizeLight _prize;
    private readonly Burst _sparks;
    private RingModel? _model;
    private int _shown;

    private Ring(ElementType elementType, float radius)
    {
        ElementType = elementType;
        _distance = radius - Thickness / 2;
        _sparks = new Burst { Count = 22, Speed = (240, 620), Gravity = 0, Drag = 3.5f, Life = (0.35f, 0.7f), Size = (14, 34), Colors = [RivarArt.ColorOf(elementType), RivarArt.LightOf(elementType), SKColors.White] };
        _glimmer = new Glimmer(RivarArt.LightOf(elementType), _distance, 0.45f * (int)elementType);
        _prize = new PrizeLight(_distance);
        var size = new Vector2(2 * radius);
        var fill = new Trail(elementType, radius) { FillAmount = 0 };
        SceneObject handle = new SceneObject("Handle").With(Rider.Build(elementType, _distance, _sparks).Out(out Rider rider));
        SceneObject bars = new("Bars");
        SceneObject items = new("Steps");
        Rider = rider;
        _track = new SceneObject("Track") { Size = size, Cached = true, Components = { new Painter(PaintTrack) } };
        _trail = new SceneObject("Fill") { Size = size, Components = { _glimmer, fill } }.With(new SceneObject("Prize") { Size = size, Alpha = 0, Components = { _prize } });
        _orbit = new SceneObject("Orbit").With(handle);
        _fillHandler = new CircleFillHandler(fill, handle, rider.Tip);
        _labelPool = new ObjectPool<TwistLabel>(TwistLabel.Build, items, 0, 50);
        _dividerPool = new ObjectPool<TwistDivider>(TwistDivider.Build, bars, 0, 50);
        Front = new SceneObject($"{elementType}Front").With(items, _orbit);
        Back = new SceneObject($"{elementType}Ring") { Size = size, Components = { _fillHandler, this } }.With(_track, _trail, bars);
    }

    /// <summary>The picture has reached an instant reward.</summary>
    public Action? RewardShown { get; set; }

    public ElementType ElementType { get; }
    public int CurrentStepIdx { get; private set; }
    public bool HasProgress => CurrentStepIdx > 0;
    public int StepCount => _model?.Steps.Count ?? 0;

    public Rider Rider { get; }

    /// <summary>The ring itself. Its numbers and its planet reach beyond it and lie above all rings.</summary>
    public SceneObject Back { get; }

    public SceneObject Front { get; }

    /// <summary>One for each planet, from the inner one outwards.</summary>
    public static Ring[] BuildAll() => [.. TwistRules.Planets.Select(static (planet, i) => new Ring(planet, Dial.RingRadius(i)))];

    public void Configure(RingModel model, bool keepProgress)
    {
        _model = model;
        LayOutSteps();
        // Under other steps the same position lies elsewhere.
        _shown = -1;
        ShowAsync([SetStep(keepProgress ? CurrentStepIdx : 0)[^1]], Lifetime).Forget("a ring that is set up");
    }

    /// <summary>The step so many from the one it stands on; an empty one while it has none.</summary>
    public RingStep GetStep(int offset) => HasProgress ? _model!.StepAt(CurrentStepIdx + offset) : new RingStep();

    /// <summary>Takes a position, and falls back from an instant reward. Nothing is seen of it until these steps are shown.</summary>
    public List<RingStep> SetStep(int stepIndex)
    {
        List<RingStep> visited = _model!.Visit(stepIndex);
        CurrentStepIdx = visited[^1].StepIndex;
        return visited;
    }

    /// <summary>Lights what a collect would pay, or nothing.</summary>
    public void LightPrize(PayoutType? payout) => _prize.Show(payout == PayoutType.Partial ? 360f * (CurrentStepIdx - 1) / StepCount : 0, payout == null || !HasProgress ? 0 : 360f * CurrentStepIdx / StepCount);

    public async Task ShowAsync(List<RingStep> visited, CancellationToken token)
    {
        foreach (RingStep step in visited)
        {
            if (step.StepIndex == _shown)
                continue;
            bool isAdvance = step.StepIndex > Math.Max(0, _shown);
            MarkSteps(step.StepIndex, _shown < 0 ? 0 : AnimationDuration);
            await _fillHandler.FillAsync((float)_shown / StepCount, AnimationDuration, Ease.InOutSine);
            token.ThrowIfCancellationRequested();
            if (isAdvance)
                Arrive(step);
            if (step.IsInstant)
                await Frame.Delay(RewardSeconds, token);
        }
    }

    private void Arrive(RingStep step)
    {
        _sparks.Play();
        Sounds.Play(step.IsInstant ? RivarSounds.Reward : RivarSounds.Notch, step.IsInstant ? 1 : Sounds.Step(Math.Min(step.StepIndex - 1, 6)));
        Rider.Pop(step.IsInstant ? 1.7f : 1.3f);
        Rider.Feel(Mood.Glad, 1.2f);
        if (step.IsInstant)
            RewardShown?.Invoke();
    }

    private void PaintTrack(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        if (_model != null)
            Dial.PaintTrack(canvas, ElementType, width / 2, _model.Steps);
    }

    private void LayOutSteps()
    {
        _labelPool.ResetPool();
        _dividerPool.ResetPool();
        _labels.Clear();
        _dividers.Clear();
        float start = Dial.StartOf(ElementType, StepCount);
        _trail.Rotation = _orbit.Rotation = -start;
        Rider.Upright = start;
        _track.Invalidate();
        foreach ((int i, RingStep step) in _model!.Steps.Index())
        {
            (TwistLabel label, TwistDivider divider) = (_labelPool.GetObject()!, _dividerPool.GetObject()!);
            label.SetText(step);
            divider.Object.ApplyTo(CircularLayoutUtils.GetLocation(i, StepCount, _distance, 1, start));
            _labels.Add(label);
            _dividers.Add(divider);
        }
    }

    private void MarkSteps(int position, float duration)
    {
        _shown = position;
        _glimmer.From = 360f * position / StepCount;
        for (int i = 0; i < _labels.Count; i++)
        {
            StepPlace place = i == position ? StepPlace.Next : i > position ? StepPlace.Ahead : i == position - 1 ? StepPlace.Reached : StepPlace.Passed;
            float aside = place switch { StepPlace.Next => Aside, StepPlace.Reached => -Aside, _ => 0 };
            CircularLayoutLocation middle = CircularLayoutUtils.GetLocation(i, StepCount, _distance, 0.5f + aside, Dial.StartOf(ElementType, StepCount));
            _labels[i].Stand(place, middle.AnchoredPosition, GetRoom(middle.AnchoredPosition, 0.5f + Math.Abs(aside)), duration);
            _dividers[i].SetAchieved(i < position, duration);
        }
    }

    // Numbers stand upright: above and below the reel the planet beside them leaves them a width, at the sides the ring does.
    private float GetRoom(Vector2 place, float steps)
    {
        Vector2 direction = Vector2.Abs(place) / _distance;
        float along = MathF.Tau / StepCount * steps * _distance - Rider.GetRoom(_distance);
        return Math.Min((Thickness + 16) / direction.X, 2 * along / direction.Y);
    }
}
