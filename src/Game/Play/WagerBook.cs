// The wagers of one game: which is meant by the code that runs, and what is owed. It knows no scene and pays nothing: the screen credits what it returns.
namespace Orvel.Play;

/// <param name="arePlaysParallel">A play may begin before the last one has finished, and each stands alone.</param>
internal sealed class WagerBook(bool arePlaysParallel)
{
    private readonly List<Wager> _open = [];

    // The wagers for which the game's code is under way, whether they are paid or not.
    private readonly HashSet<Wager> _playing = [];

    // The wager whose code runs: the late end of a round that was broken off must not finish the next, nor one play another.
    private readonly AsyncLocal<Wager?> _own = new();
    private Wager? _reported;

    /// <summary>What isn't paid yet, the oldest first.</summary>
    public IReadOnlyList<Wager> Open => _open;

    /// <summary>The one that was taken last, paid or not.</summary>
    public Wager? Latest { get; private set; }

    /// <summary>The one that the running code means. A task that outlives its finished round, as one that deals the next card, goes on in the next.</summary>
    public Wager? Current => _reported ?? (arePlaysParallel || IsLeftOver ? _own.Value : null) ?? Latest;

    /// <summary>The code that runs belongs to a round that was broken off, and has waited without its token.</summary>
    public bool IsLeftOver => _own.Value is { IsBrokenOff: true };

    public bool IsAnyPlaying => _playing.Count > 0;

    public bool IsPlaying(Wager wager) => _playing.Contains(wager);

    /// <summary>The wager for the next stake: chips on a table and the turns of one run add up, a parallel play stands alone.</summary>
    public Wager GetOrOpen()
    {
        if (Latest is { IsOpen: true } open && !(arePlaysParallel && open.IsStarted))
            return open;
        _open.Add(Latest = new Wager());
        return Latest;
    }

    /// <summary>One more that cost nothing.</summary>
    public Wager Add(long bet, bool isRewarded)
    {
        _open.Add(new Wager { Bet = bet, IsRewarded = isRewarded, IsStarted = true });
        return _open[^1];
    }

    /// <summary>Returns what it owed.</summary>
    public long Close(Wager wager)
    {
        _open.Remove(wager);
        return wager.Close();
    }

    /// <summary>Returns what all of them owed.</summary>
    public long CloseAll()
    {
        long owed = _open.Sum(static wager => wager.Close());
        _open.Clear();
        return owed;
    }

    /// <summary>From now on what is left of their code has no say. Returns what they owed.</summary>
    public long BreakOff()
    {
        foreach (Wager wager in _open.Concat(_playing))
            wager.IsBrokenOff = true;
        _playing.Clear();
        return CloseAll();
    }

    public void RenewPromises() => _open.ForEach(static wager => wager.RenewPromise());

    /// <summary>The round owes its stake, whatever was promised, and brings no experience. A parallel play takes back only itself.</summary>
    public void ReturnStakes()
    {
        foreach (Wager wager in arePlaysParallel ? [Current!] : _open)
        {
            wager.Promise(wager.Stake);
            wager.EarnsExperience = false;
        }
    }

    /// <summary>A free round in which nothing is decided yet comes again, as a stake would come back.</summary>
    public void KeepFreeRounds() => _open.ForEach(static wager => wager.HoldsFreeRound = false);

    /// <summary>Runs a step of a round as its own: all that it awaits means this wager.</summary>
    public async Task RunAsync(Wager wager, Func<Task> step, Action<Exception> failed)
    {
        _own.Value = wager;
        _playing.Add(wager);
        try
        {
            await step();
        }
        catch (Exception error)
        {
            failed(error);
        }
        _playing.Remove(wager);
    }

    /// <summary>Runs what isn't any round's code, whichever call leads there: what follows one round, or begins another.</summary>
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

    /// <summary>A report reads the bet of its own wager, whichever is the latest.</summary>
    public void Report(Wager wager, Action report)
    {
        _reported = wager;
        Guard.Run(report, "the report of a round");
        _reported = null;
    }
}
