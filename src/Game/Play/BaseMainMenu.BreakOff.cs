// Ends a round early: pays what it owes and stops its code, so that the next one starts clean.
namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    /// <summary>Cancelled when the round is broken off or refunded. Pass it to every await, also in the machine.</summary>
    protected CancellationToken RoundToken => Book.IsLeftOver ? new CancellationToken(true) : UntilBreakOff;

    /// <summary>Called after a round was broken off and paid. No finish or popup follows, so reset here what they would have reset.</summary>
    protected virtual void OnBrokenOff() { }

    /// <summary>Ends a round that can't go on. The player gets what was promised, or else the stake.</summary>
    protected void CancelRound()
    {
        if (!Book.IsLeftOver)
            BreakOff();
    }

    /// <summary>
    /// Returns the stake, whatever was promised, and grants no experience. The board stays as it is and no hook is called.
    /// Does nothing without a stake, so a table calls it before every clearing. A parallel play refunds only itself.
    /// </summary>
    protected void RefundRound()
    {
        if (Book.IsLeftOver || Round is not { IsOpen: true } round)
            return;
        Book.ReturnStakes();
        if (AllowsParallelPlays)
        {
            Credit(Book.Close(round));
            PrepareLater();
            return;
        }
        Book.RunOutside(() =>
        {
            PayAndStopRound();
            Machine.IsRunning = false;
            UpdateGameState(false);
        });
    }

    private void BreakOff() => Book.RunOutside(() =>
    {
        PayAndStopRound();
        _preparation?.Kill();
        Guard.Run(Machine.BreakOff, "a machine that is broken off");
        Guard.Run(OnBrokenOff, "a round that was broken off");
        PrepareMenuToNewGame();
        UpdateGameState(false);
    });

    // Called when another screen replaces this one.
    private void LeaveRound()
    {
        PrepareNow();
        Book.KeepFreeRounds();
        if (OpenWagers.Count > 0 || Book.IsAnyPlaying || Machine.IsRunning)
            BreakOff();
        else
            CancelUntilBreakOff();
    }

    private void QuitRound() => Book.RunOutside(() =>
    {
        Book.KeepFreeRounds();
        PayAndStopRound();
    });

    private void PayAndStopRound()
    {
        Guard.Run(Book.RenewPromises, "the worth of a round");
        Credit(Book.BreakOff());
        CancelUntilBreakOff();
    }
}
