// Tutorial step that demonstrates a swipe and waits until the player makes it.
using System.Collections;

namespace Orvel.Tutorial;

/// <summary>
/// Marks the target, points out the swipe and adds a temporary object whose SwipeDetector sets a
/// local flag that the routine waits for. Then it removes the pointer and closes the dialogue. A
/// null target ends the step before anything is shown.
/// </summary>
public sealed class WaitForSwipeAction(
    SceneObject? target, SwipeArgs swipeArgs, SwipeDetectionConfig? config = null, bool autoHighlight = true, bool autoClearHighlight = true)
    : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        if (target == null)
            yield break;
        if (autoHighlight)
            context.Tutorial.ApplyHighlight(target);
        context.Tutorial.AddPointer(target, swipeArgs);
        bool isDetected = false;
        var detector = new SwipeDetector(swipeArgs.SwipePath, config, context.UIRoot);
        detector.OnSwipeDetected += () => isDetected = true;
        context.UIRoot.Add(new SceneObject("SwipeDetector") { Components = { detector } });
        try
        {
            // A target that gets hidden also ends the wait, or the tutorial could stay stuck here.
            yield return Wait.Until(() => isDetected || !target.ActiveInTree);
        }
        finally
        {
            // Runs even if the routine is disposed while waiting, so the detector stops listening.
            detector.Object.Destroy();
        }
        context.Tutorial.ClearPointer();
        if (autoClearHighlight)
            context.Tutorial.ClearHighlight(target);
        context.CloseDialogue();
    }
}
