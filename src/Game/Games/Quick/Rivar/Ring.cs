// The ring of one planet: its steps with their multipliers, and a fill at whose end the planet rides.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Rivar;

public sealed class Ring(ElementType elementType) : OrvelBehaviour
{
    public const float AnimationDuration = 0.5f, Thickness = 102;

    /// <summary>How long it stays on an instant reward before it falls back.</summary>
    private const float RewardSeconds = 0.45f;

    private readonly List<TwistLabel> _labels = [];
    private readonly List<TwistDivider> _dividers = [];
    private ObjectPool<TwistLabel> _labelPool = null!;
    private ObjectPool<TwistDivider> _dividerPool = null!;
    private CircleFillHandler _fillHandler = null!;
    private SceneObject _planet = null!;
    private Burst _sparks = null!;
    private RingModel? _model;
    private int _shown;

    /// <summary>The picture has reached an instant reward.</summary>
    public Action? RewardShown { get; set; }

    public ElementType ElementType => elementType;
    public int CurrentStepIdx { get; private set; }
    public bool HasProgress => CurrentStepIdx > 0;
    public int StepCount => _model?.Steps.Count ?? 0;

    /// <param name="radius">That of its outer edge.</param>
    public static SceneObject Build(ElementType planet, float radius)
    {
        var ring = new Ring(planet);
        var size = new Vector2(2 * radius);
        var fill = new Image(Dial.Fill(planet, radius)) { Fill = ImageFill.Radial, FillAmount = 0 };
        ring._sparks = new Burst { Count = 18, Speed = (200, 520), Gravity = 0, Drag = 3.5f, Life = (0.35f, 0.6f), Size = (14, 30), Colors = [RivarArt.ColorOf(planet), SKColors.White, Look.Bright] };
        ring._planet = RivarArt.Part("socket").With(Make.Icon(RivarArt.PictureOf(planet), 100));
        SceneObject tip = new SceneObject("Tip").At(0, radius - Thickness / 2).With(new SceneObject("Sparks") { Components = { ring._sparks } }, ring._planet);
        // The steps of the inner ring are short, and its planet leaves their numbers free.
        tip.Scale = new Vector2(Math.Min(1, radius / 330));
        SceneObject handle = new SceneObject("Handle").With(tip), bars = new("Bars"), items = new("Steps");
        ring._fillHandler = new CircleFillHandler(fill, handle, tip);
        ring._labelPool = new ObjectPool<TwistLabel>(TwistLabel.Build, items, 0, 50);
        ring._dividerPool = new ObjectPool<TwistDivider>(TwistDivider.Build, bars, 0, 50);
        return new SceneObject($"{planet}Ring") { Size = size, Components = { ring._fillHandler, ring } }.With(
            new SceneObject("Track") { Size = size, Components = { new Image(Dial.Track(planet, radius)) } }, new SceneObject("Fill") { Size = size, Components = { fill } }, bars, handle, items);
    }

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

    public async Task ShowAsync(List<RingStep> visited, CancellationToken token)
    {
        foreach (RingStep step in visited)
        {
            if (step.StepIndex == _shown)
                continue;
            bool isAdvance = step.StepIndex > Math.Max(0, _shown);
            _shown = step.StepIndex;
            for (int i = 0; i < _labels.Count; i++)
            {
                _labels[i].SetAchieved(i < _shown, AnimationDuration);
                _dividers[i].SetAchieved(i < _shown, AnimationDuration);
            }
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
        foreach (SceneObject part in (SceneObject[])[_planet, _labels[step.StepIndex - 1].Object])
            part.PopFrom(step.IsInstant ? 1.7f : 1.3f, 0.4f);
        if (step.IsInstant)
            RewardShown?.Invoke();
    }

    private void LayOutSteps()
    {
        _labelPool.ResetPool();
        _dividerPool.ResetPool();
        _labels.Clear();
        _dividers.Clear();
        float radius = (Object.Width - Thickness) / 2;
        foreach ((int i, RingStep step) in _model!.Steps.Index())
        {
            (TwistLabel label, TwistDivider divider) = (_labelPool.GetObject()!, _dividerPool.GetObject()!);
            CircularLayoutLocation middle = CircularLayoutUtils.GetLocation(i, StepCount, radius, 0.5f, 0);
            label.Show(step, middle.AnchoredPosition, MathF.Tau * radius / StepCount - 74);
            divider.Object.ApplyTo(CircularLayoutUtils.GetLocation(i, StepCount, radius, 1, 0));
            label.SetAchieved(false, 0);
            divider.SetAchieved(false, 0);
            _labels.Add(label);
            _dividers.Add(divider);
        }
    }
}
