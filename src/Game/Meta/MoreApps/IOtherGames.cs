// Gives the list of games access to the other games, which `Meta` itself doesn't know.
namespace Orvel.Meta.MoreApps;

public interface IOtherGames
{
    /// <summary>All games but the running one. Each definition is created only when the enumeration reaches it.</summary>
    IEnumerable<GameDefinition> Games { get; }

    bool IsOpenElsewhere(OrvelApp app);

    /// <summary>Saves and closes the running game after this frame, and opens the other one in its window.</summary>
    void Open(OrvelApp app);
}
