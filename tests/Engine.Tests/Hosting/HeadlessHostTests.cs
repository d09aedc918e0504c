/*
 * Checks the headless host itself: tapping objects by name, turning logged errors into exceptions,
 * and the order in which games end and start. Requests such as Host.SwitchGame and Frame.Post take
 * effect in the next Step, so the tests compare the state before and after it.
 */
using Orvel.Engine.Hosting;

namespace Orvel.Engine.Tests.Hosting;

public sealed class HeadlessHostTests
{
    private sealed class Tap(Action tapped) : Component, IClickHandler
    {
        public void OnClicked(Pointer pointer) => tapped();
    }

    [Fact]
    public void ObjectsAreTappedByNameUnlessSomethingCoversThem()
    {
        int taps = 0;
        // With FailOnErrors, an error during a step makes Step throw, which the last part of the
        // test relies on.
        using var host = new HeadlessHost { FailOnErrors = true };
        // Has the same name as the real button and comes first in the scene, so the search must
        // pass over objects under an inactive parent.
        Scene.Root.Add(new SceneObject("Hidden") { Active = false, Children = { new SceneObject("Play") } });
        var button = new SceneObject("Play") { Size = new(100, 100), Components = { new Tap(() => taps++) } };
        Scene.Root.Add(new SceneObject("Menu") { Size = new(400, 400), Children = { button } });
        host.Tap("Play");
        host.Tap("Menu/Play");
        Assert.Equal(2, taps);
        // Added last and larger than the menu, so it takes the input at the button's place. The
        // tap must fail and name what is in the way.
        Scene.Root.Add(new SceneObject("Scrim") { Size = new(999, 999), CatchesInput = true });
        Assert.Contains("Scrim", Assert.Throws<InvalidOperationException>(() => host.Tap("Play")).Message);
        Frame.Post(() => throw new InvalidOperationException("broken"));
        Log.MinimumLevel = LogLevel.Exception + 1;
        Assert.Contains("broken", Assert.Throws<InvalidOperationException>(() => host.Step()).Message);
        Log.MinimumLevel = LogLevel.Warning;
    }

    /// <summary>
    /// Notes both callbacks under the game's name, so one list shows the order across two games.
    /// </summary>
    private sealed class Saver(List<string> calls, string name) : Component
    {
        protected override void OnQuitting() => calls.Add(name + " quits");
        protected override void OnDestroyed() => calls.Add(name + " ends");
    }

    [Fact]
    public void OneGameEndsBeforeAnotherStartsAndTheProgramEndsWhenAsked()
    {
        List<string> calls = [];
        SceneObject Game(string name) => new(name) { Components = { new Saver(calls, name) } };
        using var host = new HeadlessHost(() => Scene.Root.Add(Game("first")));
        Runtime first = Runtime.Current;
        Host.SwitchGame(() => { calls.Add("other starts"); Scene.Root.Add(Game("other")); }, new RuntimeSettings());
        // The request alone changes nothing: the first game stays current until the step, so code
        // that asks for a switch can still finish in it.
        Assert.Same(first, Runtime.Current);
        host.Step();
        // The first game must quit and be destroyed completely before the other's start function
        // runs.
        Assert.Equal(["first quits", "first ends", "other starts"], calls);
        Host.Exit();
        host.Step(1);
        // Skips the three entries of the switch. Leaving the program gives the last game the same
        // two callbacks in the same order.
        Assert.Equal(["other quits", "other ends"], calls[3..]);
        Assert.True(host.HasExited);
        Assert.False(Runtime.IsRunning);
    }
}
