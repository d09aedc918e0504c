// Tutorial of the first round: the player chooses a higher multiplier as the target, then launches the ball.
using Orvel.Tutorial;

namespace Orvel.Games.Nerve.Vezuz;

internal sealed class VezuzPlayTutorial(VezuzMachine machine, VezuzGameControlGroup group) : BaseTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        Stepper targets = group.TargetSelection.Stepper;
        ApplyHighlight(machine.Object, clickable: false);
        Spotlight(targets.Object);
        // If More is disabled, as on a board with a single target, the player can't raise the
        // target, so waiting for a change could block the tutorial. It then goes straight to the
        // play button.
        if (targets.More.Interactable)
        {
            float initialTarget = group.SelectedTarget;
            SetDescription(Text("VEZUZ.TUTORIAL.TARGET"));
            ShowPointer(targets.More.Object, PointerArgs.Hand);
            // Any change ends the wait, because the condition only compares with the target stored
            // before the pointer appeared.
            yield return new WaitForConditionAction(() => group.SelectedTarget != initialTarget);
            ClearPointer();
        }
        ClearHighlight(targets.Object);
        ApplyHighlight(targets.Object, clickable: true);
        SetDescription(Text("VEZUZ.TUTORIAL.PLAY"));
        yield return new WaitForClickAction(group.PlayButton, pointerArgs: PointerArgs.Hand);
    }
}
