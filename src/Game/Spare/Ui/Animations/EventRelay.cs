// Holds several actions, which an animation calls by index.
namespace Orvel.Ui.Animations;

public sealed class EventRelay(params Action[] events) : Component
{
    public void EventTriggered(int index) => events.ElementAtOrDefault(index)?.Invoke();
}
