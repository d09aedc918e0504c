// Routes the Escape key: whatever opened last closes first. Everything that can be closed registers its close action here.
namespace Orvel.Ui;

public static class BackKey
{
    private static State Current => Runtime.Get<State>();

    /// <summary>Calls an action on each press of Escape, until it's removed. Only the action added last is called.</summary>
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
