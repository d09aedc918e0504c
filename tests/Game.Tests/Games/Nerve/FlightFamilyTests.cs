// Code shared by games with a rising multiplier, such as Crash: colours, flight paths and odds.
using Orvel.Engine.Hosting;
using Orvel.Games.Nerve;
using Orvel.Play.Flight;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Games.Nerve;

public sealed class FlightFamilyTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    [Fact]
    public void PhasesBlendTheirColoursAndPulseBetweenTheirThresholds()
    {
        var phases = new PlanePhaseController(new MultiplierController { Text = new Digits(100) });
        phases.Setup(
        [
            new() { Threshold = 1, ColorHex = "no colour" },
            new() { Threshold = 2, PulseInterval = 0.5f, ColorHex = "#FF000080" },
            new() { Threshold = 5, ColorHex = "#0000FF" },
        ]);
        List<float> pulses = [], changes = [];
        float now = 0;
        phases.OnPulse += _ => pulses.Add(now);
        phases.OnPhaseChanged += _ => changes.Add(now);
        // Steps of 0.25 are exact in binary, so the recorded values can be compared without a
        // tolerance.
        for (; now <= 6; now += 0.25f)
            phases.ProcessMultiplier(now);

        // No pulse falls on a threshold: 1, 2 and 5 appear only among the changes.
        Assert.Equal([1.5f, 3, 4, 6], pulses);
        Assert.Equal([1, 2, 5], changes);
        // The configuration puts alpha last and SKColor puts it first, so #FF000080 becomes
        // 0x80FF0000. 3.5 lies halfway between 2 and 5, so each channel is the mean of red and
        // blue: alpha C0, red 80, blue 80. Below the first threshold the colour is white, and past
        // the last one it stays blue.
        Assert.Equal([SKColors.White, new(0x80FF0000), new(0xC0800080), SKColors.Blue], new[] { 0.5f, 2, 3.5f, 9 }.Select(phases.GetPhaseColor));
    }

    [Fact]
    public void APathEndsShortByItsFactorAndAMirroredTrailComesDownAgain()
    {
        var up = new FlightPathSettings(default, new Vector2(0, 100), EasingTypeY: EasingType.EaseInQuad);
        Assert.Equal(new Vector2(0, 25), (up with { Factor = new Vector2(1, 0.5f) }).At(1));
        // Resolution 2 gives the points at 0, one half and 1. EaseInQuad squares the time, so the
        // middle one is at 0.25 x 100 = 25.
        Assert.Equal([default, new(0, 25), new(0, 100)], new FlightPathController(up with { Resolution = 2 }, up, up).GetPath(FlightPathType.Takeoff));
        List<Vector2> points = [];
        FlightPathController.GetTrail(points, up with { End = new Vector2(0, 40) }, 30);
        Assert.Equal(
            (22, new Vector2(-30, 0), new Vector2(0, 40), new Vector2(30, 0)),
            (points.Count, points[0], points[10], points[^1]));
    }

    [Fact]
    public void AWideRangePaysTooMuchInItsMiddleAndALowOneStartsAtZero()
    {
        List<FlightData> ranges = [new(0.5f, 1, 0.81f), new(5, 10, 0.095f), new(10, 10, 0.095f)];
        // Stopping at 5 returns 0.19 x 5 = 0.95, and at 10 it returns 0.095 x 10 = 0.95. At 7.5,
        // half of the range from 5 to 10 still wins: (0.0475 + 0.095) x 7.5 = 1.06875.
        Assert.Equal([0.95, 1.06875], FlightReturns.Of(ranges, 1000, [5, 7.5f, 10], [100], Gems.Win).Select(static result => Math.Round(result.Share, 5)));

        var board = new FlightBoardModel { FlightData = ranges, MaxMultiplier = 8, MaxFlightDurationMs = 4000, EaseArray = [1] };
        // Range 2 asks for 10 but is capped at 8. The extra 1.5 is added after the cap, which
        // gives 9.5.
        Assert.Equal(
            (0, 8, 9.5f),
            (board.StartMultiplier, board.CreateFlight(2).TargetMultiplier, board.CreateFlight(2, 1.5f).TargetMultiplier));
    }
}
