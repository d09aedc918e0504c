// A ring around the reel on which a planet moves, divided into steps with rising multipliers.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Rivar;

public sealed class Ring : OrvelBehaviour
{
    public const float AnimationDuration = 0.5f, Thickness = 86;

    /// <summary>Pause between an instant reward and the planet's move back by some steps on this ring.</summary>
    private const float RewardSeconds = 0.45f;

    /// <summary>Fraction of a step by which the labels beside the planet make room for it.</summary>
    private const float LabelOffset = 0.04f;

    private readonly float _middleRadius;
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
    private int _shownStep;

    private Ring(ElementType elementType, float radius)
    {
        ElementType = elementType;
        _middleRadius = radius - Thickness / 2;
        _sparks = new Burst
        {
            Count = 22, Speed = (240, 620), Gravity = 0, Drag = 3.5f, Life = (0.35f, 0.7f), Size = (14, 34),
            Colors = [RivarArt.ColorOf(elementType), RivarArt.LightOf(elementType), SKColors.White],
        };
        _glimmer = new Glimmer(RivarArt.LightOf(elementType), _middleRadius, 0.45f * (int)elementType);
        _prize = new PrizeLight(_middleRadius);
        var size = new Vector2(2 * radius);
        var fill = new Trail(elementType, radius) { FillAmount = 0 };
        SceneObject handle = new SceneObject("Handle").With(RingPlanet.Build(elementType, _middleRadius, _sparks).Out(out RingPlanet planet));
        SceneObject bars = new("Bars");
        SceneObject items = new("Steps");
        Planet = planet;
        _track = new SceneObject("Track") { Size = size, Cached = true, Components = { new Painter(PaintTrack) } };
        _trail = new SceneObject("Fill") { Size = size, Components = { _glimmer, fill } }
            .With(new SceneObject("Prize") { Size = size, Alpha = 0, Components = { _prize } });
        _orbit = new SceneObject("Orbit").With(handle);
        _fillHandler = new CircleFillHandler(fill, handle, planet.Figure);
        _labelPool = new ObjectPool<TwistLabel>(TwistLabel.Build, items, 0, 50);
        _dividerPool = new ObjectPool<TwistDivider>(TwistDivider.Build, bars, 0, 50);
        Front = new SceneObject($"{elementType}Front").With(items, _orbit);
        Back = new SceneObject($"{elementType}Ring") { Size = size, Components = { _fillHandler, this } }.With(_track, _trail, bars);
    }

    /// <summary>Called to show the reward when this ring's planet reaches a step that pays at once.</summary>
    public Action? RewardShown { get; set; }

    public ElementType ElementType { get; }
    public int CurrentStepIdx { get; private set; }
    public bool HasProgress => CurrentStepIdx > 0;
    public int StepCount => _model?.Steps.Count ?? 0;

    public RingPlanet Planet { get; }

    /// <summary>Layer with the ring itself; its labels and planet are in the Front layer, because they overlap other rings.</summary>
    public SceneObject Back { get; }

    public SceneObject Front { get; }

    /// <summary>Builds one ring for each planet, the innermost first.</summary>
    public static Ring[] BuildAll() => [.. TwistRules.Planets.Select(static (planet, i) => new Ring(planet, Dial.RingRadius(i)))];

    public void Configure(RingModel model, bool keepProgress)
    {
        _model = model;
        LayOutSteps();
        // Make ShowAsync move the planet even if its step stays the same: the ring has changed.
        _shownStep = -1;
        ShowAsync([SetStep(keepProgress ? CurrentStepIdx : 0)[^1]], Lifetime).Forget("a ring that is set up");
    }

    /// <summary>Step at an offset from the planet; empty while the planet is at the start.</summary>
    public RingStep GetStep(int offset) => HasProgress ? _model!.StepAt(CurrentStepIdx + offset) : new RingStep();

    /// <summary>Sets the planet's new step, and returns all steps it stops at, for ShowAsync to animate.</summary>
    public List<RingStep> SetStep(int stepIndex)
    {
        List<RingStep> visited = _model!.GetVisitedSteps(stepIndex);
        CurrentStepIdx = visited[^1].StepIndex;
        return visited;
    }

    /// <summary>Highlights the steps on this ring whose gems the payout collects; null removes the highlight.</summary>
    public void LightPrize(PayoutType? payout)
    {
        float from = payout == PayoutType.Partial ? 360f * (CurrentStepIdx - 1) / StepCount : 0;
        float to = payout == null || !HasProgress ? 0 : 360f * CurrentStepIdx / StepCount;
        _prize.Show(from, to);
    }

    public async Task ShowAsync(List<RingStep> visited, CancellationToken token)
    {
        foreach (RingStep step in visited)
        {
            if (step.StepIndex == _shownStep)
                continue;
            bool isAdvance = step.StepIndex > Math.Max(0, _shownStep);
            MarkSteps(step.StepIndex, _shownStep < 0 ? 0 : AnimationDuration);
            await _fillHandler.FillAsync((float)_shownStep / StepCount, AnimationDuration, Ease.InOutSine);
            token.ThrowIfCancellationRequested();
            // The player collected during a rewind, and the planet is already on its way back.
            if (_shownStep != step.StepIndex)
                return;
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
        Planet.Pop(step.IsInstant ? 1.7f : 1.3f);
        Planet.SetMood(Mood.Glad, 1.2f);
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
        float start = Dial.StartAngleOf(ElementType, StepCount);
        _trail.Rotation = _orbit.Rotation = -start;
        Planet.Upright = start;
        _track.Invalidate();
        foreach ((int i, RingStep step) in _model!.Steps.Index())
        {
            TwistLabel label = _labelPool.GetObject()!;
            TwistDivider divider = _dividerPool.GetObject()!;
            label.SetText(step);
            divider.Object.ApplyTo(CircularLayoutUtils.GetLocation(i, StepCount, _middleRadius, 1, start));
            _labels.Add(label);
            _dividers.Add(divider);
        }
    }

    private void MarkSteps(int position, float duration)
    {
        _shownStep = position;
        _glimmer.From = 360f * position / StepCount;
        for (int i = 0; i < _labels.Count; i++)
        {
            StepPlace place = (i - position) switch
            {
                < -1 => StepPlace.Passed,
                -1 => StepPlace.Reached,
                0 => StepPlace.Next,
                _ => StepPlace.Ahead,
            };
            float offset = place switch { StepPlace.Next => LabelOffset, StepPlace.Reached => -LabelOffset, _ => 0 };
            float startAngle = Dial.StartAngleOf(ElementType, StepCount);
            Vector2 center = CircularLayoutUtils.GetLocation(i, StepCount, _middleRadius, 0.5f + offset, startAngle).AnchoredPosition;
            _labels[i].SetPlace(place, center, GetMaxLabelWidth(center, 0.5f + Math.Abs(offset)), duration);
            _dividers[i].SetAchieved(i < position, duration);
        }
    }

    // Maximum width at which a label neither touches the planet nor sticks out of the ring.
    private float GetMaxLabelWidth(Vector2 place, float stepsToPlanet)
    {
        Vector2 direction = Vector2.Abs(place) / _middleRadius;
        float roomToPlanet = MathF.Tau / StepCount * stepsToPlanet * _middleRadius - RingPlanet.GetLabelClearance(_middleRadius);
        return Math.Min((Thickness + 16) / direction.X, 2 * roomToPlanet / direction.Y);
    }
}
