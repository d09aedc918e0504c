// Ends a round early, e.g. after an error: pays the player what is due and stops the round's code, so that the next round starts clean.
namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    /// <summary>
    /// Cancelled when the round ends early. Pass it to every await of the round; otherwise, the round's code would go on during the next round.
    /// </summary>
    protected CancellationToken RoundToken => Book.IsLeftOver ? new CancellationToken(true) : UntilBreakOff;

    /// <summary>Called after a round was interrupted and paid. Reset the game's own state here, because the round won't end normally.</summary>
    protected virtual void OnBrokenOff() { }

    /// <summary>
    /// Ends a round that can't continue. The player gets the amount last passed to <see cref="Promise"/>, or the stake if there is none.
    /// </summary>
    protected void CancelRound()
    {
        if (!Book.IsLeftOver)
            BreakOff();
    }

    /// <summary>
    /// Cancels the round and returns its stake, whatever payout was promised. The game must reset its board itself, because
    /// <see cref="OnBrokenOff"/> isn't called. With parallel plays, refunds only the play that calls this.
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

    // Ends open rounds when the player leaves this screen. Free rounds without a result stay in the account.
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
