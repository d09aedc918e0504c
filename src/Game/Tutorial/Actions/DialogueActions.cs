// The tutorial action that shows a dialogue with the host character.
using System.Collections;

namespace Orvel.Tutorial;

/// <param name="waitForCompletion">
/// If false, the next action starts while the dialogue is open. The dialogue then stays until an action that waits for a click closes
/// it.
/// </param>
public sealed class ShowDialogueAction(
    IReadOnlyList<DialogueEntry> entries,
    DialoguePlacement bubblePlacement = default, DialoguePlacement avatarPlacement = default,
    int? avatarIndex = null, bool waitForCompletion = true) : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        DialogueController dialogue = context.Tutorial.ShowDialogue(entries, bubblePlacement, avatarPlacement, avatarIndex);
        dialogue.SequenceCompleted += context.CloseDialogue;
        dialogue.ClosesOnTap = waitForCompletion;
        if (waitForCompletion)
            yield return Wait.Until(() => context.CurrentDialogue == null);
    }
}
