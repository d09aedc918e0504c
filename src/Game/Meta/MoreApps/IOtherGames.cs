// Gives the list of games access to the other games, because code in `Meta` can't refer to games directly.
namespace Orvel.Meta.MoreApps;

public interface IOtherGames
{
    /// <summary>All games except the running one. Each definition is created lazily, when the enumeration reaches it.</summary>
    IEnumerable<GameDefinition> Games { get; }

    bool IsOpenElsewhere(OrvelApp app);

    /// <summary>Saves and closes the running game at the end of this frame, then opens the other game in the same window.</summary>
    void Open(OrvelApp app);
}
