// The control with which the player chooses the target: the multiplier that the ball must reach to win.
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve.Vezuz;

public sealed class VezuzTargetSelectionController(Stepper stepper, PagingController pagingController) : Component
{
    private const float Epsilon = 0.0001f;

    private List<float> _values = [];

    public event Action<float>? OnTargetChanged;

    public Stepper Stepper => stepper;
    public bool HasTarget => _values.Count > 0;
    public float CurrentTarget => HasTarget ? _values[Math.Clamp(pagingController.CurrentIndex, 0, _values.Count - 1)] : 0;

    public static SceneObject Build(float width, float height)
    {
        SceneObject row = Make.Stepper("", width, height).Named("Target").Out(out Stepper stepper);
        var pages = new PagingController();
        var targets = new VezuzTargetSelectionController(stepper, pages);
        stepper.Value.Size = 46;
        stepper.Stepped = by => (by < 0 ? (Action)pages.Previous : pages.Next)();
        pages.OnPageChanged += targets.OnPageChanged;
        return row.With(pages).With(targets);
    }

    /// <summary>All multipliers that the player can choose as the target, ascending.</summary>
    /// <param name="rangeSteps">Ranges of targets, each with the step between two targets. Above the last range, targets continue with its step.</param>
    public static List<float> CreateTargetValues(float maxTarget, IEnumerable<VezuzRangeStepModel>? rangeSteps)
    {
        List<VezuzRangeStepModel> groups = [.. (rangeSteps ?? []).Where(static group => group.IsValid).OrderBy(static group => group.Min)];
        if (groups is not [.., var last])
        {
            throw new InvalidOperationException(
                $"Invalid vezuz range_steps config for maxTarget:{maxTarget:0.##}. At least one valid range (step>0, max>min) is required.");
        }
        IEnumerable<float> inRanges = groups.SelectMany(group => GetTargets(group.Min, Math.Min(group.Max, maxTarget), group.Step));
        IEnumerable<float> aboveRanges = GetTargets(last.Max + last.Step, maxTarget, last.Step);
        List<float> values = [.. inRanges.Concat(aboveRanges).Distinct().Order()];
        return values.Count > 0
            ? values
            : throw new InvalidOperationException($"Invalid vezuz range_steps config for maxTarget:{maxTarget:0.##}. No target values were produced.");
    }

    /// <summary>Lists the multipliers that the player can choose, and selects the lowest.</summary>
    public void Configure(float maxTarget, IEnumerable<VezuzRangeStepModel>? rangeSteps)
    {
        _values = CreateTargetValues(maxTarget, rangeSteps);
        pagingController.Setup(_values.Count, PagingController.TransitionType.Limited, 0, notify: true);
    }

    // Calculates each target from the first one, because adding up steps adds up rounding errors.
    private static IEnumerable<float> GetTargets(float from, float to, float step)
    {
        for (int i = 0; from + (double)i * step <= to + Epsilon; i++)
            yield return VezuzRules.Round2((float)(from + (double)i * step));
    }

    private void OnPageChanged(int index)
    {
        stepper.Show(Text("VEZUZ.TARGET", $"{CurrentTarget:0.##}"), index > 0, index < _values.Count - 1);
        OnTargetChanged?.Invoke(CurrentTarget);
    }
}
