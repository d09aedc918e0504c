// Lets an animation call one of several actions by its index.
namespace Orvel.Ui.Animations;

public sealed class EventRelay(params Action[] events) : Component
{
    public void EventTriggered(int index) => events.ElementAtOrDefault(index)?.Invoke();
}
