// A round that isn't played to its end: what it pays, and how its code is stopped so that the next round begins clean.
namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    /// <summary>For every await of a round, in the screen and in the machine: cancelled when it is broken off or refunded.</summary>
    protected CancellationToken RoundToken => Book.IsLeftOver ? new CancellationToken(true) : UntilBreakOff;

    /// <summary>
    /// The round was broken off and is paid; no finish and no popup will come. Whatever they would have put back, a game puts back here.
    /// </summary>
    protected virtual void OnBrokenOff() { }

    /// <summary>Breaks off what can't be played to its end: the player gets what was promised, or the stake, and the next round can begin.</summary>
    protected void CancelRound()
    {
        if (!Book.IsLeftOver)
            BreakOff();
    }

    /// <summary>
    /// Takes the round back: the player gets the stake, whatever was promised, and no experience. The board is left as it is, and
    /// no hook is called. Without a stake it does nothing, so a table calls it before every clearing. Of parallel plays it takes back only its own.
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

    // Another screen takes the place of this one.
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
