// The chart of a stock's price never runs backwards, and its axis shows round numbers.
using Orvel.Games.Nerve.DuridEzoroz;

namespace Orvel.Game.Tests.Games.Nerve.DuridEzoroz;

public sealed class ChartTests() : RestartableGame(OrvelApp.DuridEzoroz)
{
    [Fact]
    public void AWalkKeepsToItsBoundsAndEndsInTheDropUnlessABandCoversTheEnd()
    {
        Start();
        var chart = new StockTraderChartModel { MinMultiplier = -100, MaxMultiplier = 300 };
        Assert.Empty(ChartPointsGenerator.Generate(chart, 0, 24, 2));
        // A single point is the origin, without the final drop, and zero points give an empty
        // list.
        Assert.Equal([Vector2.Zero], ChartPointsGenerator.Generate(chart, 1, 24, 2));
        List<Vector2> points = ChartPointsGenerator.Generate(chart, 1000, 24, 2);
        // The last point is at 999 x 24. Its height of -600 is -300 % at a scale of 2, below the
        // minimum, so the check of the bounds leaves it out.
        Assert.Equal(new Vector2(999 * 24, -600), points[^1]);
        Assert.All(points[..^1], static point => Assert.InRange(point.Y, -200, 600));

        // Each band covers half of the 10 points. The second reaches the end, so the last point
        // stays inside it and there is no drop. Heights are doubled by the scale: 10 to 20 %
        // becomes 20 to 40.
        chart.Bands =
        [
            new() { DurationPercentage = 0.5f, MinMultiplier = 10, MaxMultiplier = 20 },
            new() { DurationPercentage = 0.5f, MinMultiplier = -40, MaxMultiplier = -30 },
        ];
        points = ChartPointsGenerator.Generate(chart, 10, 24, 2);
        Assert.All(points[1..6], static point => Assert.InRange(point.Y, 20, 40));
        Assert.All(points[6..], static point => Assert.InRange(point.Y, -80, -60));

        chart.Bands = [];
        // With all randomness at zero only the trend is left. A step is a quarter of the 400 %
        // range, 100 % or 200 in height, so the walk climbs to 600, is held there, and drops at
        // the end.
        chart.GeneratorSettings = new()
        {
            TrendFactor = 1,
            StepFraction = 0.25f,
            Volatility = 0,
            MomentumDamping = 0,
            MicroNoiseFraction = 0,
            EventProbability = 0,
        };
        Assert.Equal([0, 200, 400, 600, 600, -600], ChartPointsGenerator.Generate(chart, 6, 24, 2).Select(static point => point.Y));
    }

    [Fact]
    public void ThePointerStartsAtTheSecondPointNeverGoesBackTakesLongerOnSteepStretchesAndReachesTheEnd()
    {
        ChartPlaybackPlan flat = Plan(0);
        ChartPlaybackPlan steep = Plan(-900);
        Assert.Equal(4, flat.ScrollDuration, 0.001);
        // The points are 50 apart, so 50 is the second one. Halfway through the intro, the pointer
        // is midway between it and the middle of the window.
        Assert.Equal(50, flat.At(0).X);
        Assert.Equal((50 + ChartWindow.Width / 2) / 2, flat.At(flat.IntroDuration / 2).X, 0.01);
        Assert.True(steep.Duration > 1.5f * flat.Duration);
        float[] positions = [.. Enumerable.Range(0, 501).Select(i => steep.At(steep.Duration * i / 500).X)];
        // The positions equal their own sorted copy only if none of them is smaller than the one
        // before.
        Assert.Equal(positions.Order(), positions);
        Assert.True(Vector2.Distance(new Vector2(1000, -900), steep.At(steep.Duration)) < 0.1f);

        static ChartPlaybackPlan Plan(float end)
        {
            Vector2[] points = [.. Enumerable.Range(0, 21).Select(i => new Vector2(50 * i, i == 20 ? end : 0))];
            return new(new RawChartData([.. points], 21, 50, 4, 10));
        }
    }

    [Fact]
    public void TheAxisHasRoundNumbersThatReachTheMaximumAndFillTheWindow()
    {
        // Steps are rounded up to a rounder number, never down: 26 becomes 50.
        Assert.Equal([5, 50, 1100], ((int[])[3, 26, 1001]).Select(ChartAxis.CalculateNiceStep));
        Assert.Equal([300, 200, 100, 0, -100, -200, -300], ChartAxis.GetMarks(300, 2, 600));
        Assert.Equal([200, 100, 0, -100, -200], ChartAxis.GetMarks(0, 2, 600));
    }

    /// <summary>
    /// A stake of 100 returns 100 plus the percentage. At -100 nothing is left, and anything lower
    /// also gives 0, not a debt.
    /// </summary>
    [Theory]
    [InlineData(35, 135)]
    [InlineData(-40, 60)]
    [InlineData(-100, 0)]
    [InlineData(float.MinValue, 0)]
    public void TheStakeFollowsThePercentage(float percent, long reward) => Assert.Equal(reward, StockTraderRules.GetReward(100, percent));
}
