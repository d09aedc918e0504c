// The jackpot booster: the worst slot pays as much as the best one for a while.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public sealed class JackpotController : BoardBooster
{
    private const float TextDelay = 0.33f;

    private readonly Timer _countdown;
    /// <summary>
    /// Holds what Restore needs to undo the jackpot; being non-null is also what IsRunning reports.
    /// </summary>
    private LastMaximizedSlot? _maximized;

    public JackpotController()
    {
        // When time runs out the jackpot leaves with an animation, whereas End removes it at once.
        _countdown = new Timer(0, 0, ShowElapsedTime, _ => Restore(isAnimated: true), TimeMode.GameTime) { ElapsedInterval = TickMs };
    }

    public override bool IsRunning => _maximized != null;

    protected override ITimedFeatureModel Config => Configs.JackpotModel;
    protected override long LastUsageTime => Account.LastJackpotUsageTime;

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<JackpotEarnedEvent>(_ => OnEarned());
    }

    protected override void OnDestroyed() => _countdown.Dispose();

    protected override void Begin(long durationMs, bool isNew)
    {
        // A second start changes nothing: the running jackpot keeps its slot and its remaining
        // time.
        if (IsRunning)
            return;
        // Takes the lowest multiplier from the slot's model among slots without an active bonus;
        // on a tie the first one wins. MinBy gives null when no slot is left.
        if (Slots.Where(static slot => !slot.BonusActive).MinBy(static slot => slot.Model.Multiplier) is not { } target)
        {
            Log.Error("No compatible slots found for jackpot");
            // Raised although nothing began, so listeners that wait for the jackpot's end still
            // get their signal.
            new JackpotClosedEvent().Raise();
            return;
        }
        // Slots with an active bonus count here, unlike in the search for the target.
        Slot best = Slots.MaxBy(static slot => slot.Multiplier)!;
        // Remove the shield, because a protected slot pays the shield's multiplier instead of the jackpot's.
        target.Shield?.Remove();
        // The slot's look must be saved before SetColor replaces it below. Only a new jackpot
        // passes the best slot, so a resumed one shows its crown in place without the jump.
        _maximized = new LastMaximizedSlot(target, target.Look, JackpotLights.Show(target, isNew ? best : null));
        target.EffectOverride = best.EffectType;
        target.SetMultiplierText(best.Multiplier, isAnimated: isNew, delay: TextDelay);
        target.SetColor(best.Look);
        _countdown.Start(durationMs);
    }

    protected override void End() => Restore(isAnimated: false);

    private void ShowElapsedTime(Timer timer) => _maximized?.Lights.ShowElapsedTime(timer.Progress);

    private void Restore(bool isAnimated)
    {
        (Slot slot, ButtonLook look, JackpotLights lights) = _maximized!;
        // Cleared before the event at the end, so a listener that asks IsRunning already gets
        // false.
        _maximized = null;
        // If the jackpot ends early, a countdown left running would call Restore again with
        // nothing to restore.
        _countdown.Stop();
        lights.Hide(isAnimated);
        slot.SetMultiplierText(slot.Model.Multiplier, isAnimated);
        slot.SetColor(look);
        slot.EffectOverride = null;
        new JackpotClosedEvent().Raise();
    }

    private sealed record LastMaximizedSlot(Slot Slot, ButtonLook OriginalLook, JackpotLights Lights);
}
