// Keeps track of a game's open wagers, and of which wager the running code belongs to. Pays nothing: returns the gems owed, and the
// main screen pays them.
namespace Orvel.Play;

/// <param name="arePlaysParallel">True if several plays can run at once, each with its own wager.</param>
internal sealed class WagerBook(bool arePlaysParallel)
{
    private readonly List<Wager> _open = [];

    // Wagers whose round code is still running, including those already paid.
    private readonly HashSet<Wager> _playing = [];

    // The wager that the running async code belongs to. Without it, code left over from a broken-off round could finish the next round.
    private readonly AsyncLocal<Wager?> _own = new();
    private Wager? _reported;

    /// <summary>Wagers that aren't paid yet, oldest first.</summary>
    public IReadOnlyList<Wager> Open => _open;

    /// <summary>The wager opened for the last stake, even if it is already paid.</summary>
    public Wager? Latest { get; private set; }

    /// <summary>
    /// The wager that the running code pays or finishes. If a round's code continues after its end, e.g. to deal the next card, this is
    /// already the next round's wager.
    /// </summary>
    public Wager? Current => _reported ?? (arePlaysParallel || IsLeftOver ? _own.Value : null) ?? Latest;

    /// <summary>True if the running code belongs to a broken-off round, because one of its awaits didn't get the round's token.</summary>
    public bool IsLeftOver => _own.Value is { IsBrokenOff: true };

    public bool IsAnyPlaying => _playing.Count > 0;

    public bool IsPlaying(Wager wager) => _playing.Contains(wager);

    /// <summary>The wager for the next stake. All chips on a table share one, like all turns of a round. Each parallel play opens its own.</summary>
    public Wager GetOrOpen()
    {
        if (Latest is { IsOpen: true } open && !(arePlaysParallel && open.IsStarted))
            return open;
        _open.Add(Latest = new Wager());
        return Latest;
    }

    /// <summary>Adds a wager that cost nothing.</summary>
    public Wager Add(long bet, bool isRewarded)
    {
        _open.Add(new Wager { Bet = bet, IsRewarded = isRewarded, IsStarted = true });
        return _open[^1];
    }

    /// <summary>Closes the wager and returns the gems it owed: the caller has to pay them.</summary>
    public long Close(Wager wager)
    {
        _open.Remove(wager);
        return wager.Close();
    }

    /// <summary>Closes all wagers and returns the gems they owed: the caller has to pay them.</summary>
    public long CloseAll()
    {
        long owed = _open.Sum(static wager => wager.Close());
        _open.Clear();
        return owed;
    }

    /// <summary>Closes all wagers and ignores their running code from now on. Returns the gems they owed: the caller has to pay them.</summary>
    public long BreakOff()
    {
        foreach (Wager wager in _open.Concat(_playing))
            wager.IsBrokenOff = true;
        _playing.Clear();
        return CloseAll();
    }

    public void RenewPromises() => _open.ForEach(static wager => wager.RenewPromise());

    /// <summary>
    /// Makes the open wagers owe their stakes, even if another payout was promised, and earn no experience. With parallel plays, this
    /// affects only the current wager.
    /// </summary>
    public void ReturnStakes()
    {
        foreach (Wager wager in arePlaysParallel ? [Current!] : _open)
        {
            wager.Promise(wager.Stake);
            wager.EarnsExperience = false;
        }
    }

    /// <summary>Keeps free rounds without a result in the account, so that the player can start them again.</summary>
    public void KeepFreeRounds() => _open.ForEach(static wager => wager.HoldsFreeRound = false);

    /// <summary>Runs a step of a round. For all code in it, even after an await, this is the current wager.</summary>
    public async Task RunAsync(Wager wager, Func<Task> step, Action<Exception> onFailed)
    {
        _own.Value = wager;
        _playing.Add(wager);
        try
        {
            await step();
        }
        catch (Exception error)
        {
            onFailed(error);
        }
        _playing.Remove(wager);
    }

    /// <summary>Runs code that belongs to no round, such as ending a round or starting the next, even when a round's code calls it.</summary>
    public void RunOutside(Action action)
    {
        Wager? own = _own.Value;
        _own.Value = null;
        try
        {
            action();
        }
        finally
        {
            _own.Value = own;
        }
    }

    /// <summary>Sends a report with this wager as <see cref="Current"/>, so that the report contains the right bet.</summary>
    public void Report(Wager wager, Action report)
    {
        _reported = wager;
        Guard.Run(report, "the report of a round");
        _reported = null;
    }
}
