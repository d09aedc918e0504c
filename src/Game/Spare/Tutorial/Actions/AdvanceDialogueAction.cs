// Tutorial step that advances the dialogue as a tap would: completes the current text, or shows the next one.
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
