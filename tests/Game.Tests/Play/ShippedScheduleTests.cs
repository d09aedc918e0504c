// The shipped schedule of offers, as a slow player meets it: generous, not pushy.
namespace Orvel.Game.Tests.Play;

public sealed class ShippedScheduleTests
{
    [Theory]
    [InlineData(OrvelApp.Dice)]
    [InlineData(OrvelApp.SicBo)]
    public void ANewcomerIsLeftAloneAndNoOfferFollowsAnother(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start();
        Visitor.GetRich();
        List<(MenuType Menu, int Rounds)> offers = [];
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change =>
        {
            if (change is { From: MenuType.Main, To: not (MenuType.Main or MenuType.Result or MenuType.RewardCollect) })
                offers.Add((change.To, game.Visitor.Rounds));
        });
        // By now every entry that counts time is due.
        Time.Scale = 1000;
        game.Run.Step(1);
        Time.Scale = 1;
        for (int round = 0; round < 70; round++)
        {
            game.PlayRound();
            game.Run.Step(0.5);
        }

        Assert.InRange(offers.First(static one => one.Menu != MenuType.LevelUp).Rounds, 10, 16);
        Assert.All(offers.Zip(offers.Skip(1)), static pair => Assert.True(pair.Second.Rounds - pair.First.Rounds >= (pair.Second.Menu == MenuType.LevelUp ? 1 : 5), $"{pair}"));
        Assert.Superset(new HashSet<MenuType> { MenuType.DailyReward, MenuType.LuckyChest, MenuType.InfoBox, MenuType.Leaderboard }, offers.Select(static one => one.Menu).ToHashSet());
    }
}
