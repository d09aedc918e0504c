/*
 * Reads IsDead 1000 times for each probability and expects an exact count, e.g. 250 lost at 0.75,
 * because the steps come from a bag and not from independent draws.
 */
using Orvel.Engine.Hosting;
using Orvel.Games.Common.Roads;

namespace Orvel.Game.Tests.Games.Common;

public sealed class LaneModelTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0.75f, 250)]
    [InlineData(1, 0)]
    [InlineData(0, 1000)]
    public void ABagOfStepsHoldsExactlyItsShareOfLostOnes(float chance, int lost)
    {
        var lane = new LaneModel { Probability = chance };
        Assert.Equal(lost, Enumerable.Range(0, 1000).Count(_ => lane.IsDead));
    }
}
