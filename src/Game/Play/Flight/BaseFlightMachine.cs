// A machine whose multiplier climbs along a curve until the drawn crash point.
using Orvel.Ui.Animations;

namespace Orvel.Play.Flight;

public abstract class BaseFlightMachine : BaseMachine
{
    public required MultiplierController MultiplierController { get; init; }

    /// <summary>Set before each flight.</summary>
    public FlightConfig Config { get; protected set; } = null!;

    public override void BreakOff()
    {
        base.BreakOff();
        ResetEvaluate();
    }

    protected void StartEvaluate()
    {
        IsRunning = true;
        MultiplierController.Evaluate(Config.TargetMultiplier, Config.EndMultiplier, 0, Config.TotalFlyDuration, Config.CompletionDelay, Config.EaseCurve, Config.StartMultiplier);
    }

    protected void ResetEvaluate() => MultiplierController.ResetMultiplier();

    /// <summary>Seconds from the start until the multiplier reaches the crash point.</summary>
    protected float CalculateTargetTime()
    {
        float range = Config.EndMultiplier - Config.StartMultiplier;
        float share = range == 0 ? 0 : Math.Clamp((Config.TargetMultiplier - Config.StartMultiplier) / range, 0, 1);
        return TweenUtils.FindInverseEase(Config.EaseCurve, share, Config.TotalFlyDuration);
    }

    protected void RaiseFlyAway() => new FlyAwayEvent(Config.TargetMultiplier).Raise();

    protected void RaiseFlightCompleted()
    {
        IsRunning = false;
        new FlightCompletedEvent().Raise();
    }
}
