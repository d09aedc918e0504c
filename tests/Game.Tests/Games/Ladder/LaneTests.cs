/*
 * Checks a single road lane in a headless scene, without a game around it: how many steps are
 * lost, and what the car does on safe, lost and protected ones. Show puts a built lane into the
 * scene and sets it up. The tests then send the car with HandleCarMove and step the host, because
 * the car needs time to move.
 */
using Orvel.Engine.Hosting;
using Orvel.Games.Ladder;
using Orvel.Games.Ladder.Road;

namespace Orvel.Game.Tests.Games.Ladder;

public sealed class LaneTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    private static Lane Show(SceneObject lane, bool isVertical = false)
    {
        Lane shown = Scene.Root.Add(lane).Require<Lane>();
        shown.Setup(new LaneModel { Multiplier = 1.5f }, null, isVertical, 1, new(0xFF000000), 0);
        return shown;
    }

    [Theory]
    [InlineData(0.75f, 250)]
    [InlineData(1, 0)]
    [InlineData(0, 1000)]
    public void A_deck_of_steps_holds_exactly_its_share_of_lost_ones(float chance, int lost)
    {
        var lane = new LaneModel { Probability = chance };
        // The count is exact and not just likely: with a chance of 0.75, 1000 reads of IsDead give
        // 250 losses.
        Assert.Equal(lost, Enumerable.Range(0, 1000).Count(_ => lane.IsDead));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_vehicle_stops_before_the_barrier_on_a_safe_step(bool isVertical)
    {
        Lane lane = Show(Lane.Build(isVertical), isVertical);
        Vehicle car = lane.Object.Find<Vehicle>()!;
        lane.HandleCarMove(willCollide: false, isRespawn: false);
        _host.Step(8);
        Assert.True(car.Object.Active && car.Front < car.Along(car.Barrier));
    }

    [Fact]
    public void A_lost_step_is_always_run_over_and_a_protected_one_never()
    {
        Lane lane = Show(Lane.Build());
        Vehicle car = lane.Object.Find<Vehicle>()!;
        // It is far behind the hero already.
        car.Object.LocalPosition = new(0, -400);
        // A crossing is a change from below zero to zero or above along the road. Jumping back to
        // the start doesn't count, so 1 means that the car ran over the place once.
        int crossings = 0;
        bool wasBefore = false;
        lane.HandleCarMove(willCollide: true, isRespawn: false);
        for (int i = 0; i < 100; i++)
        {
            _host.Step();
            bool isBefore = car.Along(car.Object) < 0;
            crossings += wasBefore && !isBefore ? 1 : 0;
            wasBefore = isBefore;
        }
        Assert.Equal(1, crossings);

        lane.ResetLane();
        // Active hay wins over willCollide: the same call that ran the hero over now stops before
        // the barrier.
        lane.SetGoldenHayState(GoldenHayState.Active);
        lane.HandleCarMove(willCollide: true, isRespawn: false);
        _host.Step(8);
        Assert.True(car.Front < car.Along(car.Barrier));
    }

    [Fact]
    public void The_variant_breaks_its_barrier_when_the_hero_is_run_over()
    {
        Lane lane = Show(FolwickLane.Build());
        SceneObject broken = lane.Object.Child("Broken")!;
        lane.HandleCarMove(willCollide: true, isRespawn: false);
        // The barrier breaks when the car gets there, not when the move is ordered.
        Assert.False(broken.Active);
        _host.Step(0.3);
        Assert.True(broken.Active);
        lane.ResetLane();
        Assert.False(broken.Active);
        lane.Clear(false);
        Assert.False(lane.Object.Active);
    }
}
