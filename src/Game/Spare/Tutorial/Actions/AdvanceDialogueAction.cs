// A tutorial step that does the same as a tap on the dialogue: shows the rest of its text, or goes to the next one.
using System.Collections;

namespace Orvel.Tutorial;

public sealed class AdvanceDialogueAction : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        context.CurrentDialogue?.SkipTypingOrAdvance();
        yield break;
    }
}
