// The daily rewards: which day can be claimed, and that each claim is paid once.
using System.Reflection;
using Orvel.App.Models;
using Orvel.Meta.DailyReward;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Claims daily rewards in a running game and compares the gem balance after each claim, across
/// restarts, crashes and jumps of the clock. Two theories check the choice of the day and the
/// animation delays without opening the menu. The others write a DailyRewardUsage into the player
/// data or move the clock, and then have the menu opened by navigation or by the main menu's
/// schedule. They act on Today, which can be read only while exactly one active item is in the
/// Current state.
/// </summary>
public sealed class DailyRewardTests : RestartableGame
{
    public DailyRewardTests() : base(OrvelApp.Plinko) => Start();

    /// <summary>
    /// The next day is the last claimed index plus one, and 0 once that reaches the number of days.
    /// So -1, nothing claimed yet, gives 0, 2 gives 3, and both 6 and 9 of seven days give 0.
    /// </summary>
    [Theory]
    [InlineData(-1, 7, 0)]
    [InlineData(2, 7, 3)]
    [InlineData(6, 7, 0)]
    [InlineData(9, 7, 0)]
    public void TheNextDayIsClaimed(int last, int days, int current) => Assert.Equal(current, DailyRewardMenu.FindCurrentDay(last, days));

    /// <summary>
    /// The expected delays grow by 0.06 per day, and days after today wait 0.94 longer: day 2 gives
    /// 2 * 0.06 = 0.12, day 4 gives 0.24 + 0.94 = 1.18. With today at 15 the count begins at day 5,
    /// so day 15 gets 10 * 0.06 = 0.6.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 0.12)]
    [InlineData(3, 4, 1.18)]
    [InlineData(3, 5, 1.24)]
    [InlineData(15, 5, 0)]
    [InlineData(15, 15, 0.6)]
    public void TheLaterDaysWaitForTodaysLock(int today, int day, double delay) =>
        Assert.Equal(delay, new DailyRewardAppearContext { CurrentSlotDayIndex = today }.DelayOf(day), 3);

    [Fact]
    public void EightDaysPayOnceEachThroughKillsAndAClockThatIsSet()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 100L).Raise();
        List<DailyRewardDayModel> days = GameConfigs.Instance.DailyRewardModel.GetCurrentSegment().Segment!.Days;
        long expected = Gems;
        for (int claim = 0; claim < 8; claim++)
        {
            Assert.True(IsOffered());
            DailyRewardItem item = Today;
            // The eighth claim, with claim at 7, must be for day 0 again.
            Assert.Equal(claim % 7, item.DayIndex);
            Run.Tap(item.Object.Child("Claim")!.WorldRect.Center);
            // A second claim of the same item right after the tap. It must add nothing, as
            // expected grows by one reward only.
            item.OnClaimButtonClick();
            expected += days[claim % 7].Rewards[0].Value;
            Run.Step(0.1);
            // Only 0.1 seconds after the claim, the game is restarted in one pass and crashes in
            // the next. The balance must still come out exact.
            if (claim == 2)
                Restart();
            if (claim == 3)
                CrashAndRestart();
            Run.Step(3);
            if (CurrentMenu == MenuType.RewardCollect)
                Run.PressKey("Escape");
            Run.Step(1);
            Assert.Equal(expected, Gems);
            // After claim 4 the clock goes back 400 days. The next reward must neither come at
            // once nor stay locked until the old date is reached again.
            Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(claim == 4 ? -400 : 0));
            // After the last day, the first one can be claimed at once.
            if (claim == 6)
                continue;
            // The lock ends between 19.9 and 20.1 hours: refused right after the claim and at
            // 19.9, offered at the top of the next pass. After claim 1 a gap of 30 days follows
            // instead, and the next day must still be index 2, so absence doesn't reset the
            // calendar.
            Assert.False(IsOffered());
            Runtime.Current.Clock.SkipUtc(TimeSpan.FromHours(19.9));
            Assert.False(IsOffered());
            Runtime.Current.Clock.SkipUtc(claim == 1 ? TimeSpan.FromDays(30) : TimeSpan.FromHours(0.2));
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(3, 1)]
    [InlineData(30, 15)]
    [InlineData(30, 28)]
    public void TodayCanBeTappedInACalendarOfAnyLength(int count, int today)
    {
        DailyRewardSegmentModel calendar = GameConfigs.Instance.DailyRewardModel.GetCurrentSegment().Segment!;
        // Day n pays n gems, so the balance tells which day was claimed. Index 15 is day 16 and
        // takes 1000 gems to 1016, which is 1001 + today.
        calendar.Days = [.. Enumerable.Range(1, count).Select(static day => new DailyRewardDayModel { Rewards = [new(ProductType.Gem, day)] })];
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.DailyRewardUsage, new DailyRewardUsage(today - 1, 0)).Raise();
        MenuManager.Navigate(MenuType.DailyReward);
        Run.Step(3);
        Run.Tap(Today.Object.WorldRect.Center);
        Run.Step(1);
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal(1001 + today, Gems);
    }

    [Theory]
    [InlineData(360, 640)]
    [InlineData(1600, 900)]
    public void TheHandAtTodayHidesNoDaysAmount(int width, int height)
    {
        Run.Resize(width, height);
        for (int today = 0; today < 7; today++)
        {
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.DailyRewardUsage, new DailyRewardUsage(today - 1, 0)).Raise();
            MenuManager.Navigate(MenuType.DailyReward);
            Run.Step(7);
            Rect hand = Scene.FindAll<BaseHandPointer>().Single(static pointer => pointer.IsActive).Area;
            // Keeps the labels with a digit, which are the amounts, and leaves out the titles that
            // begin with "Day".
            IEnumerable<Label> amounts = Scene.FindAll<DailyRewardItem>()
                .SelectMany(static item => item.Object.FindAll<Label>())
                .Where(static label => label.IsActive && label.Text.Any(char.IsDigit) && !label.Text.StartsWith("Day"));
            // The overlapping labels are turned into texts, so that a failure names the day and
            // the amount under the hand.
            Assert.Empty(amounts.Where(label => label.Object.ToWorld(label.TextBounds).Overlaps(hand)).Select(label => $"day {today + 1}: {label.Text}"));
            Run.PressKey("Escape");
            Run.Step(1);
        }
    }

    private static DailyRewardItem Today => Scene.FindAll<DailyRewardItem>()
        .Single(static item => item is { State: DailyRewardState.Current, Object.ActiveInTree: true });

    // True if the daily rewards open when the popup schedule asks for them.
    private bool IsOffered()
    {
        // TryToOffer isn't public and is looked up by name. If it is renamed or made public,
        // GetMethod returns null and this call throws. When the offer succeeds the menu stays
        // open, which the claim loop needs to read Today.
        BaseMenu main = MenuManager.Service.GetMenu(MenuType.Main)!;
        main.GetType().GetMethod("TryToOffer", BindingFlags.Instance | BindingFlags.NonPublic)!.Invoke(main, [AutoLBReason.DailyReward]);
        Run.Step(2.5);
        return CurrentMenu == MenuType.DailyReward;
    }
}
