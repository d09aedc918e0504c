// Tutorial actions that wait for a condition, a time, an event or a tap.
using System.Collections;

namespace Orvel.Tutorial;

public sealed class WaitForConditionAction(Func<bool> condition) : ITutorialAction
{
    public IEnumerator Run(TutorialContext context)
    {
        yield return Wait.Until(condition);
    }
}

/// <summary>Waits in game time, which stops while the game is paused.</summary>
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
        Action<T> handler = message => isReceived |= predicate?.Invoke(message) ?? true;
        Observer.Instance.Get<T>().Subscribe(handler);
        try
        {
            yield return Wait.Until(() => isReceived);
        }
        finally
        {
            Observer.Instance.Get<T>().Unsubscribe(handler);
        }
    }
}

/// <summary>Waits for a tap on the dark overlay, or on a highlighted object that isn't clickable.</summary>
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
