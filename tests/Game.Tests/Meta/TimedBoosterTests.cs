// A booster's countdown stops while the player is in a menu, in an ad, on another screen or in another program.
using Orvel.Games.Plinko;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

public sealed class TimedBoosterTests
{
    private static bool IsBoosted => Visitor.IsInRound || Scene.FindAll<BoardBooster>().Any(static booster => booster.IsRunning);

    [Theory]
    [InlineData(OrvelApp.Plinko, MenuType.Shield)]
    [InlineData(OrvelApp.Plinko, MenuType.MultiplyGate)]
    [InlineData(OrvelApp.Plinko, MenuType.Jackpot)]
    [InlineData(OrvelApp.ArrowRush, MenuType.TwinArrow)]
    [InlineData(OrvelApp.ArrowRush, MenuType.NoLoss)]
    [InlineData(OrvelApp.ZezoveRevoved, MenuType.GoldenPin)]
    [InlineData(OrvelApp.ZezoveRevoved, MenuType.GrowingBubble)]
    [InlineData(OrvelApp.PenaltyShoot, MenuType.Freeze)]
    [InlineData(OrvelApp.PenaltyShoot, MenuType.GoldenGoal)]
    public void ItWaitsForThePlayerAndEndsBeforeHisEyes(OrvelApp app, MenuType booster)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        MenuManager.Navigate(booster);
        game.Run.Step(1);
        game.WatchVideo($"{booster}/Video");
        game.Run.Step(2);
        MenuManager.Navigate(MenuType.Settings);
        game.Run.Step(60);
        MenuManager.ReturnPreviousMenu();
        game.Run.Step(1);
        Runtime.Current.Scene.SetFocus(false);
        game.Run.Step(60);
        Runtime.Current.Scene.SetFocus(true);
        game.Run.Step(1);
        // As an ad does.
        Time.Frozen = true;
        game.Run.Step(60);
        Time.Frozen = false;
        // Penalty Shoot's boosters belong to the round, which ends if the player leaves.
        if (app != OrvelApp.PenaltyShoot)
            game.VisitLeaderboard(60);
        Assert.True(IsBoosted);
        game.Run.StepUntil(static () => !IsBoosted, 60);

        // The clock is set ahead in another program, and back there or during the game.
        foreach (bool isBackInGame in (bool[])[false, true])
        {
            Runtime.Current.Scene.SetFocus(false);
            Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(1));
            game.Run.Step(1);
            Runtime.Current.Scene.SetFocus(isBackInGame);
            game.Run.Step(1);
            Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(-1));
            game.Run.Step(1);
            Runtime.Current.Scene.SetFocus(true);
            game.VisitLeaderboard(1);
            new MachineConfigChangedEvent().Raise();
            game.Run.Step(1);
            Assert.False(IsBoosted);
        }
    }
}
