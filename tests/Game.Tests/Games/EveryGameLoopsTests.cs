// Looping sounds, e.g. of engines, pause with the game and end with the round.
using Orvel.Engine.Sound;
using Orvel.Services.Feedbacks;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// Compares the loops heard in each game at rest, in a round, and after one change at a time.
/// Expect makes a change, gives the sound 0.3 seconds to follow, then counts the loops. The order
/// matters: each count starts from the state that the step before has left.
/// </summary>
public sealed class EveryGameLoopsTests
{
    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void TheyWaitForThePlayerAndEndWithTheRound(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        string[] idle = Loops();
        game.Visitor.Begin(game.Run);
        // Waits up to 40 steps of 0.05 seconds, so 2 seconds, for the loops to change. A game
        // whose rounds add no loop runs out the wait, and inRound equals idle.
        for (int i = 0; i < 40 && Loops().SequenceEqual(idle); i++)
            game.Run.Step(0.05);
        string[] inRound = Loops();

        // A popup stops all loops but the music; a window without focus is silent.
        Expect(1, static () => MenuManager.Navigate(MenuType.Settings));
        Expect(inRound.Length, MenuManager.ReturnPreviousMenu);
        Expect(1, static () => Runtime.Current.Scene.SetFocus(false));
        Assert.True(Mixer.Current.Paused);
        Expect(inRound.Length, static () => Runtime.Current.Scene.SetFocus(true));
        Assert.False(Mixer.Current.Paused);
        Expect(0, static () => SwitchSound(false));
        Expect(inRound.Length, static () => SwitchSound(true));

        // Sound goes off in the round and comes back on another screen, where it must not revive
        // the round's loops.
        SwitchSound(false);
        MenuManager.Navigate(MenuType.Leaderboard);
        game.Run.Step(0.5);
        Expect(1, static () => SwitchSound(true));
        MenuManager.ReturnPreviousMenu();
        game.Run.Step(1);
        Assert.Equal(idle, Loops());

        void Expect(int loops, Action change)
        {
            change();
            game.Run.Step(0.3);
            Assert.Equal(loops, Loops().Length);
        }

        static void SwitchSound(bool isOn) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.SoundSetting, isOn).Raise();
        static string[] Loops() => [.. Scene.Find<FeedbackManager>()!.AudibleLoops.Select(static clip => clip.Name).Order()];
    }
}
