// Base class of tutorials with several steps, where highlights stay until the whole tutorial ends.
namespace Orvel.Tutorial;

/// <param name="Description">Localization key of the text.</param>
/// <param name="Targets">Objects to point at; a click on any ends the step.</param>
public sealed record TutorialStepArgs(string Description, params IReadOnlyList<SceneObject> Targets)
{
    public IReadOnlyList<SceneObject> Highlights { get; init; } = [];
    public PointerArgs? Pointer { get; init; }
    public Func<object[]>? DescriptionArguments { get; init; }
    public ScreenAnchorPreset DescriptionAnchor { get; init; } = ScreenAnchorPreset.LowerCenter;
    public Vector2 DescriptionOffset { get; init; }

    /// <summary>The step starts only once this returns true.</summary>
    public Func<bool>? PreCondition { get; init; }

    /// <summary>If set, the step ends when this returns true, instead of with a click.</summary>
    public Func<bool>? AdvanceCondition { get; init; }

    public bool ClearPointerAfterStep { get; init; }
}

public abstract class BaseStepTutorial : BaseTutorial
{
    protected abstract IEnumerable<TutorialStepArgs> BuildSteps();

    protected override IEnumerable<ITutorialAction> Build()
    {
        foreach (TutorialStepArgs step in BuildSteps())
        {
            if (step.PreCondition != null)
                yield return new WaitForConditionAction(step.PreCondition);
            SetDescriptionWithPosition(Text(step.Description, step.DescriptionArguments?.Invoke() ?? []), step.DescriptionAnchor, step.DescriptionOffset);
            ApplyHighlight(step.Highlights);
            ShowPointers(step.Targets, step.Pointer);
            if (step.AdvanceCondition != null)
                yield return new WaitForConditionAction(step.AdvanceCondition);
            else
                yield return new WaitForAnyTargetClickAction(step.Targets, autoHighlight: false, autoClearHighlight: false);
            if (step.ClearPointerAfterStep)
                ClearPointer();
        }
    }
}
