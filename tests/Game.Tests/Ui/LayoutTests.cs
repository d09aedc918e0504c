/*
 * Checks the arithmetic behind layouts and movement: grid shapes, margins, scroll positions,
 * places on a circle, curves and the timing of the hint hand. The pure calculations are compared
 * with numbers worked out by hand. Those that need objects build them in the headless scene, and
 * only the hand needs time to be stepped.
 */
using Orvel.Engine.Hosting;
using Orvel.Ui.Animations;
using Orvel.Ui.Layout;

namespace Orvel.Game.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The last number is rows times columns less the items: 7 items in 3 by 3 leave 2 cells empty.
    /// Even a single item gets two rows.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 1, 1)]
    [InlineData(2, 2, 1, 0)]
    [InlineData(3, 2, 2, 1)]
    [InlineData(7, 3, 3, 2)]
    [InlineData(12, 3, 4, 0)]
    [InlineData(25, 5, 5, 0)]
    public void ItemsAreDividedIntoAShapeNearASquare(int items, int rows, int columns, int empty) =>
        Assert.Equal((rows, columns, empty), RectTransformUtils.CalculateBestDivision(items));

    [Fact]
    public void TheMarginsOfAStretchedRectAreCountedInwards()
    {
        SceneObject rect = Scene.Root.Add(new SceneObject { Size = new(600, 400) }).Add(new SceneObject { Pivot = new(0, 1) });
        rect.Stretch();
        rect.SetStretchMargins(new StretchMargins(10, 20, 30, 40));
        // 600 - 10 - 20 = 570 and 400 - 30 - 40 = 330: the first two margins are horizontal, the
        // last two vertical. The pivot in a corner shows that the result does not rely on a
        // centred one.
        Assert.Equal((570, 330), (rect.Width, rect.Height));
        Assert.Equal(new StretchMargins(10, 20, 30, 40), rect.GetStretchMargins());
    }

    [Fact]
    public void AListScrollsToAnItemAndStaysWhenItIsSeenAsAWhole()
    {
        var content = new SceneObject { Size = new(300, 1000), AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
        var scroll = new ScrollView { Content = content };
        Scene.Root.Add(new SceneObject { Size = new(300, 400), Components = { scroll }, Children = { scroll.Content } });
        SceneObject item = scroll.Content.Add(new SceneObject { Size = new(300, 100), Pivot = new(0.5f, 1), Anchor = new(0.5f, 1), Position = new(0, -600) });
        scroll.ScrollToItem(item, animate: false, reverseArrangement: true);
        // The content of 1000 can move 600 in a view of 400. The item spans 600 to 700 from the
        // top, so its end meets the view's end at 700 - 400 = 300. Position 1 is the top, which
        // makes this 0.5.
        Assert.Equal(1 - 300f / 600, scroll.VerticalPosition, 3);
        scroll.Content.Size = new(300, 200);
        scroll.ScrollToItem(item, animate: false);
        // Content of 200 fits into the view, so there is nothing to scroll and the list rests at
        // the top.
        Assert.Equal(1, scroll.VerticalPosition);
    }

    [Fact]
    public void AnglesOnACircleKeepTextsUpright()
    {
        Assert.Equal([-90, 0, -270], new float[] { 90, 180, 270 }.Select(CircularLayoutUtils.GetReadableRotation));
        CircularLayoutLocation second = CircularLayoutUtils.GetLocation(1, 4, 100, 0, 0);
        Assert.Equal(90, second.Angle);
        // Angle 90 lies at x = 100, so angles are counted from the vertical, not from the x axis.
        Assert.Equal(100, second.AnchoredPosition.X, 3);
    }

    [Fact]
    public void ACurveIsMadeOfPointsAndAnswersWhenItReachesAValue()
    {
        Curve curve = TweenUtils.GetCustomCurve([1, 3, 2], 3);
        // Key 2 holds the value 3, as a start key comes before the given points. With keys 1 apart
        // the slope in is 3 - 1 = 2 and the slope out 2 - 3 = -1.
        Assert.Equal(2, curve.Keys[2].InTangent, 4);
        Assert.Equal(-1, curve.Keys[2].OutTangent, 4);
        // A straight line reaches 0.25 after a quarter of its length, and a quarter of 8 is 2.
        Assert.Equal(2, TweenUtils.FindInverseEase(Curve.Through(Vector2.Zero, Vector2.One), 0.25f, 8));
    }

    [Fact]
    public void TheHandTapsForAsLongAsAHintLastsAndHides()
    {
        SceneObject hand = Scene.Root.Add(new SceneObject());
        Sequence hint = HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, hand, default, new Vector2(40, 50), 0, 0, willBeClosed: true);
        Assert.Equal(3.12, hint.Duration, 2);
        _host.Step(1);
        Assert.Equal(new Vector2(40, 50), hand.WorldPosition);
        // Together with the first second this makes 3.2, just past the 3.12 of the hint.
        _host.Step(2.2);
        Assert.False(hand.Active);
    }
}
