// Holds a list of actions, so that an animation event that carries only a number can call one of them.
namespace Orvel.Ui.Animations;

public sealed class EventRelay(params Action[] events) : Component
{
    public void EventTriggered(int index) => events.ElementAtOrDefault(index)?.Invoke();
}
