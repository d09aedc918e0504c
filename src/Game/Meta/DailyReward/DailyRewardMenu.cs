// The calendar of rewards: one day after the other, and after the last one from the start.
using Orvel.App.Models;
using Orvel.Ui;

namespace Orvel.Meta.DailyReward;

/// <summary>Whoever opens it has looked whether a day has passed.</summary>
public sealed class DailyRewardMenu : BaseMenu
{
    private const int ItemsPerRow = 3;
    private const float CardWidth = 272, CardHeight = 300, Gap = 22, SecondsBetweenDays = 0.06f;

    private readonly List<DailyRewardItem> _items = [];
    private readonly SceneObject _grid = new("Days");

    public override MenuType MenuType => MenuType.DailyReward;

    public static void Register() => MenuTemplates.Add(MenuType.DailyReward, Build);

    /// <summary>The day to claim next. A calendar that has become shorter begins anew.</summary>
    public static int FindCurrentDay(int lastClaimed, int days) => lastClaimed + 1 < days ? lastClaimed + 1 : 0;

    protected override void OnBeforeShow(object? param)
    {
        base.OnBeforeShow(param);
        List<DailyRewardDayModel> days = Configs.DailyRewardModel.GetCurrentSegment().Segment?.Days ?? [];
        BuildCards(days.Count);
        int current = FindCurrentDay(Account.DailyRewardUsage.LastClaimedDayIndex, days.Count);
        for (int day = 0; day < days.Count; day++)
        {
            DailyRewardState state = day < current ? DailyRewardState.Unlocked : day == current ? DailyRewardState.Current : DailyRewardState.Locked;
            _items[day].Setup(days[day], day, state);
        }
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        Subscribe<DailyRewardClaimedEvent>(OnDayRewardClaimed);
        for (int i = 0; i < _items.Count; i++)
            _items[i].Appear(0.15f + SecondsBetweenDays * Math.Min(i, 10));
        TutorialService.EnableClickAssist(new DailyRewardClickAssistProvider(FindClickAssistTarget));
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        Unsubscribe<DailyRewardClaimedEvent>(OnDayRewardClaimed);
    }

    private static SceneObject Build()
    {
        var menu = new DailyRewardMenu();
        SceneObject panel = Make.Popup(LocalizationUtils.GetLocalizedString("DAILY_REWARD.TITLE"), 960, 1180, Look.Gold, menu.ReturnPreviousMenu).At(0, -40);
        return MenuFrame.Popup(menu, Make.Rays().At(0, 200), panel.With(
            Make.Text(LocalizationUtils.GetLocalizedString("DAILY_REWARD.TEXT"), 40, Look.Quiet, 600).Top(92),
            menu._grid.Stretch(0, 146, 0, 0)));
    }

    private static void OnDayRewardClaimed(DailyRewardClaimedEvent claimed)
    {
        int day = claimed.Item.DayIndex;
        bool isLast = day >= Configs.DailyRewardModel.GetVariantDayCount() - 1;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.DailyRewardUsage, isLast ? new DailyRewardUsage() : new DailyRewardUsage(day, Time.UtcMilliseconds)).Raise();
    }

    private SceneObject? FindClickAssistTarget() => _items.Find(static item => item.State == DailyRewardState.Current)?.Object;

    // Rows of three, and the last day as a wide card below them.
    private void BuildCards(int days)
    {
        if (_items.Count == days)
            return;
        foreach (DailyRewardItem item in _items)
            item.Object.Destroy();
        _items.Clear();
        float rowWidth = ItemsPerRow * CardWidth + (ItemsPerRow - 1) * Gap;
        int rows = (Math.Max(0, days - 1) + ItemsPerRow - 1) / ItemsPerRow;
        float scale = Math.Min(1, 3 / (rows + 1f));
        for (int day = 0; day < days; day++)
        {
            bool isLast = day == days - 1;
            SceneObject card = DailyRewardItem.Build(isLast ? rowWidth : CardWidth, CardHeight);
            int row = isLast ? rows : day / ItemsPerRow, column = isLast ? 0 : day % ItemsPerRow;
            float x = isLast ? 0 : (column - (ItemsPerRow - 1) / 2f) * (CardWidth + Gap);
            _grid.Add(card.Top(row * (CardHeight + Gap), x));
            _items.Add(card.Require<DailyRewardItem>());
        }
        _grid.Scale = new Vector2(scale);
    }
}
