// One stake on its way to its payout. While it is open, the account remembers what it would pay if everything ended now.
namespace Orvel.Play;

public sealed class Wager
{
    internal Wager() { }

    /// <summary>What wins are multiples of, whatever the control panel shows by now.</summary>
    public long Bet { get; internal set; }

    /// <summary>A video brought it: nothing was spent.</summary>
    public bool IsRewarded { get; internal set; }

    /// <summary>The gems that the player has put in.</summary>
    public long Stake { get; private set; }

    /// <summary>What it pays when it is broken off: the stake, until something is promised.</summary>
    public long Owed { get; private set; }

    /// <summary>Not paid yet. A wager is paid once: by its finish, or when it is broken off.</summary>
    public bool IsOpen { get; private set; } = true;

    /// <summary>False while chips are still being placed.</summary>
    internal bool IsStarted { get; set; }

    /// <summary>The game's code for it is under way.</summary>
    internal bool IsPlaying { get; set; }

    /// <summary>The outcome is drawn: this is what it pays when it is broken off, 0 for a loss. A later promise replaces it.</summary>
    public void Promise(long win)
    {
        if (!IsOpen)
            return;
        win = Math.Max(0, win);
        OwedGems.Change(win - Owed);
        Owed = win;
    }

    internal void ChangeStake(long by)
    {
        Stake += by;
        Promise(Owed + by);
    }

    /// <summary>Returns what was owed; from now on that is the caller's to pay.</summary>
    internal long Close()
    {
        long owed = Owed;
        Promise(0);
        IsOpen = false;
        return owed;
    }
}
