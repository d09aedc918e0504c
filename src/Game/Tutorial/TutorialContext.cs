// One run of a tutorial, as its actions see it.
using System.Collections;

namespace Orvel.Tutorial;

/// <summary>Shows something, waits for something, or both.</summary>
public interface ITutorialAction
{
    /// <summary>The routine ends when the action is done. It may be stopped at any wait, so it tidies up in a finally.</summary>
    IEnumerator Run(TutorialContext context);
}

public sealed class TutorialContext(BaseTutorial tutorial, TutorialController service)
{
    public BaseTutorial Tutorial => tutorial;
    public TutorialController Service => service;
    public SceneObject UIRoot => service.UIRoot;

    /// <summary>The dialogue that the run shows now; taps on the dark turn its pages.</summary>
    public DialogueController? CurrentDialogue { get; private set; }

    /// <summary>The run is over.</summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>Takes the place of the one before.</summary>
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
