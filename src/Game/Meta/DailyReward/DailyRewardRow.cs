// A row of the calendar, and the timetable by which its days come up.
using Orvel.App.Models;
using Orvel.Ui.Scrolling;

namespace Orvel.Meta.DailyReward;

/// <summary>All cards of a showing read the same one. Times are real seconds.</summary>
public sealed class DailyRewardAppearContext
{
    private const int MostSteps = 10;
    private const float CurrentSlotAppearSeconds = 0.35f, CurrentSlotLockAnimSeconds = 0.5f;

    public double StaggerStartUnscaledTime { get; set; }
    public int CurrentSlotDayIndex { get; set; } = -1;

    /// <summary>Negative when the days stand at once.</summary>
    public float SecondsBetweenDayIntros { get; init; } = 0.06f;

    public float CurrentSlotTotalSeconds => SecondsBetweenDayIntros * Math.Min(CurrentSlotDayIndex, MostSteps) + CurrentSlotAppearSeconds + CurrentSlotLockAnimSeconds + 0.15f;

    /// <summary>The days up to today come first; the later ones wait for today's lock.</summary>
    public float DelayOf(int day) => day > CurrentSlotDayIndex
        ? CurrentSlotTotalSeconds + SecondsBetweenDayIntros * Math.Min(day - CurrentSlotDayIndex - 1, MostSteps)
        : SecondsBetweenDayIntros * Math.Max(day - Math.Max(CurrentSlotDayIndex - MostSteps, 0), 0);
}

public sealed class DailyRewardRow : InfinityScrollGridItem<DailyRewardItem>
{
    public void SetData(int rowIndex, List<DailyRewardDayItemData> days, DailyRewardAppearContext context)
    {
        foreach ((int column, DailyRewardItem cell) in GetItems(rowIndex, days.Count).Index())
        {
            DailyRewardDayItemData day = days[column + rowIndex * InfinityScrollView!.ItemPerRow];
            cell.Setup(day.DayModel, day.DayIndex, day.State);
            cell.ScheduleAppearAnimation(context);
        }
    }

    /// <summary>The card of a day, or null when that lies in another row.</summary>
    public DailyRewardItem? GetItemForDayIndexIfInRow(int rowIndex, int dayIndex, int total) =>
        GetItems(rowIndex, total).Find(cell => cell.DayIndex == dayIndex);
}
