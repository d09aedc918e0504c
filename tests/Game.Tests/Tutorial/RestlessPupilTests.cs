// The player without manners in every game, with a memory so short that he is taught again and again.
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
        List<TutorialType> lessons = [];
        using var player = new RandomPlayer(RandomPlayerTests.Setting("SEED", 5), book =>
        {
            GameStart.Build(app);
            book.Game = GamePlayer.Of(app, book);
            Observer.Instance.Get<TutorialStartedEvent>().Subscribe(started => lessons.Add(started.Tutorial.TutorialType));
            Scene.Root.Add(new SceneObject("Fidget") { Components = { new Fidget(book) } });
        });
        player.Play(RandomPlayerTests.Setting("ROUNDS", 60));
        output.WriteLine($"{string.Join(", ", lessons.CountBy(static type => type))}; {player.Quits} quits, {player.Kills} pulled plugs");
        Assert.Empty(player.Errors);
        // The leaderboard's lesson stands in every game; one without any of its own has nothing to teach.
        Assert.True(lessons.Count >= 4 || Scene.Root.FindAll<BaseTutorial>().All(static lesson => lesson is MenuTutorial), "He was hardly taught.");
    }

    // What fails in here is logged, and so fails the test.
    private sealed class Fidget(RandomPlayer player) : Component
    {
        private double _lastLesson;

        // A lesson that a tap starts can be closed again before the frame ends.
        protected override void OnCreated() => Observer.Instance.Get<TutorialStartedEvent>().Subscribe(_ => _lastLesson = Time.Real);

        protected override void OnLateUpdate()
        {
            if (!GameManager.Instance.IsDataLoaded)
                return;
            if (TutorialGame.Service.IsTutorialActive)
            {
                _lastLesson = Time.Real;
                CheckTheWayOut();
                Fiddle();
            }
            else if (Time.Real > _lastLesson + 0.4 && player.Chance(0.1))
            {
                TutorialGame.AssertNothingIsLeft();
                ForgetOne();
                _lastLesson = Time.Real;
            }
        }

        private static void CheckTheWayOut()
        {
            if (MenuManager.Service.IsNavigating || Scene.Root.Child("SampleAd") != null || SystemPanel.IsOpen)
                return;
            if (MenuManager.Service.CurrentMenu == MenuType.Main)
            {
                SceneObject cross = Scene.Root.Child("CloseTutorial")!;
                Assert.True(Move.Tap(cross) != null, $"The cross of {TutorialGame.Service.CurrentTutorial} lies under {Input.HitTest(cross.WorldPosition)}.");
            }
            else if (TutorialGame.Service.CurrentTutorial is not MenuTutorial)
            {
                Assert.Empty(TutorialGame.Lit);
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
            BaseTutorial one = all[Rng.Range(0, all.Length)];
            one.IsPlayedInSession = false;
            TutorialGame.Forget(one.TutorialType);
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, Math.Max(RestartableGame.Account.TotalPlayCount, 400)).Raise();
            // He is seldom idle for as long as the screen waits. The other types come at their game's own moments.
            if (one.TutorialType <= TutorialType.RiskSelection && !Visitor.IsInRound)
                TutorialUtils.TryShowTutorial(TutorialGame.Service, one.TutorialType);
        }
    }
}
