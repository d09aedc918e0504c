// What shield, gate and jackpot share: they stand on the board for a time, and come back for the rest of it after an interruption.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public abstract class BoardBooster : OrvelBehaviour
{
    /// <summary>Rings and overlays follow their countdown in steps of so many milliseconds.</summary>
    public const double TickMs = 100;

    private bool _isInterrupted = true;

    /// <summary>From its first sign on the board to its last: for so long the board must stay what it is.</summary>
    public abstract bool IsRunning { get; }

    protected BasePlinkoMachine Machine => field ??= Object.FindAbove<BasePlinkoMachine>()!;
    protected IReadOnlyList<Slot> Slots => Machine.SlotController.SpawnedSlots;

    protected abstract ITimedFeatureModel Config { get; }
    protected abstract long LastUsageTime { get; }

    /// <param name="isNew">It was just earned; otherwise it goes on after another screen, another board or the end of the program.</param>
    protected abstract void Begin(long durationMs, bool isNew);

    /// <summary>Leaves the board at once, as it was found.</summary>
    protected abstract void End();

    /// <summary>On a board that is still being put up it begins as soon as that stands.</summary>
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
