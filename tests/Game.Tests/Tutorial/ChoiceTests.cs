// The tutorials for choosing boards and risks never keep the player from playing.
using Orvel.App.Models;
using Orvel.Game.Tests.Games;
using Orvel.Play;
using Orvel.Tutorial;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Opens the board and risk tutorials in each game and checks that they block the board, yet end as
/// soon as the player goes on. A second test restarts a game without its preferences, to see which
/// completed tutorials are remembered beyond one game. Both drive a whole game that can be started,
/// quit and started again on the same folder, so files must be written or deleted while it isn't
/// running.
/// </summary>
public sealed class ChoiceTests
{
    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void TheBoardCannotBePressedAndPlayingOnEndsTheTutorial(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        // Written before the start, so that the game finds it then. Both tutorials are enabled but
        // don't open by themselves, which leaves the moment to the test.
        game.WriteFile("remote-config.json", """
            { "tutorials": { "tutorials_data": [
                { "tutorial_type": 1, "enabled": true, "auto_show": false },
                { "tutorial_type": 2, "enabled": true, "auto_show": false }
            ] } }
            """);
        game.Start(2);
        Visitor.GetRich();
        foreach (TutorialType type in (TutorialType[])[TutorialType.BoardSelection, TutorialType.RiskSelection])
        {
            // Not every game has both choices; a missing one is skipped.
            if (Scene.FindAll<BaseSelectionTutorial>().FirstOrDefault(choice => choice.TutorialType == type) is not { } tutorial)
                continue;
            TutorialGame.Forget(type);
            Assert.True(TutorialUtils.TryShowTutorial(TutorialGame.Service, type));
            game.Run.Step(1);
            Rect board = tutorial.Machine.Object.WorldRect;
            for (int i = 0; i < 100; i++)
            {
                // Covers the board with a grid of 10 by 10 points, each in the middle of its cell:
                // 37 gives (0.75, 0.35). None lies on the edge, where a hit could go either way.
                var part = new Vector2((i % 10 + 0.5f) / 10, (i / 10 + 0.5f) / 10);
                Assert.Null(Input.HitTest(board.Min + board.Size * part)?.FindAbove<BaseMachine>());
            }

            // Noted before the press, because the press on Play may itself start the round that is
            // counted below.
            int rounds = game.Visitor.Rounds;
            Move? play = Move.Tap(Scene.Root.Child("Play"));
            play?.Make();
            // In some games, tapping Play doesn't end the tutorial, so press Escape.
            if (TutorialGame.Service.IsTutorialActive)
                Move.Escape.Make();
            Assert.True(TutorialUtils.IsCompleted(type));
            game.Run.Step(1);
            game.Visitor.Play(game.Run, 0);
            // A press that was possible must lead to a round, not just close the tutorial. Keno is
            // excepted, as Play there first needs a chosen number.
            Assert.True(game.Visitor.Rounds > rounds || play == null || app == OrvelApp.Keno, "The press only closed the tutorial.");
            game.Run.Step(1);
            TutorialGame.AssertNothingIsLeft();
        }
    }

    [Fact]
    public void WhatIsTheSameInAllGamesIsTaughtInOne()
    {
        using var game = new RestartableGame(OrvelApp.Plinko) { Tutorials = true };
        game.Start();
        TutorialUtils.SetCompleted(TutorialType.Play);
        TutorialUtils.SetCompleted(TutorialType.BoardSelection);
        game.Quit();
        // Imitate the first start of another game, which has no preferences yet.
        foreach (string file in Directory.GetFiles(game.Folder, "preferences*"))
            File.Delete(file);
        game.Start();
        // The Play tutorial is forgotten along with the preferences, so each game teaches it anew.
        // The board choice is kept outside them and stays completed.
        Assert.Equal((false, true), (TutorialUtils.IsCompleted(TutorialType.Play), TutorialUtils.IsCompleted(TutorialType.BoardSelection)));
    }
}
