// The state of one run of a tutorial, which is passed to its actions.
using System.Collections;

namespace Orvel.Tutorial;

/// <summary>One action of a tutorial: shows something, waits for something, or both.</summary>
public interface ITutorialAction
{
    /// <summary>Runs the action; clean up in a finally block, because the tutorial may stop it anytime.</summary>
    IEnumerator Run(TutorialContext context);
}

public sealed class TutorialContext(BaseTutorial tutorial, TutorialController service)
{
    public BaseTutorial Tutorial => tutorial;
    public TutorialController Service => service;
    public SceneObject UIRoot => service.UIRoot;

    /// <summary>The visible dialogue; a tap on the dark overlay advances it.</summary>
    public DialogueController? CurrentDialogue { get; private set; }

    /// <summary>True once the tutorial has ended, whether completed or not: no further action may start.</summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>Opens a dialogue and closes the current one.</summary>
    public DialogueController OpenDialogue()
    {
        CloseDialogue();
        return CurrentDialogue = service.AcquireDialogue();
    }

    public void CloseDialogue()
    {
        if (CurrentDialogue != null)
            service.ReleaseDialogue(CurrentDialogue);
        CurrentDialogue = null;
    }
}
