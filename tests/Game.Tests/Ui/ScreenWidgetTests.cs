// Folding menus, lists with shaded edges, and detecting a tap on the wrong button.
using Orvel.Engine.Hosting;
using Orvel.Ui.Kit;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class ScreenWidgetTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance for each test, so each one gets its own host, which
    /// Dispose ends.
    /// </summary>
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AFoldingMenuTurnsRoundWhereItIsAndTakesTapsOnlyWhenAllIsOut()
    {
        SceneObject toggle = Make.IconButton("menu", Look.Violet).At(100, 500), extra = new("Extra");
        SceneObject[] items = [.. Enumerable.Range(0, 3).Select(static i => Make.IconButton("gear", Look.Violet).At(100, 300 - 200 * i))];
        var menu = new ExpandableMenuButton { ToggleButton = toggle.Require<Button>(), MenuItems = items, ObjectsToActivate = [extra] };
        Scene.Root.Add(new SceneObject { Components = { menu }, Children = { extra, items, toggle } });
        // Folded, the items lie invisible on the toggle, whatever position they were given.
        Assert.All(items, item => Assert.Equal((toggle.Position, 0f, false), (item.Position, item.Alpha, extra.Active)));

        _host.Tap(toggle);
        _host.Step(0.2);
        // Part of the way out, the extra object is already active, but a tap where an item is hits
        // nothing yet.
        Assert.True(extra.Active && Input.HitTest(items[0].WorldPosition) == null);
        Vector2 reached = items[0].Position;
        menu.Toggle();
        _host.Step(0.08);
        // Folding must begin at the position reached; a menu that first jumped to its open state
        // would fail here.
        Assert.Equal(reached, items[0].Position);
        _host.Step(0.4);
        Assert.All(items, item => Assert.Equal((toggle.Position, false), (item.Position, item.Interactable)));

        menu.Toggle();
        _host.Step(0.4);
        // The third item was placed at 300 - 200 * 2 = -100, so it must be back there and take the
        // tap.
        Assert.Same(items[2], Input.HitTest(new Vector2(100, -100)));
        Assert.True(items[2] is { Interactable: true, Alpha: 1, Scale.X: 1 });
    }

    /// <summary>
    /// Position 1 is the top. Rows of 2000 in a view of 500 leave 1500 to scroll, so 0.995 is 7.5
    /// from the top and 0.015 is 22.5 from the bottom. Both still count as the end and get no
    /// shade.
    /// </summary>
    [Theory]
    [InlineData(1, false, true)]
    [InlineData(0.995f, false, true)]
    [InlineData(0.5f, true, true)]
    [InlineData(0.015f, true, false)]
    public void AListIsShadedWhereItGoesOn(float position, bool top, bool bottom)
    {
        SceneObject list = ShowList();
        list.Require<ScrollView>().VerticalPosition = position;
        var fades = list.Require<FadedVerticalScrollView>();
        Assert.Equal((top, bottom), (fades.FadeTop.Active, fades.FadeBottom.Active));
    }

    [Fact]
    public void OnlyAPressBesideAllThatIsExpectedIsReported()
    {
        SceneObject wanted = Scene.Root.Add(Make.Button("A", Look.Green));
        SceneObject other = Scene.Root.Add(Make.Button("B", Look.Green).At(0, 300));
        TouchExpectedItem watch = Scene.Root.Add(new TouchExpectedItem());
        int strays = 0;
        watch.SetUnexpectedCallback(() => strays += 100);
        // Replaces the first callback. If both were kept, each stray tap would add 101.
        watch.SetUnexpectedCallback(() => strays++);
        _host.Tap(other);
        // An empty entry among the expected objects must do no harm. The tap before this call
        // doesn't count, as nothing was expected yet.
        watch.SetExpected([null, wanted]);
        _host.Tap(wanted);
        Assert.Equal(0, strays);
        _host.Tap(other);
        _host.Tap(new Vector2(0, -700));
        watch.Enabled = false;
        _host.Tap(other);
        // Just the two taps after SetExpected that miss the wanted button count, not the one made
        // while the watch is disabled.
        Assert.Equal(2, strays);
    }

    // A view 500 high with twenty rows, each 100 high.
    private SceneObject ShowList()
    {
        SceneObject list = Make.List(600, 500, out SceneObject content, spacing: 0, padding: 0);
        content.Children.Add(Enumerable.Range(0, 20).Select(static _ => Make.Card(600, 100)));
        Scene.Root.Add(list);
        _host.Step(0.1);
        return list;
    }
}
