// Whether the network can be reached. The game's services are all local, so this is true unless a test or a developer changes it.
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
