// Lets the menus list and open the other mini-games without depending on their code.
namespace Orvel.Meta.MoreApps;

public interface IOtherGames
{
    /// <summary>All games except the running one; each is created only when the enumeration reaches it.</summary>
    IEnumerable<GameDefinition> Games { get; }

    bool IsOpenElsewhere(OrvelApp app);

    /// <summary>Saves and closes the running game, then opens the other game in the same window.</summary>
    void Open(OrvelApp app);
}
