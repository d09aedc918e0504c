// A tutorial written as a list of what each step says, lights and waits for. What was lit stays so to the end.
namespace Orvel.Tutorial;

/// <param name="Description">The key of what the host says.</param>
/// <param name="Targets">Pointed at; a click on any of them ends the step.</param>
public sealed record TutorialStepArgs(string Description, params IReadOnlyList<SceneObject> Targets)
{
    public IReadOnlyList<SceneObject> Highlights { get; init; } = [];
    public PointerArgs? Pointer { get; init; }
    public Func<object[]>? DescriptionArguments { get; init; }
    public ScreenAnchorPreset DescriptionAnchor { get; init; } = ScreenAnchorPreset.LowerCenter;
    public Vector2 DescriptionOffset { get; init; }

    /// <summary>Waited for before the step shows.</summary>
    public Func<bool>? PreCondition { get; init; }

    /// <summary>Ends the step in the place of a click.</summary>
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
            yield return step.AdvanceCondition != null ? new WaitForConditionAction(step.AdvanceCondition) : new WaitForAnyTargetClickAction(step.Targets, autoHighlight: false, autoClearHighlight: false);
            if (step.ClearPointerAfterStep)
                ClearPointer();
        }
    }
}
