// Many boards in a list that scrolls: the chosen one comes into view.
using Orvel.Services.Ads;
using Orvel.Ui.Layout;

namespace Orvel.Ui.Selection;

/// <summary>
/// Puts a vertical list of boards in a clipped scroll view and brings the chosen one into sight.
/// Setup fits the list's height to the number of boards and jumps to the selected one. While the
/// object is active, a BoardIndexChangedEvent scrolls smoothly to the new choice instead.
/// </summary>
public sealed class SlidingBoardSelector : BoardSelector
{
    private const float RowHeight = 88, Margin = 85, ScrollSeconds = 0.5f;

    public required ScrollView ScrollRect { get; init; }

    public static SceneObject Build(float width = 354, float height = 300)
    {
        SceneObject list = Make.Well(width, height, 32, "List").Top(0), loading = Make.Spinner(68);
        list.Pivot = new Vector2(0.5f, 1);
        Choice choice = list.Add(new Choice([], -1) { IsVertical = true });
        choice.Build();
        list.With(VideoButton(AdPlaces.board_selection_rewarded, loading, out var video), loading);
        var scroll = new ScrollView { Content = list };
        return new SceneObject("Boards") { Size = new Vector2(width, height), Clip = true, ClipRadius = 32, Children = { list } }
            .With(scroll).With(new SlidingBoardSelector { Choice = choice, RewardedButton = video, ScrollRect = scroll });
    }

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        bool isNew = itemCount != ItemCount;
        // A row takes 88, but the content is never lower than the view: in a view 300 high, 3
        // boards need 264 and get 300, while 5 get 440.
        if (isNew)
            ScrollRect.Content.SetHeight(Math.Max(Object.Height, itemCount * RowHeight));
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        // With an unchanged count there is no jump, so a mere refresh doesn't move the list from
        // here.
        if (isNew)
            Show(selectedIndex, animate: false);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Subscribe<BoardIndexChangedEvent>(OnBoardIndexChanged);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Unsubscribe<BoardIndexChangedEvent>(OnBoardIndexChanged);
    }

    private void OnBoardIndexChanged(BoardIndexChangedEvent change) => Show(change.Index, animate: true);

    private void Show(int index, bool animate)
    {
        // An index without an item, such as -1, leaves the scroll position alone.
        if (index >= 0 && index < ItemCount)
            ScrollRect.ScrollToItem(GetItem(index), Margin, animate, ScrollSeconds, reverseArrangement: true);
    }
}
