// Whether the network can be reached. Every service of the game is local, so it counts as reachable unless a developer says otherwise.
namespace Orvel.Platform;

public static class Connectivity
{
    internal static State Current => Runtime.Get<State>();

    public static bool IsReachable { get => Current.IsReachable; set => Current.IsReachable = value; }

    internal sealed class State
    {
        public bool IsReachable { get; set; } = true;
    }
}
