// Gives the list of games access to the other games, because `Meta` can't refer to them.
namespace Orvel.Meta.MoreApps;

public interface IOtherGames
{
    /// <summary>All games except the running one; each is created only when the enumeration reaches it.</summary>
    IEnumerable<GameDefinition> Games { get; }

    bool IsOpenElsewhere(OrvelApp app);

    /// <summary>Saves and closes the running game, then opens the other game in the same window.</summary>
    void Open(OrvelApp app);
}
