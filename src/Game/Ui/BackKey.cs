// Routes the Escape key: whatever opened last closes first. Everything that can be closed adds its way to close here.
namespace Orvel.Ui;

public static class BackKey
{
    private static State Current => Runtime.Get<State>();

    /// <summary>Calls an action on the next press of Escape, before those added earlier.</summary>
    public static void Add(Action back)
    {
        Remove(back);
        Current.Actions.Add(back);
    }

    public static void Remove(Action back) => Current.Actions.Remove(back);

    private sealed class State
    {
        public State() => Input.BackPressed += () =>
        {
            if (Actions.Count > 0)
                Actions[^1]();
        };

        public List<Action> Actions { get; } = [];
    }
}
