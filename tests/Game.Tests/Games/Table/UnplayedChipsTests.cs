// Chips on a table survive other screens, closing the game and crashes.
using Orvel.Games.Table;
using Orvel.Ui;
using static Orvel.Game.Tests.RestartableGame;

namespace Orvel.Game.Tests.Games.Table;

public sealed class UnplayedChipsTests
{
    private static BaseBetButton[] Spots => [.. Scene.Root.FindAll<BaseBetButton>()];

    [Theory]
    [InlineData(OrvelApp.Roulette)]
    [InlineData(OrvelApp.HorseRace)]
    public void NoWayOfLeavingLosesAChip(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        long gems = Account.SoftCurrencyBalance;
        (string Name, Action Leave)[] ways =
        [
            ("store", () => Visit(MenuType.Store)),
            ("settings", () => Visit(MenuType.Settings)),
            ("leaderboard", () => Visit(MenuType.Leaderboard)),
            ("new configuration", static () => new MachineConfigChangedEvent().Raise()),
            ("another game", () => Array.ForEach([OrvelApp.Dice, app], GoTo)),
            ("quit", () => game.Restart()),
            ("crash", () => game.CrashAndRestart()),
        ];
        foreach ((string name, Action leave) in ways)
        {
            game.Run.Tap(Spots[1].Object);
            game.Run.Tap(Spots[2].Object);
            game.Run.Step(0.1);
            Assert.InRange(Account.SoftCurrencyBalance, 0, gems - 20);
            leave();
            game.Run.Step(1.5);
            long lying = Spots.Sum(static spot => spot.MyBet);
            Assert.Equal((name, gems, lying), (name, Account.SoftCurrencyBalance + lying, Account.OwedGems));
        }
        game.Visitor.Play(game.Run);
        Assert.Equal(gems + game.Visitor.Expected, Account.SoftCurrencyBalance);

        void Visit(MenuType menu)
        {
            MenuManager.Navigate(menu);
            game.Run.Step(1);
            game.Run.PressKey("Escape");
        }

        void GoTo(OrvelApp other)
        {
            game.Run.Tap("OtherGames");
            game.Run.Step(0.3);
            if (game.Run.Find("MoreApps").Child($"{other}Emblem") is { ActiveInTree: true } emblem)
                game.Run.Tap(emblem);
            game.Run.Step(0.6);
            game.Run.Tap($"Row/{other}/Open");
            game.Run.StepUntil(() => GameConfigs.Instance.OrvelApp == other, 0.2);
            Visitor.SkipTutorials();
            game.Run.Step(2);
        }
    }
}
