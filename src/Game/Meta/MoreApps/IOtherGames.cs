// Finds and opens the other games, whose code `Meta` can't refer to.
namespace Orvel.Meta.MoreApps;

public interface IOtherGames
{
    /// <summary>All games except the running one; each is created only when the enumeration reaches it.</summary>
    IEnumerable<GameDefinition> Games { get; }

    bool IsOpenElsewhere(OrvelApp app);

    /// <summary>Saves and closes the running game, then opens the other game in the same window.</summary>
    void Open(OrvelApp app);
}
