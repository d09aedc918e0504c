// Steps that are listed where a screen is built. Each takes back what it showed.
using System.Collections;

namespace Orvel.Tutorial;

/// <param name="Text">The key of what the host says.</param>
public sealed record TutorialStepDescription(string? Text = null, ScreenAnchorPreset Anchor = ScreenAnchorPreset.LowerCenter, Vector2 Offset = default)
{
    public static implicit operator TutorialStepDescription(string key) => new(key);

    public void Show(BaseTutorial tutorial) => tutorial.SetDescriptionWithPosition(Text == null ? "" : LocalizationUtils.GetLocalizedString(Text), Anchor, Offset);
}

public abstract class BaseTutorialStep : ITutorialAction
{
    /// <summary>Lit, but not to be pressed. The step waits until all are there.</summary>
    public IReadOnlyList<SceneObject> HighlightTargets { get; init; } = [];

    public TutorialStepDescription Description { get; init; } = new();

    public IEnumerator Run(TutorialContext context)
    {
        yield return Wait.Until(CanStart);
        Description.Show(context.Tutorial);
        context.Tutorial.ApplyHighlight(HighlightTargets, clickable: false);
        try
        {
            yield return Execute(context);
        }
        finally
        {
            Cleanup(context);
            foreach (SceneObject target in HighlightTargets)
                context.Tutorial.ClearHighlight(target);
            context.Tutorial.HideDescription();
        }
    }

    protected virtual bool CanStart() => HighlightTargets.All(static target => target.ActiveInTree);

    protected abstract IEnumerator Execute(TutorialContext context);

    protected virtual void Cleanup(TutorialContext context) { }
}

/// <summary>Waits for a click on any of its targets.</summary>
public class TutorialClickStep : BaseTutorialStep
{
    public IReadOnlyList<SceneObject> ClickTargets { get; init; } = [];

    /// <summary>Without any, each click target has a pointer.</summary>
    public IReadOnlyList<SceneObject>? PointerTargets { get; init; }

    public PointerArgs PointerArgs { get; init; } = new();

    protected override bool CanStart() => base.CanStart() && ClickTargets.All(static target => target.ActiveInTree);

    protected override IEnumerator Execute(TutorialContext context)
    {
        context.Tutorial.ShowPointers(PointerTargets ?? ClickTargets, PointerArgs);
        return new WaitForAnyTargetClickAction(ClickTargets).Run(context);
    }

    protected override void Cleanup(TutorialContext context) => context.Tutorial.ClearPointer();
}

public sealed class TutorialTapAnywhereStep : BaseTutorialStep
{
    protected override IEnumerator Execute(TutorialContext context) => new WaitForTapAnywhereAction(closeDialogueOnTap: false).Run(context);
}

/// <summary>A pause in which something is only looked at.</summary>
public sealed class TutorialDelayStep : ITutorialAction
{
    public IReadOnlyList<SceneObject> HighlightTargets { get; init; } = [];
    public float Duration { get; init; } = 0.3f;

    public IEnumerator Run(TutorialContext context)
    {
        yield return Wait.Until(() => HighlightTargets.All(static target => target.ActiveInTree));
        context.Tutorial.ApplyHighlight(HighlightTargets, clickable: false);
        yield return Wait.Seconds(Duration);
        foreach (SceneObject target in HighlightTargets)
            context.Tutorial.ClearHighlight(target);
    }
}

/// <summary>A tutorial that is no more than its list of steps.</summary>
public sealed class GenericStepTutorial : BaseTutorial
{
    public IReadOnlyList<ITutorialAction> Steps { get; init; } = [];

    protected override IEnumerable<ITutorialAction> Build() => Steps;
}
