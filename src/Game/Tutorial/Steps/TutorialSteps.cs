// Ready-made tutorial steps, which a screen lists in the order in which they run.
using System.Collections;

namespace Orvel.Tutorial;

/// <param name="Text">Localization key of the text that the host character says.</param>
public sealed record TutorialStepDescription(string? Text = null, ScreenAnchorPreset Anchor = ScreenAnchorPreset.LowerCenter, Vector2 Offset = default)
{
    public static implicit operator TutorialStepDescription(string key) => new(key);

    public void Show(BaseTutorial tutorial)
    {
        string text = Text == null ? "" : LocalizationUtils.GetLocalizedString(Text);
        tutorial.SetDescriptionWithPosition(text, Anchor, Offset);
    }
}

public abstract class BaseTutorialStep : ITutorialAction
{
    /// <summary>Objects to highlight without making them clickable; the step waits until all of them are visible.</summary>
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

/// <summary>Points at some objects until the player clicks any of them.</summary>
public class TutorialClickStep : BaseTutorialStep
{
    public IReadOnlyList<SceneObject> ClickTargets { get; init; } = [];

    /// <summary>The objects to point at, by default all click targets.</summary>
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

/// <summary>Highlights some objects for a moment, without waiting for a tap.</summary>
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

public sealed class GenericStepTutorial : BaseTutorial
{
    public IReadOnlyList<ITutorialAction> Steps { get; init; } = [];

    protected override IEnumerable<ITutorialAction> Build() => Steps;
}
