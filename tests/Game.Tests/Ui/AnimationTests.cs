/*
 * Checks how chained animations, shakes and a rect-driven scaler behave over time. xUnit builds a
 * new instance of the class for each case, so each gets its own host and scene, into which Add
 * puts a box. Time moves only when the host is stepped, which lets a test look just before and
 * just after a chosen moment.
 */
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Ui;
using Orvel.Ui.Animations;
using Orvel.Ui.Kit;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class AnimationTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(AdditionType.Join, 1)]
    [InlineData(AdditionType.Append, 2)]
    public void AChainedAnimationRunsWithOrAfterItsFirst(AdditionType type, double seconds)
    {
        var scale = new ScaleAnimation { Duration = 1 };
        var fade = new FadeAnimation { Duration = 1, FlowItems = [new(type, scale)] };
        SceneObject box = Add(fade, scale);
        Task playing = fade.Play(default);
        // Joined parts of one second end together at 1, appended ones at 2; the checks lie 0.1
        // before and 0.1 after that.
        _host.Step(seconds - 0.1);
        Assert.False(playing.IsCompleted);
        _host.Step(0.2);
        Assert.Equal((true, 1, 1), (playing.IsCompleted, box.Alpha, box.Scale.X));
    }

    [Fact]
    public void AWeakerShakeIsLeftOutAndEveryShakeEndsWhereItBegan()
    {
        SceneObject box = Add();
        box.Add(new ShakeController(box));
        foreach ((float strength, float seconds) in new[] { (10f, 5f), (30f, 0.5f), (20f, 5f) })
        {
            new ShakeRequestEvent(new ShakeModel { IsActive = true, Strength = strength, Duration = seconds }).Raise();
            _host.Step(0.1);
            Assert.NotEqual(new Vector2(50, 0), box.Position);
        }
        // The shake of 30 ran from 0.1 to 0.6 and the time is now 0.8. Being home shows that the
        // 20 was dropped and the 10 did not resume, though both asked for 5 seconds.
        _host.Step(0.5);
        Assert.Equal(new Vector2(50, 0), box.Position);
    }

    [Fact]
    public void AScalerWaitsForTheFirstChangeOfItsRect()
    {
        var target = new SceneObject("Target") { Size = new Vector2(100) };
        SceneObject box = Add(new ScalerByRectChange(target)).With(target);
        _host.Step();
        Assert.Equal(1, target.Scale.X);
        box.Size = new Vector2(400, 150);
        _host.Step();
        // The height gives 150 / 100 and the width 400 / 100; the smaller ratio wins.
        Assert.Equal(1.5f, target.Scale.X);
    }

    private static SceneObject Add(params Component[] components)
    {
        var box = new SceneObject("Box") { Size = new Vector2(200, 50), Position = new Vector2(50, 0) };
        foreach (Component component in components)
            box.Add(component);
        return Scene.Root.Add(box);
    }
}
