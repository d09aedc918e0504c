// Tutorial actions that wait for clicks, without changing what the clicked control does.
using System.Collections;

namespace Orvel.Tutorial;

public enum TutorialClickMode { InOrder = 0, AnyOrder = 1 }

/// <summary>
/// With a null Pointer no pointer is added for the target, and pointers already shown stay.
/// </summary>
public sealed record ClickableTargetModel(SceneObject Target, PointerArgs? Pointer = null, bool Highlight = true);

public abstract class BaseClickAction : ITutorialAction
{
    public abstract IEnumerator Run(TutorialContext context);

    protected static void ApplyHighlight(TutorialContext context, SceneObject target, bool highlight = true)
    {
        if (highlight)
            context.Tutorial.ApplyHighlight(target, sortingOrder: TutorialOrder.Focus);
    }

    /// <summary>
    /// Without autoClear the highlight stays for later steps, until something clears it or the
    /// tutorial stops.
    /// </summary>
    protected static void ClearHighlightIfNeeded(TutorialContext context, SceneObject target, bool autoClear)
    {
        if (autoClear)
            context.Tutorial.ClearHighlight(target);
    }

    /// <summary>Returns the object to point at: the button inside the target, or the target itself if it has none.</summary>
    protected static SceneObject PointedPart(SceneObject target) =>
        target.FindAll<Button>().FirstOrDefault(static button => button.IsActive) is { Interactable: true } button ? button.Object : target;

    /// <summary>Highlights a target and points at it until it's clicked or disappears.</summary>
    protected static IEnumerator WaitForClick(TutorialContext context, ClickableTargetModel model, bool autoClear)
    {
        ApplyHighlight(context, model.Target, model.Highlight);
        context.Tutorial.ShowPointer(PointedPart(model.Target), model.Pointer);
        // The callback removes the pointer during the click itself, before the routine resumes.
        // Leaving the block detaches the click handler.
        using (var click = new OneShotClickCatcher(model.Target, context.Tutorial.ClearPointer))
            yield return Wait.Until(() => click.IsOver);
        ClearHighlightIfNeeded(context, model.Target, autoClear);
    }
}

public sealed class WaitForClickAction(
    SceneObject? target, bool autoHighlight = true, PointerArgs? pointerArgs = null, bool autoClearHighlight = true) : BaseClickAction
{
    public override IEnumerator Run(TutorialContext context)
    {
        // A null target ends the action at once and leaves the dialogue open.
        if (target == null)
            yield break;
        yield return WaitForClick(context, new ClickableTargetModel(target, pointerArgs, autoHighlight), autoClearHighlight);
        context.CloseDialogue();
    }
}

/// <summary>Waits for a click on any target, without a pointing hand, and even while all targets are hidden.</summary>
public sealed class WaitForAnyTargetClickAction(
    IReadOnlyList<SceneObject> targets, bool autoHighlight = true, bool autoClearHighlight = true) : BaseClickAction
{
    public override IEnumerator Run(TutorialContext context)
    {
        // With no targets the wait below could never end, because Exists is false for an empty
        // list.
        if (targets.Count == 0)
            yield break;
        List<OneShotClickCatcher> clicks = [.. targets.Select(static target => new OneShotClickCatcher(target))];
        try
        {
            clicks.ForEach(click => ApplyHighlight(context, click.Target, autoHighlight));
            // Tests IsClicked, not IsOver, because IsOver is already true for a hidden target and
            // would end the wait without a click.
            yield return Wait.Until(() => clicks.Exists(static click => click.IsClicked));
        }
        finally
        {
            // Stands in a finally block so that the click handlers also come off when the wait
            // fails.
            clicks.ForEach(static click => click.Dispose());
        }
        clicks.ForEach(click => ClearHighlightIfNeeded(context, click.Target, autoClearHighlight));
        context.CloseDialogue();
    }
}

/// <summary>Waits until each target was clicked or has disappeared.</summary>
/// <param name="advanceOnEachClick">Each click also advances the dialogue.</param>
public sealed class WaitForClicksAction(
    IReadOnlyList<ClickableTargetModel> targets, TutorialClickMode clickMode,
    bool advanceOnEachClick = false, bool autoClearHighlight = true) : BaseClickAction
{
    public override IEnumerator Run(TutorialContext context) => clickMode == TutorialClickMode.InOrder ? InOrder(context) : AnyOrder(context);

    private IEnumerator InOrder(TutorialContext context)
    {
        // The filter is lazy: IsAlive is checked when the loop reaches a target, so one destroyed
        // during an earlier wait is skipped.
        foreach (ClickableTargetModel model in targets.Where(static model => model.Target.IsAlive))
        {
            yield return WaitForClick(context, model, autoClearHighlight);
            // Reached after a click and also after the target has disappeared, whereas AnyOrder
            // advances only on clicks.
            Advance(context);
        }
    }

    /// <summary>
    /// Highlights and points at all living targets at once, then waits until each one is over. If
    /// none is alive, TrueForAll is true for the empty list and the wait ends immediately.
    /// </summary>
    private IEnumerator AnyOrder(TutorialContext context)
    {
        List<BaseTutorialPointer?> pointers = [];
        List<OneShotClickCatcher> clicks = [];
        try
        {
            foreach (ClickableTargetModel model in targets.Where(static model => model.Target.IsAlive))
            {
                ApplyHighlight(context, model.Target, model.Highlight);
                // AddPointer keeps the pointers of the other targets, which ShowPointer would
                // replace. The result can be null, which ReleasePointer accepts.
                BaseTutorialPointer? pointer = context.Tutorial.AddPointer(PointedPart(model.Target), model.Pointer);
                pointers.Add(pointer);
                // Each callback captures the pointer of its own loop pass, so a click removes only
                // that target's pointer.
                clicks.Add(new OneShotClickCatcher(model.Target, () =>
                {
                    context.Tutorial.ReleasePointer(pointer);
                    Advance(context);
                }));
            }
            yield return Wait.Until(() => clicks.TrueForAll(static click => click.IsOver));
        }
        finally
        {
            clicks.ForEach(static click => click.Dispose());
        }
        // Removes the pointers of targets that disappeared without a click. Those released by a
        // click are no longer in the tutorial's list, so they are skipped.
        pointers.ForEach(context.Tutorial.ReleasePointer);
        clicks.ForEach(click => ClearHighlightIfNeeded(context, click.Target, autoClearHighlight));
    }

    private void Advance(TutorialContext context)
    {
        // Does nothing if no dialogue is open. This action doesn't close the dialogue itself,
        // unlike the two above.
        if (advanceOnEachClick)
            context.CurrentDialogue?.SkipTypingOrAdvance();
    }
}
