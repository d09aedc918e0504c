// The calendar of daily rewards, which starts over after the last day.
using Orvel.App.Models;
using Orvel.Ui;
using Orvel.Ui.Scrolling;

namespace Orvel.Meta.DailyReward;

/// <summary>Check the cooldown before opening this menu, because it always lets the player claim a day.</summary>
public sealed class DailyRewardMenu : BaseMenu, IInfinityScrollReloader
{
    /// <summary>
    /// Three cards of 286 take 858 of a row's 924, so a fourth wouldn't fit. RowHeight leaves 32
    /// between one row's cards and the next.
    /// </summary>
    private const float GridWidth = 924, CardWidth = 286, CardHeight = 330, RowHeight = 362;

    /// <summary>
    /// All days but the last, which has its own wide card below the scroll view. The length of this
    /// list is therefore also the index of the last day.
    /// </summary>
    private readonly List<DailyRewardDayItemData> _scrollDayItems = [];
    /// <summary>
    /// Shared by all cards, so it must be updated before any of them schedules its intro.
    /// </summary>
    private readonly DailyRewardAppearContext _appear = new();
    private readonly InfinityScrollView _scrollView;
    private readonly DailyRewardItem _lastDayRewardItem;
    private readonly SceneObject _sun = Make.Large("DailyReward/sun");

    private DailyRewardMenu()
    {
        _scrollView = new InfinityScrollView { Template = Row, InfinityScrollReloader = this, Spacing = 0 };
        DailyRewardItem.Build(GridWidth - 22, 290).Out(out _lastDayRewardItem);
    }

    public override MenuType MenuType => MenuType.DailyReward;

    public static void Register() => MenuTemplates.Add(MenuType.DailyReward, Build);

    /// <summary>Index of the next day to claim; 0 after the last day.</summary>
    public static int FindCurrentDay(int lastClaimed, int days) => lastClaimed >= 0 && lastClaimed < days - 1 ? lastClaimed + 1 : 0;

    /// <summary>
    /// Rows that appear while scrolling get the same timing object as the first ones, so they join
    /// the running intro instead of starting their own.
    /// </summary>
    public void Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity) =>
        ((DailyRewardRow)baseItem).SetData(index, _scrollDayItems, _appear);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        Subscribe<DailyRewardClaimedEvent>(OnDayRewardClaimed);
        List<DailyRewardDayModel> days = Configs.DailyRewardModel.GetCurrentSegment().Segment?.Days ?? [];
        // With 7 days, a last claimed index of 3 gives 4 as the current day, and 6 gives 0.
        int current = FindCurrentDay(Account.DailyRewardUsage.LastClaimedDayIndex, days.Count);
        _appear.CurrentSlotDayIndex = current;
        _appear.StaggerStartUnscaledTime = Time.Real + 0.1;
        _scrollDayItems.Clear();
        _lastDayRewardItem.Object.Active = days.Count > 0;
        foreach ((int index, DailyRewardDayModel model) in days.Index())
        {
            // Unlocked stands for a day already claimed: with 4 as the current day, index 2 gives
            // -2 and is Unlocked, and index 5 gives 1 and is Locked.
            DailyRewardState state = (index - current) switch
            {
                < 0 => DailyRewardState.Unlocked,
                0 => DailyRewardState.Current,
                > 0 => DailyRewardState.Locked,
            };
            if (index < days.Count - 1)
            {
                _scrollDayItems.Add(new DailyRewardDayItemData(model, index, state, index == current));
                continue;
            }
            _lastDayRewardItem.Setup(model, index, state);
            _lastDayRewardItem.ScheduleAppearAnimation(_appear);
        }
        _scrollView.Setup(ItemOrderType.SPLIT_EVENLY, _scrollDayItems.Count, CardWidth);
        // Scrolls to the row with the current day: at three cards per row, index 4 is in row 1.
        // The last day isn't in the list, so its index is lowered to that of the final small card.
        _scrollView.SetScroll(Math.Min(current, _scrollDayItems.Count - 1) / _scrollView.ItemPerRow);
        Tween.Kill(_sun);
        _sun.At(0, 440).MoveYTo(700, 0.7f).Ease(Ease.OutBack).Delay(0.1);
        // The hint waits until today's card has had time to appear and unlock, 1.24 seconds for
        // index 4. The sequence belongs to the menu, so OnBeforeHide can cancel it and no hint
        // appears after closing.
        new Sequence().Interval(_appear.CurrentSlotTotalSeconds).Real().For(this)
            .Done(() => TutorialService.EnableClickAssist(new DailyRewardClickAssistProvider(FindClickAssistTarget)));
    }

    /// <summary>
    /// Undoes what OnAfterShow started: the subscription, the pending hint and the cards'
    /// animations. Without the unsubscribing, showing the menu again would add a second handler for
    /// the same claim.
    /// </summary>
    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        Unsubscribe<DailyRewardClaimedEvent>(OnDayRewardClaimed);
        Tween.Kill(this);
        foreach (DailyRewardItem item in Object.FindAll<DailyRewardItem>())
            item.StopAppearing();
    }

    private static SceneObject Build()
    {
        var menu = new DailyRewardMenu();
        SceneObject panel = Make.Popup(Text("DAILY_REWARD.TITLE"), 1000, 1196, Look.Danger, menu.ReturnPreviousMenu).At(0, -150).With(
            Make.Text(Text("DAILY_REWARD.TEXT"), 44, weight: 600).Top(84),
            menu._scrollView.Build(GridWidth, 2 * RowHeight).Top(116),
            menu._lastDayRewardItem.Object.Bottom(46));
        panel.Child("Close")!.Pin(1, 1, -40, -6);
        return MenuFrame.Popup(menu, Make.Rays(color: Look.Bright.WithAlpha(0x22)).At(0, 680), menu._sun, Make.Large("DailyReward/morning").At(0, 620), panel);
    }

    private static SceneObject Row() => new("Row")
    {
        Size = new Vector2(GridWidth, RowHeight),
        Components = { new DailyRewardRow { CellTemplate = static () => DailyRewardItem.Build(CardWidth, CardHeight) }, new GridLayout() },
    };

    /// <summary>
    /// Runs while the card raises its event, before the reward popup opens. With 7 days, claiming
    /// index 5 stores that day and the current time, but index 6 stores a fresh usage.
    /// </summary>
    private static void OnDayRewardClaimed(DailyRewardClaimedEvent claimed)
    {
        int day = claimed.Item.DayIndex;
        bool isLastDay = day >= Configs.DailyRewardModel.GetVariantDayCount() - 1;
        // After the last day, the calendar starts over without a cooldown.
        Store(isLastDay ? new DailyRewardUsage() : new DailyRewardUsage(day, Time.UtcMilliseconds));
    }

    private static void Store(DailyRewardUsage usage) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.DailyRewardUsage, usage).Raise();

    [GalleryPage("daily")]
    private static void Page() => MenuManager.Navigate(MenuType.DailyReward);

    /// <summary>
    /// Stores index 3 as the last day claimed, so that FindCurrentDay picks index 4, the fifth day,
    /// if the calendar has at least five.
    /// </summary>
    [GalleryPage("daily-fifth")]
    private static void FifthPage()
    {
        Store(new DailyRewardUsage(3, 0));
        Page();
    }

    /// <summary>
    /// Index 5 as the last day claimed leads to index 6, the final card of a calendar with 7 days.
    /// </summary>
    [GalleryPage("daily-last")]
    private static void LastPage()
    {
        Store(new DailyRewardUsage(5, 0));
        Page();
    }

    /// <summary>
    /// Returns null if the scroll view has no item for today's row. With six small cards, index 6
    /// means the wide card, and index 4 is looked up in row 1 at three cards per row.
    /// </summary>
    private SceneObject? FindClickAssistTarget()
    {
        int today = _appear.CurrentSlotDayIndex;
        if (today == _scrollDayItems.Count)
            return _lastDayRewardItem.ClickAssistTarget;
        int row = today / _scrollView.ItemPerRow;
        return _scrollView.GetItem(row)?.Require<DailyRewardRow>()
            .GetItemForDayIndexIfInRow(row, today, _scrollDayItems.Count)?.ClickAssistTarget;
    }
}
