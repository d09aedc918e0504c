// Simulates the network state, which only a test or a developer changes.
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
