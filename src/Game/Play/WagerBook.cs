// Keeps track of all unpaid wagers, and of which wager each running round belongs to. Only calculates what is due to the player; the main screen
// pays it.
namespace Orvel.Play;

/// <param name="arePlaysParallel">True if several plays can run at once, each with its own wager.</param>
internal sealed class WagerBook(bool arePlaysParallel)
{
    private readonly List<Wager> _open = [];

    // Wagers of rounds whose async code is still running, even if the wagers are already paid.
    private readonly HashSet<Wager> _playing = [];

    // The wager that the running async code belongs to. Without it, code of an interrupted round that is still running could finish the next
    // round.
    private readonly AsyncLocal<Wager?> _own = new();
    private Wager? _reported;

    /// <summary>Wagers that aren't paid yet, oldest first.</summary>
    public IReadOnlyList<Wager> Open => _open;

    /// <summary>The wager opened last, even if it is already paid.</summary>
    public Wager? Latest { get; private set; }

    /// <summary>
    /// The wager that the running code may pay or finish. With parallel plays, this is the wager of the play that the code belongs to, otherwise
    /// the latest wager.
    /// </summary>
    public Wager? Current => _reported ?? (arePlaysParallel || IsLeftOver ? _own.Value : null) ?? Latest;

    /// <summary>
    /// True if the calling code belongs to an interrupted round. Such code keeps running if it awaits something without the round's cancellation
    /// token.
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

    /// <summary>
    /// Interrupts all rounds and closes their wagers, so that round code which is still running can't pay anything. Returns the gems that the
    /// caller must now pay to the player.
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
    /// Makes open wagers refund their stakes when they are closed, instead of paying a win, and grant no experience. With parallel plays, this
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

    /// <summary>
    /// Lets the player keep free rounds whose result isn't decided yet, so that they can be started again after leaving the game.
    /// </summary>
    public void KeepFreeRounds() => _open.ForEach(static wager => wager.HoldsFreeRound = false);

    /// <summary>Runs part of a round, such as a pick, and marks its code as belonging to this wager, even after an await.</summary>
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

    /// <summary>
    /// Runs code that doesn't belong to the current round, such as the start of the next round, even if the current round's code calls this.
    /// </summary>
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
    /// Runs code that sends an analytics report, with this wager as <see cref="Current"/>. Otherwise, the report could contain the bet of a
    /// newer wager.
    /// </summary>
    public void Report(Wager wager, Action report)
    {
        _reported = wager;
        Guard.Run(report, "the report of a round");
        _reported = null;
    }
}
