/*
 * Drives scrolling views with simulated taps, drags, wheel turns and time, and compares what they
 * show with what they report. The long lists reuse a few row objects, so their tests check which
 * index is bound to which object as well as where the rows lie. Pickers and paged views are tested
 * for where they come to rest after input. Results are read only after the host has stepped, since
 * layout and animations advance with its frames.
 */
using Orvel.Engine.Hosting;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

/// <summary>
/// The class acts as the reloader of its own lists, so it sees each row being bound.
/// </summary>
public sealed class ScrollingTests : IDisposable, IInfinityScrollReloader
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };
    /// <summary>
    /// Holds the indices of bound rows in the list tests and the selected indices reported in the
    /// picker tests. Tests clear it after setup when only later calls matter.
    /// </summary>
    private readonly List<int> _heard = [];

    public void Dispose() => _host.Dispose();

    void IInfinityScrollReloader.Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity) => _heard.Add(index);

    /// <summary>
    /// Rows of 95 end up 100 apart in the list, which is the step that the numbers in these tests
    /// rest on.
    /// </summary>
    private static SceneObject Row() => new() { Size = new(95), Components = { new InfinityBaseItem() } };

    private static InfinityScrollView Show(InfinityScrollView list, int count)
    {
        Scene.Root.Add(list.Build(600, 600));
        list.Setup(count);
        return list;
    }

    /// <summary>
    /// Works out from the rectangles which rows can be seen, then compares them with the list's own
    /// answer, with the number that fits and with the lookup by index.
    /// </summary>
    private static void AssertFillsItsView(InfinityScrollView list)
    {
        Rect view = list.Object.WorldRect;
        SceneObject[] seen = [.. list.Content.Children.Where(IsSeen)];
        Assert.Equal(list.GetVisibleIndices(), seen.Select(static row => row.Require<InfinityBaseItem>().Index).Order());
        // A view of 600 shows 6 rows, or 7 when the first and last are cut off.
        Assert.InRange(seen.Length, (int)(view.Height / 100), (int)(view.Height / 100) + 1);
        Assert.All(seen, row => Assert.Same(row, list.GetItem(int.Parse(row.Name["item_".Length..]))));

        bool IsSeen(SceneObject row)
        {
            Rect rect = row.WorldRect;
            // Compares strictly, so a row that only touches the edge isn't seen. Both axes are
            // checked, which lets this serve horizontal lists too.
            return row.Active && rect.Right > view.X && rect.X < view.Right && rect.Top > view.Y && rect.Y < view.Top;
        }
    }

    /// <summary>
    /// The last two numbers give the direction in which the content moves to reach higher indices.
    /// </summary>
    [Theory]
    [InlineData(InfinityType.Vertical, false, 0, 1)]
    [InlineData(InfinityType.Vertical, true, 0, -1)]
    [InlineData(InfinityType.Horizontal, false, -1, 0)]
    [InlineData(InfinityType.Horizontal, true, 1, 0)]
    public void ALongListHasFewRowsAndBindsOneForEachStep(InfinityType type, bool reversed, int x, int y)
    {
        InfinityScrollView list = Show(new()
        {
            Template = Row,
            InfinityScrollReloader = this,
            Type = type,
            VerticalType = (VerticalType)(reversed ? 1 : 0),
            HorizontalType = (HorizontalType)(reversed ? 1 : 0),
        }, 10_000);
        Assert.Equal([0, 1, 2, 3, 4, 5], list.GetVisibleIndices());
        _heard.Clear();
        list.ScrollRect.Shift(new Vector2(x, y) * 110);
        list.ScrollRect.Shift(new Vector2(x, y) * -110);
        // Eight objects hold rows 0 to 7 at first. Moving on by 110 pushes row 0 out, and its
        // object becomes row 8; moving back makes it row 0 again. Nothing else may be bound.
        Assert.Equal([8, 0], _heard);

        foreach (int index in (int[])[5000, 9999, 3])
        {
            list.SetScrollAnimated(index, 0.3f);
            _host.Step(0.4);
            Assert.Contains(index, list.GetVisibleIndices());
            AssertFillsItsView(list);
        }
        // Even after jumps to the middle, the end and back, eight objects serve all 10,000 rows.
        Assert.Equal(8, list.Content.Children.Count);
    }

    [Fact]
    public void AListStaysFilledWhenItsCountOrItsViewChanges()
    {
        InfinityScrollView list = Show(new() { Template = Row, InfinityScrollReloader = this }, 100);
        list.SetScroll(50);
        list.Setup(120, isRestartScroll: false);
        Assert.Contains(50, list.GetVisibleIndices());
        AssertFillsItsView(list);

        // The taller view needs 14 or 15 rows, more than before, so the list has to add objects by
        // itself.
        list.Object.Size = new Vector2(600, 1400);
        _host.Step();
        AssertFillsItsView(list);

        _heard.Clear();
        list.Setup(3, isRestartScroll: false);
        // The list stood near row 50, which no longer exists. It must go back to the start and
        // bind each remaining row exactly once.
        Assert.Equal([0, 1, 2], _heard);
        Assert.Equal([0, 1, 2], list.GetVisibleIndices());

        list.Setup(0);
        // Restarting an empty list must not fail, although there is no row to go to.
        list.RestartScroll();
        Assert.Null(list.GetItem(0));
        Assert.DoesNotContain(list.Content.Children, static row => row.Active);
    }

    [Fact]
    public void FixedObjectsTakeSlotsBetweenTheRows()
    {
        SceneObject first = new() { Size = new(95) }, second = new() { Size = new(95) };
        InfinityScrollView list = Show(new() { Template = Row, InsertedObjects = [(2, first), (5, second)] }, 30);
        // The number beside a fixed object is the row it stands in front of, not its slot: the
        // second comes before row 5, but sits in slot 6 at -600 because the first already takes a
        // slot.
        Assert.Equal([0, -100, -300, -400, -500, -700], Enumerable.Range(0, 6).Select(index => list.GetItem(index)!.Position.Y));
        // 30 rows and 2 fixed objects make 32 slots of 100, hence 3200.
        Assert.Equal((-200, -600, 3200), (first.Position.Y, second.Position.Y, list.GetContentSize()));
        list.ScrollRect.Shift(new Vector2(0, 750));
        AssertFillsItsView(list);
    }

    [Fact]
    public void TheLastRowOfAGridShowsWhatIsLeftBelowTheCellsOfTheOthers()
    {
        InfinityScrollView list = Show(new()
        {
            Template = static () =>
            {
                var row = new InfinityScrollGridItem<Label>
                {
                    CellTemplate = static () => new() { Size = new(140, 80), Components = { new Label() } },
                };
                return new() { Size = new(600, 80), Components = { new GridLayout(), row } };
            },
        }, 0);
        list.Setup(ItemOrderType.FIRST_ROW_FIRST, 5, 140);
        // Four cells of 140 fit into the width of 600, with centres 150 apart. The fifth goes
        // below the first cell and isn't centred.
        Assert.Equal([[-225, -75, 75, 225], [-225]], [Places(0), Places(1)]);
        list.Setup(ItemOrderType.SPLIT_EVENLY, 5, 140);
        // Split evenly, five cells become 3 and 2, now 200 apart, and the second row keeps to the
        // columns of the first.
        Assert.Equal([[-200, 0, 200], [-200, 0]], [Places(0), Places(1)]);

        float[] Places(int row)
        {
            List<Label> cells = list.GetItem(row)!.Require<InfinityScrollGridItem<Label>>().GetItems(row, 5);
            // The cells get their positions in the layout of the next frame, so reading them
            // earlier would give old values.
            _host.Step();
            return [.. cells.Select(static cell => cell.Object.LocalPosition.X)];
        }
    }

    /// <summary>
    /// The view of 500 shows five rows of 100. Each text is its index plus one, which lets tests
    /// turn one into the other.
    /// </summary>
    private SnappyScrollPicker Picker(int count)
    {
        SnappyScrollPicker picker = Scene.Root.Add(SnappyScrollPicker.Build(260, 500, 100)).Require<SnappyScrollPicker>();
        picker.OnSelectedIndexChanged += _heard.Add;
        picker.Setup([.. Enumerable.Range(1, count).Select(static number => $"{number}")]);
        _host.Step();
        return picker;
    }

    /// <summary>
    /// Gives the text of the row centred at this height, or null if none is. Two rows at the same
    /// height make it throw, so overlapping rows are caught too.
    /// </summary>
    private static string? TextAt(float y) => Scene.FindAll<SnappyScrollPickerItem>()
        .SingleOrDefault(row => row.Object.Active && Math.Abs(row.Object.WorldRect.Center.Y - y) < 0.1f)?.Value;

    [Fact]
    public void APickerStartsInTheMiddleAndAnswersTapWheelAndDrag()
    {
        SnappyScrollPicker picker = Picker(6);
        Assert.Equal(("4", "3", "2", 2), (TextAt(100), TextAt(0), TextAt(-100), picker.SelectedIndex));
        _host.Tap(new Vector2(0, 190));
        // The rows lie 100 apart, so a tap at 190 hits the one at 200, two above the middle.
        Rests("5");
        for (int notch = 0; notch < 3; notch++)
        {
            Input.State.Wheel(default, 1);
            _host.Step();
        }
        Rests("2");
        _host.Drag(Vector2.Zero, new Vector2(0, 130), 1);
        // The drag leads from 2 past 1 to 6, so the values go round at their end.
        Rests("6");
        _host.Tap(Vector2.Zero);
        Rests("6");
        // Each move reports only the index it rests on: the values the wheel passes are left out,
        // and so is the tap on the row already chosen.
        Assert.Equal([4, 1, 5], _heard);

        void Rests(string text)
        {
            _host.Step(0.8);
            Assert.Equal((text, text), (picker.SelectedItem, TextAt(0)));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(8)]
    [InlineData(98)]
    public void AThrownPickerNeverRunsOutAndRestsOnWhatItReports(int count)
    {
        SnappyScrollPicker picker = Picker(count);
        // Starts at the selected index, because a picker with a single value may never report a
        // pass.
        int passed = picker.SelectedIndex;
        picker.OnPassed += index => passed = index;
        foreach (float by in (float[])[900, 900, -700])
        {
            _host.Drag(Vector2.Zero, new Vector2(0, by), 0.1);
            for (int frame = 0; frame < 150; frame++)
            {
                _host.Step();
                // Checked in each frame, as a gap might show only while the picker turns. With one
                // or two values, they must be repeated to fill five rows.
                Assert.True(picker.Object.Require<InfinityScrollView>().GetVisibleIndices().Count >= 5);
            }
            Assert.Equal((passed, picker.SelectedItem), (picker.SelectedIndex, TextAt(0)));
        }
        // Each of the three throws may report one selection at most, and none if it ends on the
        // value it began with.
        Assert.InRange(_heard.Count, 0, 3);
    }

    [Fact]
    public void ATurningPickerIsCaughtByAPressAndStoppedByTheGame()
    {
        SnappyScrollPicker picker = Picker(98);
        int passed = 0;
        picker.OnPassed += index => passed = index;
        // At rest, a tap at this height would choose the row there. While the picker turns, it
        // must only stop it, just like StopAndSnap.
        foreach (Action stop in (Action[])[() => _host.Tap(new Vector2(0, 200)), picker.StopAndSnap])
        {
            _host.Drag(Vector2.Zero, new Vector2(0, 500), 0.1);
            _host.Step(0.1);
            int caught = passed;
            stop();
            _host.Step(2);
            Assert.Equal((caught, $"{caught + 1}"), (picker.SelectedIndex, TextAt(0)));
        }

        picker.Setup([]);
        _host.Drag(Vector2.Zero, new Vector2(0, 500), 0.1);
        _host.Step(2);
        Assert.Equal((0, null, 0), (picker.SelectedIndex, picker.SelectedItem, _heard[^1]));
    }

    /// <summary>
    /// Builds a view one page wide, with a dot for each page and a button to go back. The pages
    /// themselves are null, as only their number matters here.
    /// </summary>
    private (ScrollPaging Paging, ScrollPagingPreview Preview) Pages(int count, bool wraps = false)
    {
        var paging = new ScrollPaging { Content = new SceneObject { Size = new(800 * count, 400) } };
        SceneObject dots = Scene.Root.Add(new SceneObject("Dots") { Position = new(0, -400), Size = new(1000, 60), Components = { new LinearLayout() } });
        var preview = new ScrollPagingPreview(paging, dots)
        {
            IsPreviewClickable = true,
            CanChangePageOnExtremities = wraps,
            LeftBtn = Scene.Root.Add(new SceneObject()).Add(new Button()),
        };
        Scene.Root.Add(new SceneObject("Pages") { Size = new(800, 400), Components = { paging, preview }, Children = { paging.Content } });
        paging.Setup(new SceneObject[count]);
        _host.Step();
        return (paging, preview);
    }

    /// <summary>
    /// The share is of 1080: -0.3 drags by 324 and turns the page, -0.2 drags by 216 and doesn't.
    /// Swipes beyond the first or last page stay there, and even one of 1728 turns just one page.
    /// </summary>
    [Theory]
    [InlineData(1, -0.3f, 2)]
    [InlineData(1, -0.2f, 1)]
    [InlineData(1, 0.3f, 0)]
    [InlineData(0, 0.3f, 0)]
    [InlineData(3, -0.3f, 3)]
    [InlineData(0, -1.6f, 1)]
    public void ALongSwipeTurnsAPageAlsoInAWideWindow(int from, float share, int to)
    {
        _host.Resize(1600, 900);
        ScrollPaging paging = Pages(4).Paging;
        paging.ChangeCurrentPage(from, true);
        _host.Drag("Pages", new Vector2(1080 * share, 0));
        _host.Step(0.6);
        Assert.Equal(to, paging.CurrentPageIndex);
        // Positions run from 0 to 1 over four pages, so page 2 lies at 2/3.
        Assert.Equal(to / 3f, paging.HorizontalPosition, 0.001f);
    }

    [Fact]
    public void DotsButtonsAndTheWheelTurnPagesAndAViewShownAgainHasOne()
    {
        (ScrollPaging paging, ScrollPagingPreview preview) = Pages(14);
        Assert.False(preview.LeftBtn!.Object.Active);
        _host.Tap(_host.Find("Dots").Children[12]);
        preview.LeftBtn.Click();
        Input.State.Wheel(default, 1);
        preview.ChangePageAnim();
        // The dot leads to page 12, the button to 11 and the wheel to 10. The automatic turn right
        // after that input does nothing; once 4.1 has passed, it goes on to page 11.
        Assert.Equal(10, paging.CurrentPageIndex);
        _host.Step(4.1);
        preview.ChangePageAnim();
        Assert.Same(PreviewItem.Selected, _host.Find("Dots").Children[11].Require<Image>().Override);

        paging.Object.Active = false;
        paging.Object.Active = true;
        _host.Step();
        Assert.Equal((0, 0), (paging.CurrentPageIndex, paging.HorizontalPosition));
        (paging, preview) = Pages(3, wraps: true);
        preview.ChangePage(-1);
        // With wrapping on, going back from page 0 leads to the last of the three.
        Assert.Equal(2, paging.CurrentPageIndex);
    }

    [Fact]
    public void AViewForCodeAloneFollowsNeitherDragNorWheel()
    {
        var view = new ProgrammaticOnlyScrollView { Content = new SceneObject { Size = new(600, 5000) } };
        Scene.Root.Add(new SceneObject("Tower") { Size = new(600), Components = { view }, Children = { view.Content } });
        view.VerticalPosition = 0.25f;
        _host.Drag("Tower", new Vector2(0, 300));
        Input.State.Wheel(default, 3);
        _host.Step(0.5);
        Assert.Equal(0.25f, view.VerticalPosition, 0.0001f);
    }

    /// <summary>
    /// After a drag the view waits for the interval, then is disabled while it glides back. With an
    /// interval of 0 it is therefore disabled at once.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void AViewReturnsToWhereTheFirstDragBegan(float interval)
    {
        var view = new NoWheelScrollView { Content = new SceneObject { Size = new(600, 5000), Position = new(0, 70) } };
        var controller = new ScrollController(view) { Interval = interval };
        Scene.Root.Add(new SceneObject("Road") { Size = new(600), Components = { view, controller }, Children = { view.Content } });
        _host.Drag("Road", new Vector2(0, 300));
        Assert.Equal((true, interval > 0), (controller.IsScrolling, view.Enabled));
        _host.Drag("Road", new Vector2(0, 300));
        _host.Step(interval + 0.6);
        Input.State.Wheel(default, 3);
        _host.Step(0.5);
        // The second drag starts away from 70, yet 70 is where the view must return. The wheel
        // turn just before must not move it either.
        Assert.Equal((false, true, 70), (controller.IsScrolling, view.Enabled, view.Content.Position.Y));
    }
}
