// A row of days in the calendar, and the timing of their intro animation.
using Orvel.App.Models;
using Orvel.Ui.Scrolling;

namespace Orvel.Meta.DailyReward;

/// <summary>Timing of the intro animation for all cards, in seconds of real time.</summary>
public sealed class DailyRewardAppearContext
{
    private const int MaxSteps = 10;
    private const float CurrentSlotAppearSeconds = 0.35f, CurrentSlotLockAnimSeconds = 0.5f;

    public double StaggerStartUnscaledTime { get; set; }
    public int CurrentSlotDayIndex { get; set; } = -1;

    /// <summary>Seconds from the appearance of one day's card to the next; a negative value skips the intro animation.</summary>
    public float SecondsBetweenDayIntros { get; init; } = 0.06f;

    public float CurrentSlotTotalSeconds =>
        SecondsBetweenDayIntros * Math.Min(CurrentSlotDayIndex, MaxSteps) + CurrentSlotAppearSeconds + CurrentSlotLockAnimSeconds + 0.15f;

    /// <summary>Seconds into the intro animation when a day's card appears; later days wait for today's unlocking.</summary>
    public float DelayOf(int day) => day > CurrentSlotDayIndex
        ? CurrentSlotTotalSeconds + SecondsBetweenDayIntros * Math.Min(day - CurrentSlotDayIndex - 1, MaxSteps)
        : SecondsBetweenDayIntros * Math.Max(day - Math.Max(CurrentSlotDayIndex - MaxSteps, 0), 0);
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

    public DailyRewardItem? GetItemForDayIndexIfInRow(int rowIndex, int dayIndex, int total) =>
        GetItems(rowIndex, total).Find(cell => cell.DayIndex == dayIndex);
}
