// Lets the tests track the gems of a game whose open round changes its value between two draws, such as a flight.
namespace Orvel.Players;

public interface IAuditedGame
{
    /// <summary>True while no round is open.</summary>
    bool IsAtRest { get; }

    /// <summary>Updates the book with the open round's current value.</summary>
    void Audit();

    /// <summary>True if the gems owed may differ from the book by this much, because the game updates them only a few times a second.</summary>
    bool MayLagBy(long gems);

    /// <summary>Makes the next move towards the end of the open round.</summary>
    void MakeNextMove();
}
