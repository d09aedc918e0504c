// The gems staked on one round or play, until they are paid out. Meanwhile, the account stores what a crash would pay.
namespace Orvel.Play;

public sealed class Wager
{
    // Each promise is saved to disk, so a changing value is saved only this often.
    private const double SecondsBetweenPromises = 0.25;

    private bool _isPromised;
    private Func<long>? _worth;

    internal Wager() { }

    /// <summary>Wins are multiples of this bet. The control panel may already show another.</summary>
    public long Bet { get; internal set; }

    /// <summary>A free round, earned by a video: nothing was spent.</summary>
    public bool IsRewarded { get; internal set; }

    /// <summary>The gems the player has put in.</summary>
    public long Stake { get; private set; }

    /// <summary>Gems paid if the wager is broken off: the stake until the first promise, then only the promised amount.</summary>
    public long Owed { get; private set; }

    /// <summary>Not paid yet. A wager is paid only once: by its finish, or when it is broken off.</summary>
    public bool IsOpen { get; private set; } = true;

    /// <summary>False while chips are still being placed.</summary>
    internal bool IsStarted { get; set; }

    public bool IsInPlay => IsOpen && IsStarted;

    /// <summary>Broken off and paid: code that still runs for it has no effect.</summary>
    internal bool IsBrokenOff { get; set; }

    /// <summary>An outcome was decided, and the player hasn't received experience for it yet.</summary>
    internal bool EarnsExperience { get; set; }

    /// <summary>Uses one of the <see cref="FreeRounds"/>, which stays in the account until an outcome is decided.</summary>
    internal bool HoldsFreeRound { get; set; }

    /// <summary>Sets what the wager pays if it is broken off from now on; 0 for a loss. Replaces the last promise.</summary>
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

    /// <summary>Closes the wager and returns the gems it owed: the caller has to pay them.</summary>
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
