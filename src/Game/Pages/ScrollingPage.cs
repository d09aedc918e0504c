// Page of the developers' gallery: number pickers, long lists and views that turn pages.
using Orvel.Ui;
using Orvel.Ui.Scrolling;
using static Orvel.Ui.GallerySheet;

namespace Orvel.Pages;

/// <summary>
/// Builds one sheet of scrolling controls: pickers, two long lists, pages and a strip of cards. The
/// two lists create their items from a template and get the texts through Reload, which works them
/// out from the index, so no list of 10,000 texts is stored. An instance holds no state, so Rows
/// and Grid can each create their own as the reloader.
/// </summary>
internal sealed class ScrollingPage : IInfinityScrollReloader
{
    private const int Cells = 250;
    private const float CellWidth = 140;

    [GalleryPage("scrolling")]
    private static SceneObject Page() => Build(start: null,
        Section("PICKERS: DRAG, THROW, WHEEL, TAP",
            Picker("Hundred", 98, Look.Gold),
            Picker("Ten", 8, Look.Green),
            Picker("Two", 2, Look.Accent(new(0xFF2A9DE0)))),
        Section("10.000 ROWS, AND A GRID", Rows(), Grid()),
        Section("PAGES", Pages()),
        Section("A VIEW THAT RETURNS", Returning()));

    /// <summary>
    /// Fills an item for the given index. A grid item holds a row of cells, so its first number is
    /// index times ItemPerRow plus 1: with 3 cells in a row, row 2 starts at 7. GetItems also gets
    /// the total, because the last row may not be full. In a plain list, index 0 shows "Row 1".
    /// </summary>
    void IInfinityScrollReloader.Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity)
    {
        if (baseItem is InfinityScrollGridItem<Label> row)
            foreach ((int column, Label cell) in row.GetItems(index, Cells).Index())
                cell.Text = $"{index * infinity.ItemPerRow + column + 1}";
        else
            baseItem.Object.Require<Label>().Text = $"Row {index + 1}";
    }

    private static SceneObject Picker(string name, int count, ButtonLook look)
    {
        SceneObject built = SnappyScrollPicker.Build(260, 520, 110, look).Out(out SnappyScrollPicker picker).Named(name);
        // The numbers start at 2, so a count of 98 gives 2 to 99, and a count of 2 gives 2 and 3.
        picker.Setup([.. Enumerable.Range(2, count).Select(static number => $"{number}")]);
        return built;
    }

    private static SceneObject Card(float width, float height, string text = "") => Make.Card(width, height).With(new Label(text) { Size = 44, Weight = 800 });

    private static SceneObject Rows()
    {
        var list = new InfinityScrollView
        {
            Template = static () => Card(420, 84).With(new InfinityBaseItem()),
            InfinityScrollReloader = new ScrollingPage(),
            Spacing = 16,
        };
        // The order matters: list.ScrollRect is read for the fade after Build has run, and Setup
        // then fills the finished list.
        SceneObject built = list.Build(460, 360).Named("Rows").With(new FadedVerticalScrollView(list.ScrollRect));
        list.Setup(10_000);
        return built;
    }

    private static SceneObject Grid()
    {
        var list = new InfinityScrollView
        {
            Template = static () => Area(460, 84)
                .With(new GridLayout())
                .With(new InfinityScrollGridItem<Label> { CellTemplate = static () => Card(CellWidth, 84) }),
            InfinityScrollReloader = new ScrollingPage(),
            Spacing = 16,
        };
        SceneObject built = list.Build(460, 360).Named("Grid").With(new FadedVerticalScrollView(list.ScrollRect));
        // Takes the number of cells, where Rows passes a number of rows. CellWidth is also the
        // width of the template's cards, so the two must stay equal.
        list.Setup(ItemOrderType.FIRST_ROW_FIRST, Cells, CellWidth);
        return built;
    }

    private static SceneObject Pages()
    {
        const float PageWidth = 720;
        // Each card is 40 narrower than its page and starts 20 inside it. The second page runs
        // from 720 to 1440, and its card from 740 to 1420.
        SceneObject[] pages = [.. Enumerable.Range(0, 4).Select(static page => Card(PageWidth - 40, 170, $"Page {page + 1}").Left(20 + page * PageWidth))];
        var paging = new ScrollPaging { Content = Area(pages.Length * PageWidth, 200).With(pages) };
        SceneObject dots = Area(Width, 56).With(new LinearLayout { Vertical = false, Align = new Vector2(0.5f) }).Bottom(0);
        paging.Setup(pages);
        return Area(Width, 256,
            Window(paging, PageWidth, 200).Named("Pages").Top(0),
            dots,
            Make.IconButton("arrow-left", Look.Violet).Left(0, 28).Out(out Button left),
            Make.IconButton("arrow-right", Look.Violet).Right(0, 28).Out(out Button right))
            .With(new ScrollPagingPreview(paging, dots) { IsPreviewClickable = true, LeftBtn = left, RightBtn = right });
    }

    private static SceneObject Returning()
    {
        // A lane is 200 wide and holds a card of 184 with 8 free on both sides. The twelfth card
        // runs from 2208 to 2392, inside the road of 2400.
        IEnumerable<SceneObject> cards = Enumerable.Range(0, 12).Select(static lane => Card(184, 90, $"x{lane + 1}").Left(8 + 200 * lane));
        SceneObject road = Area(12 * 200, 110).With([.. cards]).Left(0);
        var view = new NoWheelScrollView { Content = road, Horizontal = true, Vertical = false };
        return Window(view, Width, 110).Named("Road").With(new ScrollController(view) { Interval = 1 });
    }

    /// <summary>
    /// Makes the visible frame of a scroll view. The content becomes a child that may be larger
    /// than the frame, and Clip hides what lies outside, so Content must be set before this call.
    /// </summary>
    private static SceneObject Window(ScrollView view, float width, float height) =>
        new() { Size = new Vector2(width, height), Clip = true, Components = { view }, Children = { view.Content } };
}
