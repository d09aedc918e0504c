// The shipped schedule of offers, as a slow player meets it: generous, not pushy.
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

public sealed class ScheduleTests() : RestartableGame(OrvelApp.Dice)
{
    [Fact]
    public void ANewcomerIsLeftAloneAndNoOfferFollowsAnother()
    {
        Start();
        Visitor.GetRich();
        List<(MenuType Menu, long Plays)> offers = [];
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change =>
        {
            if (change is { From: MenuType.Main, To: not (MenuType.Main or MenuType.LevelUp) })
                offers.Add((change.To, Account.TotalPlayCount));
        });
        // By now every entry that counts time is due.
        Time.Scale = 1000;
        Run.Step(1);
        Time.Scale = 1;
        for (int round = 0; round < 70; round++)
        {
            PlayRound();
            Run.Step(0.5);
        }

        Assert.InRange(offers[0].Plays, 10, 12);
        Assert.All(offers.Zip(offers.Skip(1)), static pair => Assert.True(pair.Second.Plays - pair.First.Plays >= 5, $"{pair}"));
        Assert.Superset(new HashSet<MenuType> { MenuType.DailyReward, MenuType.LuckyChest, MenuType.InfoBox, MenuType.Leaderboard }, offers.Select(static one => one.Menu).ToHashSet());
    }
}
