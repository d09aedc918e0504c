// The tutorial action that shows a dialogue with the host character.
using System.Collections;

namespace Orvel.Tutorial;

/// <param name="waitForCompletion">If false, the dialogue stays open while the next actions run.</param>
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
