// Base of every game's main screen, for code that doesn't know the screen's type parameters.
using Orvel.Ui;

namespace Orvel.Play;

public abstract class BaseMainMenuWithoutType : BaseMenu
{
    private CancellationTokenSource? _untilBreakOff;

    /// <summary>Starts loading what takes long, such as Plinko's recorded falls; called once, when the program starts.</summary>
    public abstract void LoadMachineData();

    public bool IsGameRunning { get; private protected set; }

    /// <summary>The running round's bet, even if the control panel already shows another. Calculate wins only from this one.</summary>
    public abstract long RoundBet { get; }

    /// <summary>True if the latest round is a free one, earned by a rewarded video.</summary>
    public abstract bool IsPlayedWithRewardedAds { get; }

    /// <summary>The multiplier that the running round has reached so far.</summary>
    public virtual float LastMultiplier => 0;

    /// <summary>Gems that the player would get if they cashed out now.</summary>
    public virtual long CurrentReward => 0;

    /// <summary>Cancelled when a round is interrupted or refunded, or when the player leaves the screen.</summary>
    internal CancellationToken UntilBreakOff => (_untilBreakOff ??= CancellationTokenSource.CreateLinkedTokenSource(Lifetime)).Token;

    private protected void CancelUntilBreakOff()
    {
        using CancellationTokenSource? ended = _untilBreakOff;
        _untilBreakOff = null;
        Guard.Run(() => ended?.Cancel(), "the code of a round that was broken off");
    }
}
