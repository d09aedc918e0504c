// One stake on its way to its payout. While it is open, the account remembers what it would pay if everything ended now.
namespace Orvel.Play;

public sealed class Wager
{
    // Each promise is a save: one in every frame would keep the disk busy.
    private const double SecondsBetweenPromises = 0.25;

    private bool _isPromised;
    private Func<long>? _worth;

    internal Wager() { }

    /// <summary>What wins are multiples of, whatever the control panel shows by now.</summary>
    public long Bet { get; internal set; }

    /// <summary>A video brought it: nothing was spent.</summary>
    public bool IsRewarded { get; internal set; }

    /// <summary>The gems that the player has put in.</summary>
    public long Stake { get; private set; }

    /// <summary>What it pays when it is broken off: the stake until the first promise, then only what is promised.</summary>
    public long Owed { get; private set; }

    /// <summary>Not paid yet. A wager is paid once: by its finish, or when it is broken off.</summary>
    public bool IsOpen { get; private set; } = true;

    /// <summary>False while chips are still being placed.</summary>
    internal bool IsStarted { get; set; }

    public bool IsInPlay => IsOpen && IsStarted;

    /// <summary>What is left of its code has no say any more.</summary>
    internal bool IsBrokenOff { get; set; }

    /// <summary>Something was decided in it for which the player has had no experience yet.</summary>
    internal bool EarnsExperience { get; set; }

    /// <summary>Its stake is one of the <see cref="FreeRounds"/>, which stays in the account until something is decided.</summary>
    internal bool HoldsFreeRound { get; set; }

    /// <summary>The outcome is drawn: this is what it pays when it is broken off, 0 for a loss. A later promise replaces it.</summary>
    public void Promise(long win)
    {
        if (!IsOpen)
            return;
        _worth = null;
        _isPromised = EarnsExperience = true;
        UseFreeRound();
        Owe(win);
    }

    internal async Task KeepPromisingAsync(Func<long> worth, CancellationToken token)
    {
        Promise(worth());
        _worth = worth;
        while (IsOpen && _worth == worth)
        {
            await Frame.Delay(SecondsBetweenPromises, token);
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

    /// <summary>Returns what was owed; from now on that is the caller's to pay.</summary>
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
        if (HoldsFreeRound)
            FreeRounds.Use(Bet);
        HoldsFreeRound = false;
    }
}
