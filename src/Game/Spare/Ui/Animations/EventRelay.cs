// Lets animation events, which carry only a number, call one of several actions.
namespace Orvel.Ui.Animations;

public sealed class EventRelay(params Action[] events) : Component
{
    public void EventTriggered(int index) => events.ElementAtOrDefault(index)?.Invoke();
}
