// Keeps track of all unpaid wagers, and of the wager that the running code belongs to. It only calculates what is due to the player; the main
// screen pays it.
namespace Orvel.Play;

/// <param name="arePlaysParallel">True if several plays can run at once, each with its own wager.</param>
internal sealed class WagerBook(bool arePlaysParallel)
{
    private readonly List<Wager> _open = [];

    // Wagers whose round is still being played by async code, even if they are already paid.
    private readonly HashSet<Wager> _playing = [];

    // The wager that the running async code was started for. Without it, late code of an interrupted round could finish the next round.
    private readonly AsyncLocal<Wager?> _own = new();
    private Wager? _reported;

    /// <summary>Wagers that aren't paid yet, oldest first.</summary>
    public IReadOnlyList<Wager> Open => _open;

    /// <summary>The wager opened last, even if it is already paid.</summary>
    public Wager? Latest { get; private set; }

    /// <summary>
    /// The wager that the running code can pay or finish. With parallel plays, that is the one the code was started for, otherwise the latest.
    /// </summary>
    public Wager? Current => _reported ?? (arePlaysParallel || IsLeftOver ? _own.Value : null) ?? Latest;

    /// <summary>
    /// True if the running code belongs to an interrupted round. It should have stopped, but awaited something without the round's token.
    /// </summary>
    public bool IsLeftOver => _own.Value is { IsBrokenOff: true };

    public bool IsAnyPlaying => _playing.Count > 0;

    public bool IsPlaying(Wager wager) => _playing.Contains(wager);

    /// <summary>Returns the wager to add the next stake to. All chips on a table share a wager, and so do all turns of a round.</summary>
    public Wager GetOrOpen()
    {
        if (Latest is { IsOpen: true } open && !(arePlaysParallel && open.IsStarted))
            return open;
        _open.Add(Latest = new Wager());
        return Latest;
    }

    /// <summary>Adds a wager without a stake, e.g. for an extra chip from a booster.</summary>
    public Wager Add(long bet, bool isRewarded)
    {
        _open.Add(new Wager { Bet = bet, IsRewarded = isRewarded, IsStarted = true });
        return _open[^1];
    }

    /// <summary>Closes the wager without paying it. Returns the gems due to the player, which the caller must pay.</summary>
    public long Close(Wager wager)
    {
        _open.Remove(wager);
        return wager.Close();
    }

    /// <summary>Closes all wagers without paying them. Returns the gems due to the player, which the caller must pay.</summary>
    public long CloseAll()
    {
        long owed = _open.Sum(static wager => wager.Close());
        _open.Clear();
        return owed;
    }

    /// <summary>
    /// Closes all wagers, and ignores their code if it is still running. Returns the gems due to the player, which the caller must pay.
    /// </summary>
    public long BreakOff()
    {
        foreach (Wager wager in _open.Concat(_playing))
            wager.IsBrokenOff = true;
        _playing.Clear();
        return CloseAll();
    }

    public void RenewPromises() => _open.ForEach(static wager => wager.RenewPromise());

    /// <summary>
    /// Makes open wagers pay back their stakes instead of what was promised, and grant no experience. With parallel plays, this affects only
    /// the current wager.
    /// </summary>
    public void ReturnStakes()
    {
        foreach (Wager wager in arePlaysParallel ? [Current!] : _open)
        {
            wager.Promise(wager.Stake);
            wager.EarnsExperience = false;
        }
    }

    /// <summary>Leaves free rounds without a result in the account, so that the player can start them again after leaving the game.</summary>
    public void KeepFreeRounds() => _open.ForEach(static wager => wager.HoldsFreeRound = false);

    /// <summary>Runs a step of a round. Marks all code in it, even after an await, as belonging to this wager.</summary>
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

    /// <summary>Runs code that belongs to no round, e.g. to start the next one, even if the code of a round calls it.</summary>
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

    /// <summary>
    /// Runs a report with this wager as <see cref="Current"/>, so that it contains this wager's bet and not that of a newer one.
    /// </summary>
    public void Report(Wager wager, Action report)
    {
        _reported = wager;
        Guard.Run(report, "the report of a round");
        _reported = null;
    }
}
