// The reckless random player in every game. Its finished tutorials are forgotten, so that they start again and again.
using Orvel.App.Models;
using Orvel.Game.Tests.Games;
using Orvel.Game.Tests.Play;
using Orvel.Tutorial;
using Orvel.Ui;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Tutorial;

public sealed class RestlessPupilTests(ITestOutputHelper output)
{
    [Theory]
    [MemberData(nameof(EveryGameTests.Apps), MemberType = typeof(EveryGameTests))]
    public void WhateverHeDoesInALessonHeIsNeverTrappedAndNoGemMovesTwice(OrvelApp app)
    {
        List<TutorialType> started = [];
        using var player = new RandomPlayer(RandomPlayerTests.Setting("SEED", 5), book =>
        {
            GameStart.Build(app);
            book.Game = GamePlayer.Of(app, book);
            Observer.Instance.Get<TutorialStartedEvent>().Subscribe(start => started.Add(start.Tutorial.TutorialType));
            Scene.Root.Add(new SceneObject("Fidget") { Components = { new Fidget(book) } });
        });
        player.Play(RandomPlayerTests.Setting("ROUNDS", 60));
        output.WriteLine($"{string.Join(", ", started.CountBy(static type => type))}; {player.Quits} quits, {player.Kills} kills");
        Assert.Empty(player.Errors);
        // Every game has the leaderboard's tutorial. If it has no others, few starts are enough.
        Assert.True(started.Count >= 4 || Scene.Root.FindAll<BaseTutorial>().All(static tutorial => tutorial is MenuTutorial), "Too few tutorials started.");
    }

    // Errors thrown in this component are logged, which fails the test.
    private sealed class Fidget(RandomPlayer player) : Component
    {
        private double _lastTutorial;

        // Listens to the start as well, because a tutorial that a tap starts can end within the same frame.
        protected override void OnCreated() => Observer.Instance.Get<TutorialStartedEvent>().Subscribe(_ => _lastTutorial = Time.Real);

        protected override void OnLateUpdate()
        {
            if (!GameManager.Instance.IsDataLoaded)
                return;
            if (TutorialGame.Service.IsTutorialActive)
            {
                _lastTutorial = Time.Real;
                CheckTheWayOut();
                Fiddle();
            }
            else if (Time.Real > _lastTutorial + 0.4 && player.Chance(0.1))
            {
                TutorialGame.AssertNothingIsLeft();
                ForgetOne();
                _lastTutorial = Time.Real;
            }
        }

        private static void CheckTheWayOut()
        {
            if (MenuManager.Service.IsNavigating || Scene.Root.Child("SampleAd") != null || SystemPanel.IsOpen)
                return;
            if (MenuManager.Service.CurrentMenu == MenuType.Main)
            {
                SceneObject cross = Scene.Root.Child("CloseTutorial")!;
                string cover = $"The cross of {TutorialGame.Service.CurrentTutorial} lies under {Input.HitTest(cross.WorldPosition)}.";
                Assert.True(Move.Tap(cross) != null, cover);
            }
            else if (TutorialGame.Service.CurrentTutorial is not MenuTutorial)
            {
                Assert.Empty(TutorialGame.Highlighted);
                Assert.Null(Input.HitTest(Vector2.Zero)?.FindAbove<TutorialController>());
            }
        }

        private void Fiddle()
        {
            if (player.Chance(0.05))
                Runtime.Current.Scene.Fit(Rng.Range(360, 2000), Rng.Range(640, 1200));
            Vector2 point = Scene.Root.Size * new Vector2(Rng.Value - 0.5f, Rng.Value - 0.5f);
            if (player.Chance(0.2) && Input.HitTest(point)?.Name == "TutorialDim")
                new Move(point, point + new Vector2(0, Rng.Range(0, 2) * 200)).Make();
        }

        private static void ForgetOne()
        {
            BaseTutorial[] all = [.. Scene.FindAll<BaseTutorial>()];
            if (all.Length == 0)
                return;
            BaseTutorial forgotten = all[Rng.Range(0, all.Length)];
            forgotten.IsPlayedInSession = false;
            TutorialGame.Forget(forgotten.TutorialType);
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, Math.Max(RestartableGame.Account.TotalPlayCount, 400)).Raise();
            // Starts the common tutorials directly, as they wait for an idle player. The others start at certain moments of their game.
            if (forgotten.TutorialType <= TutorialType.RiskSelection && !Visitor.IsInRound)
                TutorialUtils.TryShowTutorial(TutorialGame.Service, forgotten.TutorialType);
        }
    }
}
