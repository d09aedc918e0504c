// Tracks the wagers of all open rounds. It pays nothing itself: the main screen does.
namespace Orvel.Play;

/// <param name="arePlaysParallel">True if several rounds can run at the same time, each with its own wager.</param>
internal sealed class WagerBook(bool arePlaysParallel)
{
    private readonly List<Wager> _open = [];

    // Wagers, even settled ones, whose round is still running code: the player's next move must wait.
    private readonly HashSet<Wager> _playing = [];

    // Remembers which round's wager the calling code belongs to: old code mustn't end a new round.
    private readonly AsyncLocal<Wager?> _own = new();
    private Wager? _reported;

    /// <summary>Wagers of unfinished rounds, oldest first.</summary>
    public IReadOnlyList<Wager> Open => _open;

    /// <summary>The most recently opened wager, even if its round is already over.</summary>
    public Wager? Latest { get; private set; }

    /// <summary>
    /// The wager that the calling code works on. With parallel rounds, and after an interruption, it's the wager of the code's own round.
    /// Otherwise, it's the latest: code that outlives its finished round would change the next one.
    /// </summary>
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

    /// <summary>Adds a wager without spending gems, such as for a booster's free chip.</summary>
    public Wager Add(long bet, bool isRewarded)
    {
        _open.Add(new Wager { Bet = bet, IsRewarded = isRewarded, IsStarted = true });
        return _open[^1];
    }

    /// <summary>Closes the wager, and returns what was promised. The caller must pay either that or the round's final win, never both.</summary>
    public long Close(Wager wager)
    {
        _open.Remove(wager);
        return wager.Close();
    }

    /// <summary>Closes all wagers. The caller must pay the returned gems: all promised wins, and the stakes of rounds without a promise.</summary>
    public long CloseAll()
    {
        long owed = _open.Sum(static wager => wager.Close());
        _open.Clear();
        return owed;
    }

    /// <summary>Interrupts all rounds, and returns the gems that the caller must pay the player.</summary>
    public long BreakOff()
    {
        foreach (Wager wager in _open.Concat(_playing))
            wager.IsBrokenOff = true;
        _playing.Clear();
        return CloseAll();
    }

    public void RenewPromises() => _open.ForEach(static wager => wager.RenewPromise());

    /// <summary>Makes open wagers pay back their stakes, as a refund; the player gets no experience points for these rounds.</summary>
    public void ReturnStakes()
    {
        foreach (Wager wager in arePlaysParallel ? [Current!] : _open)
        {
            wager.Promise(wager.Stake);
            wager.IsExperienceDue = false;
        }
    }

    /// <summary>Call this before closing wagers, to keep free rounds without a result for later. Not after an error: they would fail again and again.</summary>
    public void KeepFreeRounds() => _open.ForEach(static wager => wager.WillUseFreeRound = false);

    /// <summary>Runs a step of a round. The step's code, also after its awaits, then belongs to this wager.</summary>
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

    /// <summary>Runs code that doesn't belong to the calling round, such as the start of the next one.</summary>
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

    /// <summary>Makes this wager <see cref="Current"/> during an analytics report, which reads the bet from there.</summary>
    public void Report(Wager wager, Action report)
    {
        _reported = wager;
        Guard.Run(report, "the report of a round");
        _reported = null;
    }
}
