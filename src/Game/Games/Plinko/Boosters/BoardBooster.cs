// Base class of the shield, gate and jackpot boosters, which stay for a limited time.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public abstract class BoardBooster : OrvelBehaviour
{
    /// <summary>Milliseconds between two updates of a countdown on the board.</summary>
    public const double TickMs = 100;

    private bool _isInterrupted = true;

    // Total time away from the board when the booster was earned: only later absences prolong it.
    private long _awayMsWhenEarned;

    /// <summary>True while the booster is on the board. Meanwhile, the player can't choose another board or risk.</summary>
    public abstract bool IsRunning { get; }

    protected BasePlinkoMachine Machine => field ??= Object.FindAbove<BasePlinkoMachine>()!;
    protected IReadOnlyList<Slot> Slots => Machine.SlotController.SpawnedSlots;

    protected abstract ITimedFeatureModel Config { get; }
    protected abstract long LastUsageTime { get; }

    /// <param name="isNew">False if the booster only continues, such as after a restart of the game.</param>
    protected abstract void Begin(long durationMs, bool isNew);

    /// <summary>Removes the booster immediately and restores the board.</summary>
    protected abstract void End();

    /// <summary>Starts a booster that the player just earned, as soon as the board is ready.</summary>
    protected void OnEarned()
    {
        _awayMsWhenEarned = TimerManager.Instance.AwayMs;
        _isInterrupted = !Machine.IsReadyToUse;
        if (!_isInterrupted && Config.DurationMs > 0)
            Begin(Config.DurationMs, isNew: true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Machine.SlotsChanging += Interrupt;
    }

    protected override void OnUpdate()
    {
        if (!_isInterrupted || !Machine.IsReadyToUse)
            return;
        _isInterrupted = false;
        long passed = Time.UtcMilliseconds - LastUsageTime - (TimerManager.Instance.AwayMs - _awayMsWhenEarned);
        if (Config.Enabled && passed < Config.DurationMs)
            Begin(Config.DurationMs - passed, isNew: false);
    }

    private void Interrupt()
    {
        _isInterrupted = true;
        if (IsRunning)
            End();
    }
}
