// A round's stake, and what the player gets if the round is interrupted.
namespace Orvel.Play;

public sealed class Wager
{
    // Saving a constantly changing win in every frame would be slow.
    private const double SecondsBetweenSaves = 0.25;

    private bool _isPromised;
    private Func<long>? _worth;

    internal Wager() { }

    /// <summary>The bet from which the round's win is calculated, even if the player selects another for the next round.</summary>
    public long Bet { get; internal set; }

    /// <summary>True for a free round, earned by a rewarded video: nothing was spent.</summary>
    public bool IsRewarded { get; internal set; }

    /// <summary>Gems spent on the wager, without those already settled or returned.</summary>
    public long Stake { get; private set; }

    /// <summary>Gems that the player gets if the round is interrupted now: the stake, until <see cref="Promise"/> sets a payout.</summary>
    public long Owed { get; private set; }

    /// <summary>True until the wager is settled: its win is paid, or its stake is lost or returned.</summary>
    public bool IsOpen { get; private set; } = true;

    /// <summary>False while the player is still placing chips on a table, before the round starts.</summary>
    internal bool IsStarted { get; set; }

    public bool IsInPlay => IsOpen && IsStarted;

    /// <summary>True after the round was interrupted: its remaining code can't pay anything.</summary>
    internal bool IsBrokenOff { get; set; }

    /// <summary>True if the round's result is decided, but the player hasn't received the experience for it yet.</summary>
    internal bool IsExperienceDue { get; set; }

    /// <summary>True for a free round until its result is decided, which uses it up.</summary>
    internal bool WillUseFreeRound { get; set; }

    /// <summary>Saves what the player gets if the round is interrupted from now on: 0 for a loss. Replaces the previous promise.</summary>
    public void Promise(long win)
    {
        if (!IsOpen)
            return;
        _worth = null;
        _isPromised = IsExperienceDue = true;
        UseFreeRound();
        Owe(win);
    }

    internal async Task KeepPromisingAsync(Func<long> worth, CancellationToken token)
    {
        Promise(worth());
        _worth = worth;
        while (IsOpen && _worth == worth)
        {
            await Frame.Delay(SecondsBetweenSaves, token);
            RenewPromise();
        }
    }

    internal void RenewPromise()
    {
        if (IsOpen && _worth != null)
            Owe(_worth());
    }

    internal void ChangeStake(long by)
    {
        Stake += by;
        if (!_isPromised)
            Owe(Stake);
    }

    /// <summary>Closes the wager, and returns what was promised. The caller must pay either that or the round's final win, never both.</summary>
    internal long Close()
    {
        long owed = Owed;
        UseFreeRound();
        Owe(0);
        IsOpen = false;
        return owed;
    }

    private void Owe(long gems)
    {
        gems = Math.Max(0, gems);
        OwedGems.Change(gems - Owed);
        Owed = gems;
    }

    private void UseFreeRound()
    {
        if (!WillUseFreeRound)
            return;
        // Clear this first, because the next line refreshes the control panel, which depends on it.
        WillUseFreeRound = false;
        FreeRounds.Use(Bet);
    }
}
