// Lessons that offer more boards, risks and helps: in no game do they hold up who wants to play.
using Orvel.App.Models;
using Orvel.Game.Tests.Games;
using Orvel.Platform;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Puts lessons in the way of a player who is about to play, and checks that the press meant for
/// the game still counts. Forget leaves a single lesson type untaught, TryShowTutorial or play
/// itself starts it, and the visitor then makes the move he would make anyway. The tests look at
/// the lesson, at what is left on the screen and at the game, because a press that only closed the
/// lesson would be a lost one. The last test is about storage instead: which finished lessons
/// outlive the preferences of one game.
/// </summary>
public sealed class OfferTests
{
    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void WhoWantsToPlayPlaysAndIsRidOfTheLesson(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.WriteFile("remote-config.json", """{ "auto_lb": [] }""");
        game.Start(2);
        Visitor.GetRich();
        // One that he hasn't had time to read comes again.
        foreach ((TutorialType type, double read, bool isTaught) in new[] { (TutorialType.BoardSelection, 0.4, false), (TutorialType.RiskSelection, 1.5, true) })
        {
            Forget(type);
            // A game without a lesson of this type has nothing to show, so the loop goes on to the
            // next type.
            if (Scene.FindAll<BaseTutorial>().All(one => one.TutorialType != type))
                continue;
            Assert.True(TutorialUtils.TryShowTutorial(TutorialGame.Service, type));
            game.Run.Step(read);
            Assert.True(TutorialGame.Service.IsTutorialActive);
            Move? play = game.Visitor.Player.Begin();
            Assert.True(play != null, $"Nothing can be played under the lesson {type}.");
            // Taken before the press, so that the check at the end can tell a played round from a
            // press that did no more than close the lesson.
            int rounds = game.Visitor.Rounds;
            play.Value.Make();
            // Checked right after the press, with no step between. After 0.4 seconds of reading
            // the lesson is gone but not completed; after 1.5 seconds it is gone and completed.
            Assert.Equal((false, isTaught), (TutorialGame.Service.IsTutorialActive, TutorialUtils.IsCompleted(type)));
            // A popup may follow the round.
            game.Visitor.Play(game.Run, 0);
            game.Run.Step(1);
            game.Visitor.Play(game.Run, 0);
            TutorialGame.AssertNothingIsLeft();
            // A round was played, or what it still needs is another press.
            Assert.True(game.Visitor.Rounds > rounds || game.Visitor.Player.Begin() != play, "The press only closed the lesson.");
        }
    }

    // In a row, in a pager and on a slider.
    [Theory]
    [InlineData(OrvelApp.Crash, TutorialType.BoardSelection)]
    [InlineData(OrvelApp.Radivavi, TutorialType.RiskSelection)]
    [InlineData(OrvelApp.ZezoveRevoved, TutorialType.BoardSelection)]
    public void WhoseVideoFailsIsRidOfTheLessonToo(OrvelApp app, TutorialType type)
    {
        using var game = new RestartableGame(app);
        game.Start(2);
        Forget(type);
        // Set before the lesson starts, so that a video the visitor asks for during it fails to be
        // displayed.
        AdNetwork.Current.ShowError = (int)StatusCode.AdDisplayFailed;
        Assert.True(TutorialUtils.TryShowTutorial(TutorialGame.Service, type));
        // NextMove may have nothing to offer, and then time just passes. The lesson has to count
        // as completed although the video failed.
        game.Run.StepUntil(() =>
        {
            game.Visitor.NextMove(0)?.Make();
            return TutorialUtils.IsCompleted(type);
        }, 5);
        game.Run.Step(0.5);
        TutorialGame.AssertNothingIsLeft();
    }

    [Fact]
    public void InBlackjackAllActionsAreOpenWhileTheSwapIsOffered()
    {
        using var game = new RestartableGame(OrvelApp.Blackjack);
        game.Start(1);
        Visitor.GetRich();
        game.Visitor.Play(game.Run, 4);
        Forget(TutorialType.CardSwap);
        // IsTaught is asked before the move as well as after it, so that no further move is made
        // once the lesson is there.
        game.Run.StepUntil(() =>
        {
            if (!Visitor.IsTaught)
                game.Visitor.NextMove(int.MaxValue)?.Make();
            return Visitor.IsTaught;
        }, 300);
        game.Run.Step(1.5);
        SceneObject screen = MenuManager.Service.GetMenu(MenuType.Main)!.Object;
        // Move.Tap gives null for what can't be reached, so a button under the dark overlay would
        // fail here.
        Assert.All(["Hit", "Stand", "Double", "Swap"], name => Assert.NotNull(Move.Tap(screen.Child(name))));
        game.Run.Tap("Stand");
        game.Run.Step(0.5);
        TutorialGame.AssertNothingIsLeft();
        // The tap on Stand must reach the machine too: it no longer waits for the player, so the
        // press wasn't spent on closing the lesson.
        Assert.False(((Orvel.Games.Cards.Blackjack.BlackjackMainMenu)MenuManager.Service.GetMenu(MenuType.Main)!).Machine.IsAwaitingLocalAction);
    }

    [Fact]
    public void WhatIsTheSameInAllGamesIsTaughtInOne()
    {
        using var game = new RestartableGame(OrvelApp.Plinko) { Tutorials = true };
        game.Start();
        TutorialUtils.SetCompleted(TutorialType.Play);
        TutorialUtils.SetCompleted(TutorialType.BoardSelection);
        // The game is ended before its files are deleted, and the next start has to read what is
        // left on the disk.
        game.Quit();
        // Another game has a file of its own, and shares that of the player.
        foreach (string file in Directory.GetFiles(game.Folder, "preferences*"))
            File.Delete(file);
        game.Start();
        // Play was noted only in the deleted preferences and is new again. BoardSelection is still
        // known, because it is also kept where all games find it.
        Assert.Equal((false, true), (TutorialUtils.IsCompleted(TutorialType.Play), TutorialUtils.IsCompleted(TutorialType.BoardSelection)));
    }

    // He has played enough to be taught it.
    private static void Forget(TutorialType type)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 400L).Raise();
        // The list is replaced as a whole: all types but this one count as completed, so no other
        // lesson can step in.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([.. Enum.GetValues<TutorialType>().Where(one => one != type)])).Raise();
    }
}
