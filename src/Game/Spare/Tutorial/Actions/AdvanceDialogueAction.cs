// Does what a tap on the dialogue does.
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
