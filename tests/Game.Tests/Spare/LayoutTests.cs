// Layout helpers that no game uses yet.
using Orvel.Engine.Hosting;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Spare;

/// <summary>
/// Places rectangles under a shared parent and checks that layout helpers put them where they
/// should be and read back what was set. The parent stands off the centre of the scene, so a helper
/// that mixes up local and world coordinates gives a wrong result. Tweens and delayed layout move
/// on only when the host is stepped; the other checks hold right after the call.
/// </summary>
public sealed class LayoutTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };
    /// <summary>
    /// Must come after the host, as field initializers run in their written order and this one
    /// already needs the scene. Its edges are 300 and 200 from its centre, numbers that the tests
    /// below rely on.
    /// </summary>
    private readonly SceneObject _parent = Scene.Root.Add(new SceneObject { Size = new(600, 400), Position = new(50, 0) });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void CentresAndMarginsComeBackAsTheyWereSet()
    {
        SceneObject rect = _parent.Add(new SceneObject
        {
            Size = new(100, 60),
            Pivot = new(0, 1),
            Anchor = new(1, 0),
            Position = new(-30, 40),
            Scale = new(0.5f),
        });
        // Writing back what was just read must change nothing. The corner pivot, the corner anchor
        // and the half scale each shift the centre, so leaving one out in only one direction would
        // move the rect.
        rect.SetCenteredAnchoredPosition(rect.GetCenteredAnchoredPosition());
        Assert.Equal(new Vector2(-30, 40), rect.Position);

        rect.SetWorldCenter(new Vector2(10, 20));
        Assert.Equal(new Vector2(10, 20), rect.GetWorldCenter());

        rect.Stretch();
        rect.SetStretchMargins(new StretchMargins(10, 20, 30, 40));
        // The top is the third margin: 30 becomes 130 and the other three must stay. The step of
        // 0.3 seconds outlasts the tween of 0.2.
        rect.TweenTop(130, 0.2f);
        _host.Step(0.3);
        Assert.Equal(new StretchMargins(10, 20, 130, 40), rect.GetStretchMargins());
    }

    [Fact]
    public void ARectIsPlacedOverAnotherOneElsewhereInTheTree()
    {
        SceneObject target = _parent.Add(new SceneObject { Size = new(80, 20), Pivot = Vector2.Zero, Anchor = Vector2.One, Scale = new(2) });
        SceneObject reference = Scene.Root.Add(new SceneObject { Size = new(30, 30), Position = new(-200, 100), Pivot = Vector2.One });
        // The two have different parents, pivots, sizes and scales, so only their centres in world
        // coordinates can be made to agree.
        UIPlacementUtils.PlaceAtReference(target, reference);
        Assert.Equal(reference.GetWorldCenter(), target.GetWorldCenter());
    }

    [Theory]
    [InlineData(TextAnchor.UpperLeft, 0, 1)]
    [InlineData(TextAnchor.MiddleRight, 1, 0.5f)]
    [InlineData(TextAnchor.LowerCenter, 0.5f, 0)]
    public void APresetLaysAPointOfTheRectOnTheSameOneOfItsParent(TextAnchor preset, float x, float y)
    {
        SceneObject rect = _parent.Add(new SceneObject { Size = new(100, 60), Pivot = new(0.2f, 0.3f), Position = new(7, 9) });
        RectLayout before = RectLayout.Capture(rect);
        // With both flags, anchor and pivot become the same point, and that point of the rect
        // lands on the same point of the parent, whatever the position was before. UpperLeft is
        // (0, 1), as Y grows upwards. The size must not change.
        rect.ApplyAnchorPreset(preset, alsoSetPivot: true, alsoSetPosition: true);
        var point = new Vector2(x, y);
        Assert.Equal((point, point, new Vector2(100, 60)), (rect.Anchor, rect.Pivot, rect.GetSize()));
        Assert.Equal(_parent.GetPositionOnRect(point, true), rect.GetPositionOnRect(point, true));
        // The layout captured before the preset brings back all three values, including the anchor
        // of 0.5 that the rect had by default.
        before.ApplyTo(rect);
        Assert.Equal((new Vector2(7, 9), new Vector2(0.2f, 0.3f), new Vector2(0.5f)), (rect.Position, rect.Pivot, rect.Anchor));
    }

    [Fact]
    public void CornersGoWhereTheyAreSent()
    {
        SceneObject rect = _parent.Add(new SceneObject { Size = new(100, 60), Pivot = new(0.2f, 0.3f) });
        // Seen from its centre, the parent's upper left corner is at (-300, 200) and its lower
        // right one at (300, -200), so each corner of the rect must meet its counterpart in spite
        // of the uneven pivot.
        rect.SetLeftTopPosition(new Vector2(-300, 200));
        Assert.Equal(_parent.UpperLeftCorner(true), rect.UpperLeftCorner(true));
        rect.SetRightBottomPosition(new Vector2(300, -200));
        Assert.Equal(_parent.LowerRightCorner(true), rect.LowerRightCorner(true));
    }

    [Fact]
    public void AnItemThatIsScrolledAwayIsNotShowing()
    {
        var scroll = new ScrollView { Content = new SceneObject { Size = new(600, 1000), Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) } };
        _parent.Add(scroll);
        _parent.Add(scroll.Content);
        SceneObject item = scroll.Content.Add(new SceneObject { Size = new(600, 100), Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Position = new(0, -400) });
        // The item starts 400 below the top of the content, exactly where the view of 400 ends, so
        // it only touches the lower edge. That fails the second check; an offset of 1 is enough to
        // pass it.
        Assert.Equal((true, false), scroll.IsShowing(item));
        Assert.Equal((true, true), scroll.IsShowing(item, bottomOffset: 1));
    }

    [Fact]
    public void AListIsArrangedAFewFramesAfterItWasAskedTo()
    {
        var items = new SceneObject[] { new() { Size = new(100, 10) }, new() { Size = new(100, 10) } };
        SceneObject row = _parent.Add(new SceneObject { Size = new(600, 100), Components = { new LinearLayout() }, Children = { items[0], items[1] } });
        var trigger = _parent.Add(new LayoutRebuildTrigger(row) { DelayFrames = 2 });
        _host.Step();
        float distance = items[1].Position.X - items[0].Position.X;
        // Pushes an item out of line, so that the rebuild can be seen. After one frame the extra
        // 55 must still be there, and after two more it must be gone.
        items[1].Position += new Vector2(55, 0);
        trigger.Trigger();
        _host.Step();
        Assert.Equal(distance + 55, items[1].Position.X - items[0].Position.X);
        _host.Step();
        _host.Step();
        Assert.Equal(distance, items[1].Position.X - items[0].Position.X);
    }
}
