// Lets tests check a player's gems while a running round still changes its value.
namespace Orvel.Players;

public interface IAuditedGame
{
    /// <summary>True while no round is open.</summary>
    bool IsAtRest { get; }

    /// <summary>Brings the expected gems up to date with the running round's value.</summary>
    void Audit();

    /// <summary>True if a difference this large is only a delay in the game's updates.</summary>
    bool MayLagBy(long gems);

    /// <summary>Makes the next input that brings the running round closer to its end.</summary>
    void MakeNextMove();
}
