// The actions that only wait.
using System.Collections;

namespace Orvel.Tutorial;

public sealed class WaitForConditionAction(Func<bool> condition) : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        yield return Wait.Until(condition);
    }
}

/// <summary>Seconds of game time.</summary>
public sealed class WaitForSecondsAction(float seconds) : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        yield return Wait.Seconds(seconds);
    }
}

public sealed class WaitForEventAction<T>(Func<T, bool>? predicate = null) : ITutorialAction where T : IEvent
{
    public IEnumerator Run(TutorialContext context)
    {
        bool isReceived = false;
        Action<T> hear = message => isReceived |= predicate?.Invoke(message) ?? true;
        Observer.Instance.Get<T>().Subscribe(hear);
        try
        {
            yield return Wait.Until(() => isReceived);
        }
        finally
        {
            Observer.Instance.Get<T>().Unsubscribe(hear);
        }
    }
}

/// <summary>Waits for a tap on the dark, or on something lit that takes no taps.</summary>
public sealed class WaitForTapAnywhereAction(bool closeDialogueOnTap = true) : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        bool isTapped = false;
        Action tap = () => isTapped = true;
        context.Service.BackgroundClickRelay.Clicked += tap;
        try
        {
            yield return Wait.Until(() => isTapped);
        }
        finally
        {
            context.Service.BackgroundClickRelay.Clicked -= tap;
        }
        if (closeDialogueOnTap)
            context.CloseDialogue();
    }
}
