// A scrollable list of boards that scrolls to the selected board.
using Orvel.Ui.Layout;

namespace Orvel.Ui.Selection;

/// <summary>
/// Build creates the clipped view, its list and the selector. Setup sizes the list and jumps to the
/// selected board when the number of boards changes, and later BoardIndexChangedEvents scroll there
/// with an animation.
/// </summary>
public sealed class SlidingBoardSelector : BoardSelector
{
    private const float ItemHeight = 88, Margin = 85, ScrollSeconds = 0.5f;

    public required ScrollView ScrollRect { get; init; }

    public static SceneObject Build(float width = 354, float height = 300)
    {
        // Spans the view's width and hangs from its top edge, so a greater height extends the list
        // downwards.
        var list = new SceneObject("List")
        {
            AnchorMin = Vector2.UnitY,
            AnchorMax = Vector2.One,
            Pivot = new Vector2(0.5f, 1),
            Size = new Vector2(0, height),
        };
        var selector = new SlidingBoardSelector { ScrollRect = new ScrollView { Content = list } };
        SceneObject view = new SceneObject("View") { Clip = true, ClipRadius = 32 }.Stretch()
            .With(selector.Fill(list, NewItem, isVertical: true))
            .With(selector.ScrollRect);
        return Make.Well(width, height, 32, "Boards").With(view).With(selector);
    }

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        bool isNew = itemCount != ItemCount;
        // The list is never lower than this object, so a few boards still fill the view.
        if (isNew)
            ScrollRect.Content.SetHeight(Math.Max(Object.Size.Y, itemCount * ItemHeight + 2 * SlidingPiece.Padding));
        // Must run before Show, which relies on ItemCount and Items.
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        if (isNew)
            Show(selectedIndex, animate: false);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<BoardIndexChangedEvent>(OnBoardIndexChanged);
    }

    private void OnBoardIndexChanged(BoardIndexChangedEvent change) => Show(change.Index, animate: true);

    private void Show(int index, bool animate)
    {
        // An index outside the list, such as -1, leaves the scroll position alone.
        if (index >= 0 && index < ItemCount)
            ScrollRect.ScrollToItem(Items[index].Object, Margin, animate, ScrollSeconds, reverseArrangement: true);
    }
}
