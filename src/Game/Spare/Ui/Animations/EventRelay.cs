// Holds several actions. An animation calls one of them by its index.
namespace Orvel.Ui.Animations;

public sealed class EventRelay(params Action[] events) : Component
{
    public void EventTriggered(int index) => events.ElementAtOrDefault(index)?.Invoke();
}
