// What the list of games is told from above, where the games are known.
namespace Orvel.Meta.MoreApps;

public interface IOtherGames
{
    /// <summary>All but the running one. Each definition is made when it is reached.</summary>
    IEnumerable<GameDefinition> Games { get; }

    bool IsOpenElsewhere(OrvelApp app);

    /// <summary>Saves and ends the running game after this frame, and opens the other in its place.</summary>
    void Open(OrvelApp app);
}
