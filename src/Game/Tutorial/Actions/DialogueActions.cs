// The actions that let the host talk.
using System.Collections;

namespace Orvel.Tutorial;

/// <param name="waitForCompletion">False: the next action runs while the dialogue is shown. A click that it waits for closes it, and no tap beside.</param>
public sealed class ShowDialogueAction(
    IReadOnlyList<DialogueEntry> entries, DialoguePlacement bubblePlacement = default, DialoguePlacement avatarPlacement = default, int? avatarIndex = null, bool waitForCompletion = true)
    : ITutorialAction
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
