// The shipped schedule of popups, as a new player meets it: generous, not pushy.
namespace Orvel.Game.Tests.Play;

/// <summary>
/// Plays the shipped game for ten minutes of game time and counts the popups that open from the
/// main menu.
/// </summary>
public sealed class ShippedScheduleTests
{
    [Theory]
    [InlineData(OrvelApp.Plinko)]
    [InlineData(OrvelApp.Dice)]
    [InlineData(OrvelApp.SicBo)]
    public void TheFirstTenMinutesBelongToTheGame(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start();
        Visitor.GetRich();
        List<MenuType> opened = [];
        // Result and RewardCollect belong to the rounds themselves, so they don't count as
        // interruptions.
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change =>
        {
            if (change is { From: MenuType.Main, To: not (MenuType.Main or MenuType.Result or MenuType.RewardCollect) })
                opened.Add(change.To);
        });
        // Runs for 600 seconds of game time, asking for a round after each half second.
        for (double end = Time.Game + 600; Time.Game < end; game.Run.Step(0.5))
            game.PlayRound();
        Assert.InRange(opened.Count, 3, 10);
        Assert.Contains(MenuType.DailyReward, opened);
    }
}
