// A round that isn't played to its end: what it pays, and how its code is stopped so that the next round begins clean.
namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    /// <summary>For every await of a round, in the screen and in the machine: cancelled when it is broken off or refunded.</summary>
    protected CancellationToken RoundToken => IsLeftOver ? new CancellationToken(true) : UntilBreakOff;

    // The code that runs belongs to a round that was broken off, and has waited without the token.
    private bool IsLeftOver => _ownWager.Value is { IsBrokenOff: true };

    /// <summary>The round is about to be broken off, also by the end of the program: the last moment for a <see cref="Promise"/>.</summary>
    protected virtual void OnBreakingOff() { }

    /// <summary>
    /// The round was broken off and is paid; no finish and no popup will come. Whatever they would have put back, a game puts back here.
    /// </summary>
    protected virtual void OnBrokenOff() { }

    /// <summary>Breaks off what can't be played to its end: the player gets what was promised, or the stake, and the next round can begin.</summary>
    protected void CancelRound()
    {
        if (!IsLeftOver)
            BreakOff();
    }

    /// <summary>
    /// Takes the round back: the player gets the stake, whatever was promised, and no experience. The board is left as it is, and
    /// no hook is called. Without a stake it does nothing, so a table calls it before every clearing. Of parallel plays it takes back only its own.
    /// </summary>
    protected void RefundRound()
    {
        if (IsLeftOver || Round is not { IsOpen: true } round)
            return;
        foreach (Wager wager in AllowsParallelPlays ? [round] : _openWagers)
        {
            wager.Promise(wager.Stake);
            wager.EarnsExperience = false;
        }
        if (AllowsParallelPlays)
        {
            _openWagers.Remove(round);
            Credit(round.Close());
            PrepareLater();
            return;
        }
        OutsideRound(() =>
        {
            PayAndStopRound();
            Machine.IsRunning = false;
            UpdateGameState(false);
        });
    }

    private void BreakOff() => OutsideRound(() =>
    {
        AskForLastPromise();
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
        KeepFreeRound();
        if (_openWagers.Count > 0 || _playing.Count > 0 || Machine.IsRunning)
            BreakOff();
        else
            CancelUntilBreakOff();
    }

    private void QuitRound() => OutsideRound(() =>
    {
        KeepFreeRound();
        AskForLastPromise();
        PayAndStopRound();
    });

    // One in which nothing is decided yet comes again, as a stake would come back.
    private void KeepFreeRound() => _openWagers.ForEach(static wager => wager.HoldsFreeRound = false);

    private void AskForLastPromise()
    {
        if (_openWagers.Count == 0)
            return;
        Guard.Run(() => _openWagers.ForEach(static wager => wager.RenewPromise()), "the worth of a round");
        Guard.Run(OnBreakingOff, "a round that is being broken off");
    }

    private void PayAndStopRound()
    {
        foreach (Wager wager in _openWagers.Concat(_playing))
            wager.IsBrokenOff = true;
        _playing.Clear();
        PayOpenWagers();
        CancelUntilBreakOff();
    }

    // What follows one round, or begins another, isn't its code, whichever call leads here.
    private void OutsideRound(Action action)
    {
        Wager? own = _ownWager.Value;
        _ownWager.Value = null;
        try
        {
            action();
        }
        finally
        {
            _ownWager.Value = own;
        }
    }
}
