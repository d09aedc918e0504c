// Routes the Escape key to whatever opened last, so that it closes first.
namespace Orvel.Ui;

public static class BackKey
{
    private static State Current => Runtime.Get<State>();

    /// <summary>Calls the action on Escape, unless another one was added later.</summary>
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
