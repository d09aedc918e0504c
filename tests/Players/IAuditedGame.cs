// Lets tests check the player's gems while a round's payout is still changing.
namespace Orvel.Players;

public interface IAuditedGame
{
    /// <summary>True while no round is open.</summary>
    bool IsAtRest { get; }

    /// <summary>Recalculates how many gems the player should have at this moment of the round.</summary>
    void Audit();

    /// <summary>True if the saved payout may briefly differ by this much from the current one.</summary>
    bool MayLagBy(long gems);

    /// <summary>Makes the next input that brings the running round closer to its end.</summary>
    void MakeNextMove();
}
