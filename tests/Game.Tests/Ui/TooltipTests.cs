/*
 * Checks when a tooltip appears, where its bubble goes and when it leaves. Each test asks the
 * tooltip manager for messages, advances the headless host's clock by hand and then counts the
 * tooltips found in the scene. A bubble hangs under its target in the tree, so it goes when the
 * target is destroyed.
 */
using Orvel.Engine.Hosting;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class TooltipTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    private static SceneObject Target(float x, float y) => Scene.Root.Add(new SceneObject("Target") { Size = new(100, 100), Position = new(x, y) });

    private static List<Tooltip> Shown => [.. Scene.FindAll<Tooltip>()];

    private static void Show(string message, SceneObject target, Tooltip.Placement side = Tooltip.Placement.Top, float seconds = 1) =>
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args(message, target, side, seconds));

    [Fact]
    public void AMessageIsShownOnceAtATimeAndAgainLater()
    {
        SceneObject target = Target(0, 0);
        Show("Soon", target);
        Show("Soon", target);
        Assert.Single(Shown);
        Assert.Same(target, Shown[0].Object.Parent);
        _host.Step(2);
        Assert.Empty(Shown);
        Show("Soon", target);
        Assert.Single(Shown);
    }

    [Fact]
    public void ItTakesTheNextSideThatFits()
    {
        // Y grows upwards, so a target this low leaves no room beneath it and the requested side
        // must give way.
        Show("Below the lowest button there is no room", Target(0, -880), Tooltip.Placement.BottomRight);
        Rect box = Shown[0].Object.Child("Bubble")!.WorldRect;
        Assert.True(box.Y >= Scene.Root.Rect.Y && box.X >= Scene.Root.Rect.X && box.Right <= Scene.Root.Rect.Right);
    }

    [Fact]
    public void NeitherATargetThatGoesNorABubbleTakenOverBlocksAMessage()
    {
        SceneObject gone = Target(0, 0), target = Target(0, 0);
        Show("Lost", gone);
        gone.Destroy();
        _host.Step(0.1);
        Show("Lost", target);
        Assert.Single(Shown);

        for (int i = 0; i < 20; i++)
            Show("Message " + i, target, seconds: 3);
        // With "Lost" still showing, 21 bubbles were wanted, so one was taken over.
        Assert.Equal(20, Shown.Count);
        Show("Lost", target, seconds: 3);
        Assert.Equal(20, Shown.Count);
        // A reused bubble must forget its old limit of 1 second: messages asking for 3 outlast
        // this step, but not the next.
        _host.Step(2);
        Assert.Equal(20, Shown.Count);
        _host.Step(2);
        Assert.Empty(Shown);
    }
}
