// Tutorial step that advances the dialogue as a tap would.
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
