// The calendar: which day can be claimed, and that a claimed day is paid once.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Models;
using Orvel.Meta.DailyReward;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

public sealed class DailyRewardTests : RestartableGame
{
    public DailyRewardTests() : base(OrvelApp.Plinko) => Start();

    [Theory]
    [InlineData(-1, 7, 0)]
    [InlineData(2, 7, 3)]
    [InlineData(6, 7, 0)]
    [InlineData(9, 7, 0)]
    public void TheNextDayIsClaimed(int last, int days, int current) => Assert.Equal(current, DailyRewardMenu.FindCurrentDay(last, days));

    [Fact]
    public void EveryDayPaysOnceAndBehindTheLastTheCalendarBeginsAnew()
    {
        List<DailyRewardDayModel> days = GameConfigs.Instance.DailyRewardModel.GetCurrentSegment().Segment!.Days;
        long expected = Account.SoftCurrencyBalance;
        for (int day = 0; day < days.Count; day++)
        {
            Open();
            DailyRewardItem item = Scene.FindAll<DailyRewardItem>().Single(one => one.State == DailyRewardState.Current);
            Assert.Equal(day, item.DayIndex);
            item.OnClaimButtonClick();
            item.OnClaimButtonClick();
            expected += days[day].Rewards[0].Value;
            // Claimed, but the game ends before the player collects.
            if (day == 2)
                Restart();
            Run.Step(3);
            if (MenuManager.Service.CurrentMenu == MenuType.RewardCollect)
                Run.PressKey("Escape");
            Run.Step(1);
            Assert.Equal((expected, day == days.Count - 1 ? -1 : day), (Account.SoftCurrencyBalance, Account.DailyRewardUsage.LastClaimedDayIndex));
        }
    }

    private void Open()
    {
        MenuManager.Navigate(MenuType.DailyReward);
        Run.Step(2);
    }
}
