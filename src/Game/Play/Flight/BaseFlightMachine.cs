// Base for crash games, whose multiplier climbs up to a crash point decided before the flight.
using Orvel.Ui.Animations;

namespace Orvel.Play.Flight;

public abstract class BaseFlightMachine : BaseMachine
{
    public required MultiplierController MultiplierController { get; init; }

    public FlightConfig Config { get; protected set; } = null!;

    /// <summary>True from the moment the multiplier starts until the cash-out or the crash.</summary>
    public bool CanCashOut { get; private set; }

    /// <summary>Returns the multiplier to pay, once per flight. The displayed one keeps climbing until <see cref="MultiplierController.Hold"/>.</summary>
    public float CashOut()
    {
        CanCashOut = false;
        return MultiplierController.Value;
    }

    public override void BreakOff()
    {
        base.BreakOff();
        ResetEvaluate();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        MultiplierController.Crashed += () => CanCashOut = false;
    }

    protected void StartEvaluate()
    {
        IsRunning = CanCashOut = true;
        MultiplierController.Evaluate(
            Config.TargetMultiplier, Config.EndMultiplier,
            startTime: 0, Config.TotalFlyDuration, Config.CompletionDelay,
            Config.EaseCurve, Config.StartMultiplier);
    }

    protected void ResetEvaluate()
    {
        CanCashOut = false;
        MultiplierController.ResetMultiplier();
    }

    /// <summary>Seconds from the start of the flight until the multiplier reaches the crash point.</summary>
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
