// Lessons that offer more boards, risks and helps: in no game do they hold up who wants to play.
using Orvel.App.Models;
using Orvel.Game.Tests.Games;
using Orvel.Ui;

namespace Orvel.Game.Tests.Tutorial;

public sealed class OfferTests
{
    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void WhoWantsToPlayPlaysAndIsRidOfTheLesson(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(2);
        Visitor.GetRich();
        // One that he hasn't had time to read comes again.
        foreach ((TutorialType type, double read, bool isTaught) in new[] { (TutorialType.BoardSelection, 0.4, false), (TutorialType.RiskSelection, 1.5, true) })
        {
            Forget(type);
            if (!TutorialUtils.TryShowTutorial(TutorialGame.Service, type))
                continue;
            game.Run.Step(read);
            Assert.True(TutorialGame.Service.IsTutorialActive);
            Move? play = game.Visitor.Player.Begin();
            Assert.True(play != null, $"Nothing can be played under the lesson {type}.");
            int rounds = game.Visitor.Rounds;
            play.Value.Make();
            Assert.Equal((false, isTaught), (TutorialGame.Service.IsTutorialActive, TutorialUtils.IsCompleted(type)));
            game.Visitor.Play(game.Run, 0);
            TutorialGame.AssertNothingIsLeft();
            // A round was played, or what it still needs is another press.
            Assert.True(game.Visitor.Rounds > rounds || game.Visitor.Player.Begin() != play, "The press only closed the lesson.");
        }
    }

    [Fact]
    public void InBlackjackAllActionsAreOpenWhileTheSwapIsOffered()
    {
        using var game = new RestartableGame(OrvelApp.Blackjack);
        game.Start(1);
        Visitor.GetRich();
        game.Visitor.Play(game.Run, 4);
        Forget(TutorialType.CardSwap);
        game.Run.StepUntil(() =>
        {
            if (!Visitor.IsTaught)
                game.Visitor.NextMove(int.MaxValue)?.Make();
            return Visitor.IsTaught;
        }, 300);
        game.Run.Step(1.5);
        SceneObject screen = MenuManager.Service.GetMenu(MenuType.Main)!.Object;
        Assert.All(["Hit", "Stand", "Double", "Swap"], name => Assert.NotNull(Move.Tap(screen.Child(name))));
        game.Run.Tap("Stand");
        game.Run.Step(0.5);
        TutorialGame.AssertNothingIsLeft();
        Assert.False(((Orvel.Games.Cards.Blackjack.BlackjackMainMenu)MenuManager.Service.GetMenu(MenuType.Main)!).Machine.IsAwaitingLocalAction);
    }

    [Fact]
    public void WhatIsTheSameInAllGamesIsTaughtInOne()
    {
        using var game = new RestartableGame(OrvelApp.Plinko) { Tutorials = true };
        game.Start();
        TutorialUtils.SetCompleted(TutorialType.Play);
        TutorialUtils.SetCompleted(TutorialType.BoardSelection);
        game.Quit();
        // Another game has a file of its own, and shares that of the player.
        foreach (string file in Directory.GetFiles(game.Folder, "preferences*"))
            File.Delete(file);
        game.Start();
        Assert.Equal((false, true), (TutorialUtils.IsCompleted(TutorialType.Play), TutorialUtils.IsCompleted(TutorialType.BoardSelection)));
    }

    private static void Forget(TutorialType type) => new PlayerDataUpdateRequestEvent(
        PlayerDataKeys.TutorialProgression, new TutorialProgression([.. Enum.GetValues<TutorialType>().Where(one => one != type)])).Raise();
}
