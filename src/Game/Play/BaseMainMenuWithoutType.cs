// What everybody may ask of a game's main screen without knowing the game.
using Orvel.Ui;

namespace Orvel.Play;

public abstract class BaseMainMenuWithoutType : BaseMenu
{
    private CancellationTokenSource? _untilBreakOff;

    /// <summary>Starts loading what the machine needs. Called once at the start of the program.</summary>
    public abstract void LoadMachineData();

    /// <summary>A round is in progress.</summary>
    public bool IsGameRunning { get; private protected set; }

    /// <summary>The bet of the running round, whatever the control panel shows by now. Wins are multiples of it.</summary>
    public abstract long RoundBet { get; }

    /// <summary>The last round was a free one, for a rewarded video.</summary>
    public abstract bool IsPlayedWithRewardedAds { get; }

    /// <summary>The multiplier that the running round has reached.</summary>
    public virtual float LastMultiplier => 0;

    /// <summary>What the running round would pay now.</summary>
    public virtual long CurrentReward => 0;

    /// <summary>Cancelled when a round is next broken off or refunded, or the screen is left.</summary>
    internal CancellationToken UntilBreakOff => (_untilBreakOff ??= CancellationTokenSource.CreateLinkedTokenSource(Lifetime)).Token;

    private protected void CancelUntilBreakOff()
    {
        using CancellationTokenSource? ended = _untilBreakOff;
        _untilBreakOff = null;
        Guard.Run(() => ended?.Cancel(), "the code of a round that was broken off");
    }
}
