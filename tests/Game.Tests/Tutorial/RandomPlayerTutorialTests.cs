// Whatever the player taps during a tutorial, they can leave it and lose no gem.
using Orvel.App.Models;
using Orvel.Game.Tests.Games;
using Orvel.Game.Tests.Play;
using Orvel.Tutorial;
using Orvel.Ui;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Lets a random player loose on a game while a component in the same scene keeps tutorials coming.
/// Fidget works after each frame's update: during a tutorial it checks that there is a way out and
/// then disturbs it, and between tutorials it checks that nothing was left behind and makes one of
/// them new again. A failed check is thrown inside the component and logged, so it reaches the test
/// through the player's list of errors. The test also counts the starts, since a run in which
/// hardly any tutorial appeared would prove little.
/// </summary>
public sealed class RandomPlayerTutorialTests(ITestOutputHelper output)
{
    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void RandomTapsInATutorialNeverTrapThePlayerOrLoseGems(OrvelApp app)
    {
        // Kept outside the callback, so that the starts add up even if the game is built more than
        // once.
        List<TutorialType> started = [];
        using var player = new RandomPlayer(RandomPlayerTests.Setting("SEED", 5), book =>
        {
            GameStart.Build(app);
            book.Game = GamePlayer.Of(app, book);
            Observer.Instance.Get<TutorialStartedEvent>().Subscribe(start => started.Add(start.Tutorial.TutorialType));
            Scene.Root.Add(new SceneObject("Fidget") { Components = { new Fidget(book) } });
        });
        player.Play(RandomPlayerTests.Setting("ROUNDS", 60));
        output.WriteLine($"{string.Join(", ", started.CountBy(static type => type))}; {player.Quits} quits, {player.Crashes} crashes");
        Assert.Empty(player.Errors);
        // At least four tutorials must start, unless the leaderboard's is the game's only one.
        Assert.True(started.Count >= 4 || Scene.Root.FindAll<BaseTutorial>().All(static tutorial => tutorial is MenuTutorial), "Too few tutorials started.");
    }

    // Disturbs running tutorials and restarts finished ones, to find any that traps the player.
    private sealed class Fidget(RandomPlayer player) : Component
    {
        /// <summary>
        /// The time when a tutorial was last seen running, or when one was last forgotten. The
        /// pause of 0.4 seconds is counted from here.
        /// </summary>
        private double _lastTutorial;

        // A tutorial can start and end within one frame, which OnLateUpdate would miss.
        protected override void OnCreated() => Observer.Instance.Get<TutorialStartedEvent>().Subscribe(_ => _lastTutorial = Time.Real);

        protected override void OnLateUpdate()
        {
            if (!GameManager.Instance.IsDataLoaded)
                return;
            if (TutorialGame.Service.IsTutorialActive)
            {
                // Renewed in each frame of the tutorial, so that the pause starts at its end and
                // leaves the dark overlay time to fade.
                _lastTutorial = Time.Real;
                CheckTheWayOut();
                Fiddle();
            }
            else if (Time.Real > _lastTutorial + 0.4 && player.Chance(0.1))
            {
                // Must come before ForgetOne, which may start the next tutorial at once.
                TutorialGame.AssertNothingIsLeft();
                ForgetOne();
                // Starts the pause anew even if ForgetOne started nothing.
                _lastTutorial = Time.Real;
            }
        }

        private static void CheckTheWayOut()
        {
            // A change of menu, an ad or a system panel may rightly cover the cross for a while.
            if (MenuManager.Service.IsNavigating || Scene.Root.Child("SampleAd") != null || SystemPanel.IsOpen)
                return;
            if (MenuManager.Service.CurrentMenu == MenuType.Main)
            {
                SceneObject cross = Scene.Root.Child("CloseTutorial")!;
                string cover = $"The cross of {TutorialGame.Service.CurrentTutorial} lies under {Input.HitTest(cross.WorldPosition)}.";
                // Move.Tap only works out the tap and gives null if something covers the cross.
                // Without Make nothing is pressed, so the check doesn't end the tutorial.
                Assert.True(Move.Tap(cross) != null, cover);
            }
            else if (TutorialGame.Service.CurrentTutorial is not MenuTutorial)
            {
                // Behind another menu a tutorial must neither light anything nor take the taps.
                // The middle of the screen, at zero, is the sample; a MenuTutorial is exempt, as
                // it goes on in the other menu.
                Assert.Empty(TutorialGame.Highlighted);
                Assert.Null(Input.HitTest(Vector2.Zero)?.FindAbove<TutorialController>());
            }
        }

        private void Fiddle()
        {
            if (player.Chance(0.05))
                Runtime.Current.Scene.Fit(Rng.Range(360, 2000), Rng.Range(640, 1200));
            // Zero is the middle, so random values from 0 to 1 are shifted by a half: 0.5 gives
            // the middle, 0 an edge.
            Vector2 point = Scene.Root.Size * new Vector2(Rng.Value - 0.5f, Rng.Value - 0.5f);
            // Only the dark itself is touched, never a button. The factor is 0 or 1, which makes
            // it a tap or a swipe of 200 upwards.
            if (player.Chance(0.2) && Input.HitTest(point)?.Name == "TutorialDim")
                new Move(point, point + new Vector2(0, Rng.Range(0, 2) * 200)).Make();
        }

        private static void ForgetOne()
        {
            BaseTutorial[] all = [.. Scene.FindAll<BaseTutorial>()];
            if (all.Length == 0)
                return;
            BaseTutorial forgotten = all[Rng.Range(0, all.Length)];
            // The mark of this session is separate from the stored progress; both have to go
            // before it can start again.
            forgotten.IsPlayedInSession = false;
            TutorialGame.Forget(forgotten.TutorialType);
            // Raises the count to 400 but never lowers it: 250 becomes 400, and 900 stays.
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, Math.Max(RestartableGame.Account.TotalPlayCount, 400)).Raise();
            // The common tutorials wait for an idle player, so start them directly.
            if (forgotten.TutorialType <= TutorialType.RiskSelection && !Visitor.IsInRound)
                TutorialUtils.TryShowTutorial(TutorialGame.Service, forgotten.TutorialType);
        }
    }
}
