// Tracks all unpaid wagers and calculates what is due; the main screen pays it.
namespace Orvel.Play;

/// <param name="arePlaysParallel">True if several rounds can run at the same time, each with its own wager.</param>
internal sealed class WagerBook(bool arePlaysParallel)
{
    private readonly List<Wager> _open = [];

    // Wagers of rounds whose async code is still running, even if the wagers are already paid.
    private readonly HashSet<Wager> _playing = [];

    // The wager that the running code belongs to, so that an interrupted round's code can't finish the next round.
    private readonly AsyncLocal<Wager?> _own = new();
    private Wager? _reported;

    /// <summary>Wagers that aren't paid yet, oldest first.</summary>
    public IReadOnlyList<Wager> Open => _open;

    /// <summary>The wager opened last, even if it is already paid.</summary>
    public Wager? Latest { get; private set; }

    /// <summary>The wager that the calling code may pay: its own if rounds run in parallel or it was interrupted, else the latest.</summary>
    public Wager? Current => _reported ?? (arePlaysParallel || IsLeftOver ? _own.Value : null) ?? Latest;

    /// <summary>True if the calling code was started by a round that has since been interrupted.</summary>
    public bool IsLeftOver => _own.Value is { IsBrokenOff: true };

    public bool IsAnyPlaying => _playing.Count > 0;

    public bool IsPlaying(Wager wager) => _playing.Contains(wager);

    /// <summary>Returns the latest wager if the player can still add to its stake, or opens a new one.</summary>
    public Wager GetOrOpen()
    {
        if (Latest is { IsOpen: true } open && !(arePlaysParallel && open.IsStarted))
            return open;
        _open.Add(Latest = new Wager());
        return Latest;
    }

    /// <summary>Adds a wager without a stake, such as for a booster's extra chip.</summary>
    public Wager Add(long bet, bool isRewarded)
    {
        _open.Add(new Wager { Bet = bet, IsRewarded = isRewarded, IsStarted = true });
        return _open[^1];
    }

    /// <summary>Closes the wager, and returns the gems that the caller must now pay to the player.</summary>
    public long Close(Wager wager)
    {
        _open.Remove(wager);
        return wager.Close();
    }

    /// <summary>Closes all wagers, and returns the gems that the caller must now pay to the player.</summary>
    public long CloseAll()
    {
        long owed = _open.Sum(static wager => wager.Close());
        _open.Clear();
        return owed;
    }

    /// <summary>Interrupts all rounds, and returns the gems that the caller must now pay.</summary>
    public long BreakOff()
    {
        foreach (Wager wager in _open.Concat(_playing))
            wager.IsBrokenOff = true;
        _playing.Clear();
        return CloseAll();
    }

    public void RenewPromises() => _open.ForEach(static wager => wager.RenewPromise());

    /// <summary>Sets the payout of open wagers to their stake, as a refund, and cancels their experience.</summary>
    public void ReturnStakes()
    {
        foreach (Wager wager in arePlaysParallel ? [Current!] : _open)
        {
            wager.Promise(wager.Stake);
            wager.EarnsExperience = false;
        }
    }

    /// <summary>Lets wagers close without using up their undecided free rounds, so that the player can start these again later.</summary>
    public void KeepFreeRounds() => _open.ForEach(static wager => wager.HoldsFreeRound = false);

    /// <summary>Runs part of a round, and remembers which wager its asynchronous code belongs to.</summary>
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

    /// <summary>Runs code that doesn't belong to the current round, such as the next round's start.</summary>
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

    /// <summary>Sends an analytics report about this wager, even if a newer one is open.</summary>
    public void Report(Wager wager, Action report)
    {
        _reported = wager;
        Guard.Run(report, "the report of a round");
        _reported = null;
    }
}
