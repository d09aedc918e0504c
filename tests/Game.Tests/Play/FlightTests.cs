// The multiplier of a flight follows its curve and stops at the crash point.
using Orvel.Engine.Hosting;
using Orvel.Play.Flight;
using Orvel.Ui.Animations;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Flies a multiplier display in a bare headless host, without the rest of the game. The
/// constructor puts machine, display and crash mark into one scene object and records each reported
/// value. The flights climb in a straight line from 1 to 10 in 4 seconds, so the value after t
/// seconds is 1 + 9t / 4, from which the expected times and values follow.
/// </summary>
public sealed class FlightTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };
    private readonly MultiplierController _display = new() { Text = new Digits(100), CrashMark = new SceneObject("Gone") };
    private readonly Machine _machine;
    private readonly List<float> _values = [];

    public FlightTests()
    {
        _machine = new Machine { MultiplierController = _display };
        Scene.Root.Add(new SceneObject("Flight") { Components = { _machine, _display, _display.Text }, Children = { _display.CrashMark } });
        _display.OnMultiplierUpdated += _values.Add;
    }

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// A target of 5.5 is reached after 4.5 / 9 of 4 seconds, which is 2. A target of 1 crashes at
    /// once, and 12 lies beyond the curve, so the flight ends at 10 after 4 seconds.
    /// </summary>
    [Theory]
    [InlineData(5.5f, 2, "5.50x")]
    [InlineData(1, 0, "1.00x")]
    [InlineData(10, 4, "10.00x")]
    [InlineData(12, 4, "10.00x")]
    public void ItClimbsUntilTheCrashPointOrTheEndOfTheCurve(float target, float seconds, string shown)
    {
        Assert.Equal(seconds, _machine.Fly(target), 0.001f);
        double start = Time.Game;
        _host.StepUntil(() => _display.CrashMark!.Active);
        // The upper bound leaves 0.05 seconds for the frame in which the crash is noticed.
        Assert.InRange(Time.Game - start, seconds - 0.001, seconds + 0.05);
        Assert.Equal((shown, _display.FlyAwayColor, 0), (_display.Text.Text, _display.Text.Color, _display.GetFlightTime()));
        // Equal to its sorted self, so the value never fell during the climb.
        Assert.Equal(_values.Order(), _values);
        Assert.Equal((Math.Min(target, 10), false), (_values[^1], _machine.CanCashOut));

        // About 3 seconds after the crash the display clears itself and reports a 0, ready for
        // another flight.
        _host.Step(3.1);
        Assert.Equal(("", false, 0), (_display.Text.Text, _display.CrashMark!.Active, _values[^1]));
    }

    [Fact]
    public void ACashOutReadsThePresentValueAndABrokenFlightIsSilent()
    {
        _machine.Fly(9);
        _host.Step(2);
        // With a target of 9 the flight is still on at 2 seconds and stands at 1 + 4.5.
        Assert.Equal(5.5f, _display.CalculateMultiplier(_display.GetFlightTime()), 0.05f);
        Assert.Equal(_display.Text.Text, MultiplierController.MultiplierText(_machine.CashOut()));
        _machine.BreakOff();
        // Drops the values so far, so the count of 0 below covers just the time after the break.
        // Six seconds would have been enough for the crash at 9.
        _values.Clear();
        _host.Step(6);
        Assert.Equal((false, "", 0), (_machine.IsRunning, _display.Text.Text, _values.Count));
    }

    [Fact]
    public void AFlightWaitsWhileThePlayerIsAway()
    {
        _machine.Fly(9);
        _host.Step(1);
        float left = _display.Value;
        // Without focus 10 seconds pass, far more than the flight needs, yet the value stays and a
        // cash-out is still possible. Afterwards it goes on from 1 second, reaching 5.5 at 2.
        Runtime.Current.Scene.SetFocus(false);
        _host.Step(10);
        Assert.Equal((left, true), (_display.Value, _machine.CanCashOut));
        Runtime.Current.Scene.SetFocus(true);
        _host.Step(1);
        Assert.Equal(5.5f, _display.Value, 0.1f);
    }

    private sealed class Machine : BaseFlightMachine
    {
        public float Fly(float target)
        {
            // The evenly spaced points make the curve a straight line. Config has to be set before
            // StartEvaluate and CalculateTargetTime, which work from it.
            Config = new FlightConfig(target, 10, 4, 1) { EaseCurve = TweenUtils.GetCustomCurve([1, 2, 3, 4], 4) };
            StartEvaluate();
            return CalculateTargetTime();
        }
    }
}
