// What the keeper of a book asks of a game between its draws.
namespace Orvel.Players;

/// <summary>A game whose open round changes its worth, and that says by its own rules what that is.</summary>
public interface IAuditedGame
{
    /// <summary>No round is open.</summary>
    bool IsAtRest { get; }

    /// <summary>Brings the book up to date.</summary>
    void Audit();

    /// <summary>What is owed may be so much behind the book, where it is renewed only a few times a second.</summary>
    bool MayLagBy(long gems);

    /// <summary>Makes a move towards the end of the open round.</summary>
    void GoOn();
}
