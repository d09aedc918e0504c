// Base class of the shield, gate and jackpot boosters, which stay on the board for a limited time, and resume after an interruption.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public abstract class BoardBooster : OrvelBehaviour
{
    /// <summary>Milliseconds between two updates of a countdown on the board.</summary>
    public const double TickMs = 100;

    private bool _isInterrupted = true;

    /// <summary>True while the booster shows anything on the board. During this time, the player can't change the board or the risk.</summary>
    public abstract bool IsRunning { get; }

    protected BasePlinkoMachine Machine => field ??= Object.FindAbove<BasePlinkoMachine>()!;
    protected IReadOnlyList<Slot> Slots => Machine.SlotController.SpawnedSlots;

    protected abstract ITimedFeatureModel Config { get; }
    protected abstract long LastUsageTime { get; }

    /// <param name="isNew">True if the player just earned the booster; false if it resumes, e.g. after another screen or a restart.</param>
    protected abstract void Begin(long durationMs, bool isNew);

    /// <summary>Removes the booster immediately and restores the board.</summary>
    protected abstract void End();

    /// <summary>Starts a booster that the player just earned. If the board isn't ready, the booster starts as soon as it is.</summary>
    protected void OnEarned()
    {
        _isInterrupted = !Machine.IsReadyToUse;
        if (!_isInterrupted && Config.DurationMs > 0)
            Begin(Config.DurationMs, isNew: true);
    }

    protected override void OnActivated() => Machine.SlotsChanging += Interrupt;

    protected override void OnDeactivated()
    {
        Machine.SlotsChanging -= Interrupt;
        Interrupt();
    }

    protected override void OnUpdate()
    {
        if (!_isInterrupted || !Machine.IsReadyToUse)
            return;
        _isInterrupted = false;
        long passed = Time.UtcMilliseconds - LastUsageTime;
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
