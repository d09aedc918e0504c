// Ends a round early, pays the player what is due and stops the round's code.
namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    /// <summary>Pass this to every await of the round, so that an interrupted round's code doesn't continue during the next.</summary>
    protected CancellationToken RoundToken => Book.IsLeftOver ? new CancellationToken(true) : UntilBreakOff;

    /// <summary>Called after an interrupted round was paid. Reset the game's own state here: the rest of the round's code won't run.</summary>
    protected virtual void OnBrokenOff() { }

    /// <summary>Interrupts the round: pays what was promised last, or returns the stake if nothing was promised.</summary>
    protected void CancelRound()
    {
        if (!Book.IsLeftOver)
            BreakOff();
    }

    /// <summary>Cancels the round and returns its stake, whatever was promised. Reset the board yourself: <see cref="OnBrokenOff"/> isn't called.</summary>
    protected void RefundRound()
    {
        if (Book.IsLeftOver || Round is not { IsOpen: true } round)
            return;
        Book.ReturnStakes();
        // Refund only the round that calls this, and let the others continue.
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

    // Ends open rounds when the player leaves this screen.
    private void LeaveRound()
    {
        PrepareNow();
        // Free rounds whose result isn't decided yet stay in the account, to be played later.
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
