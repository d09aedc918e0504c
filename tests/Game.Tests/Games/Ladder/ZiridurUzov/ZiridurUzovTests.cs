// In this road game, a car hits the animal exactly when the round is lost.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Games.Ladder.ZiridurUzov;
using Orvel.Ui;
using static Orvel.Games.Ladder.ZiridurUzov.ZiridurUzovMachine;

namespace Orvel.Game.Tests.Games.Ladder.ZiridurUzov;

public sealed class ZiridurUzovTests() : RestartableGame(OrvelApp.ZiridurUzov)
{
    private static ZiridurUzovMainMenu Menu => Scene.FindAll<ZiridurUzovMainMenu>().Single();
    private static ZiridurUzovMachine Machine => Menu.Machine;
    private static ZiridurUzovModel Model => (ZiridurUzovModel)GameConfigs.Instance.MachineModel!;
    /// <summary>
    /// The lane that the animal is on or hopping to. The index must be that of a lane, so this
    /// can't be used at the start or past the last lane.
    /// </summary>
    private static Lane Lane => Machine.Lanes[Machine.CurrentLaneIndex];
    private static ZiridurUzovCharacter Animal => (ZiridurUzovCharacter)Menu.CharacterManager!.ActiveCharacter!;
    private static bool IsTeaching => ServiceManager.Get<ITutorialService>().IsTutorialActive;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhereverTheTrafficIsASafeStepStopsItAndALostOneIsRunOver(int character)
    {
        // The first lane is safe and the second is lost, so a round shows both ways for the car to
        // behave.
        Begin(1, 0);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, character).Raise();
        for (int round = 0; round < 8; round++)
        {
            Run.StepUntil(() => !Menu.IsGameRunning);
            // The wait grows from 0.1 to 3.11 seconds over the eight rounds, so the steps begin
            // with the traffic at different places.
            Run.Step(0.1 + 0.43 * round);
            // Only the current character's lanes are visible: each character has its own kind.
            Assert.Equal(Machine.Lanes.Reverse(), Machine.LaneContainer.FindAll<Lane>().Where(static lane => lane.Object.Active));
            // A barrier broken in the round before must be whole again.
            Assert.DoesNotContain(Machine.Lanes, static lane => lane.Barrier.Child("Broken") is { ActiveInTree: true });
            Menu.OnPlayButtonClick(false);
            Run.StepUntil(() => Machine.State == GameState.Idle);
            // The event comes without a lost step. The lane must ignore it: its barrier stays up
            // and its car stays behind it.
            new RunnerDiedEvent().Raise();
            Run.Step(0.5);
            Assert.True(Machine.State == GameState.Idle && Lane.Barrier.Active && Lane.Car is { Object.Active: true, IsPastBarrier: false });

            // Calls the machine directly to take the second step, which is the lost one.
            Machine.Move();
            Run.StepUntil(() => Machine.State == GameState.RunnerDied);
            // The car has to be at the animal when it dies. A car elsewhere on the lane would make
            // the loss look wrong.
            Assert.InRange(Vector2.Distance(Lane.Car.Object.WorldPosition, Animal.Object.WorldPosition), 0, 260);
            Run.Step(0.2);
            // Only the second character's lanes have a barrier that breaks.
            Assert.Equal(character == 1, Lane.Barrier.Child("Broken") is { ActiveInTree: true });
        }
    }

    [Fact]
    public void TheTrafficGoesOnWhileThePlayerOnlyWatches()
    {
        Start(20);
        float[] places = Places();
        // Compares two snapshots of the cars: within the limit of 2, no car may still be at its
        // first place.
        Run.StepUntil(() => places.Zip(Places()).All(static lane => lane.First != lane.Second), 2);

        static float[] Places() => [.. Machine.Lanes.Select(static lane => lane.Car.Object.Position.X)];
    }

    [Theory]
    [InlineData(RetryStrategy.CollectReward, 1, 60)]
    [InlineData(RetryStrategy.RespawnNextState, 1, 60)]
    [InlineData(RetryStrategy.RespawnSameState, 1, 40)]
    [InlineData(RetryStrategy.RespawnSameState, 0, 20)]
    public void ASecondChanceBringsBackWhatItsOfferSaid(RetryStrategy strategy, int fatal, long saved)
    {
        // The lane with the index `fatal` is the first one lost. The lanes pay 40, 60 and 80 for
        // the bet of 20.
        Begin(fatal == 0 ? [0, 1, 1] : [1, 0, 1]);
        Model.RetryStrategy = strategy;
        // Begin sets this chance to 0, so the offer has to be switched on after it.
        Model.FinishShowChance = 1;
        // The last of these hops is the one that kills the animal.
        for (int lane = 0; lane <= fatal; lane++)
            Hop("Play");
        Run.Step(2);
        Assert.Equal((MenuType.Finish, 0), (CurrentMenu, Account.OwedGems));
        SceneObject offer = MenuManager.Service.GetMenu(MenuType.Finish)!.Object;
        // The offer names the amount: 60 for the lane that was lost, 40 for the safe one before
        // it, or the bet of 20 if there was none.
        Assert.Contains(offer.FindAll<Label>(), label => label.Text.Contains($">{saved}"));

        WatchVideo("Finish/" + offer.Find<Orvel.Ui.Controls.BaseRewardedVideoBtn>()!.Object.Name);
        Assert.Equal(saved, Account.OwedGems);
        // CollectReward pays out and ends the round. The other strategies put the animal back on
        // the road, so the win still has to be taken.
        if (strategy != RetryStrategy.CollectReward)
        {
            Run.Step(1.2);
            Assert.Equal(saved, Menu.ControlGroup.Take.Amount);
            // After a loss on the first lane the animal is back at the start, well below that
            // lane. Otherwise it stands on the road.
            Assert.Equal(Machine.Lanes[0].Object.WorldPosition.Y > Animal.Object.WorldPosition.Y + 100, fatal == 0);
            Run.Tap("Take");
        }
        AssertPaid(saved);
    }

    /// <summary>
    /// The first row has an offer chance of 1 and still gets none, because that strategy makes no
    /// offer. The second has a chance of 0.
    /// </summary>
    [Theory]
    [InlineData(RetryStrategy.RestartFromBeginning, 1)]
    [InlineData(RetryStrategy.RespawnNextState, 0)]
    public void WithoutAnOfferTheRoundIsLostAfterASecond(RetryStrategy strategy, float chance)
    {
        Begin(0);
        Model.RetryStrategy = strategy;
        Model.FinishShowChance = chance;
        Hop("Play");
        Run.Step(1.1);
        Assert.Equal((MenuType.Main, GameState.Preparing), (CurrentMenu, Machine.State));
        // Once the round is being cleared away, a late call must throw and not revive the animal.
        Assert.Contains("Preparing, user can not respawn.", Assert.Throws<InvalidOperationException>(Machine.Respawn).Message);
        AssertPaid(0);
    }

    [Fact]
    public void BoughtHaySavesALostStepAndTheLastLaneLeadsToTheFinish()
    {
        Begin(1, 0);
        // Makes sure that the second lane, which is lost, has hay to offer.
        Model.Roads[0].GetLanes(0)[1].GoldenHayProbability = 1;
        Hop("Play");
        Run.Step(0.5);
        // A video that is closed early buys nothing.
        Run.Tap("HayVideo");
        Run.Step(2);
        Run.Tap("SampleAd/CloseAd");
        Run.Step(0.5);
        Assert.False(Machine.Lanes[1].IsProtected);
        WatchVideo("HayVideo");
        // The sign of the next lane works like "Play" and starts the hop.
        Run.Tap(Machine.Lanes[1].MultiplierObject.WorldPosition);
        Run.StepUntil(() => Machine.State == GameState.RoadEnd);
        // The lanes have the indices 0 and 1, so 2 is the finish behind them: passing the last
        // lane goes on to the end without another tap.
        Assert.Equal(2, Machine.CurrentLaneIndex);
        Assert.True(Machine.Lanes[1] is { Barrier.Active: false, Car: { Object.Active: true, IsPastBarrier: false } });
        // The hay turned the lost step into a safe one, so the second lane pays 20 x 3 = 60.
        AssertPaid(60);
    }

    [Fact]
    public void AHopWaitsForTheDraggedViewAndOnlyTheNextLaneTakesATap()
    {
        Begin(1, 1, 1, 1, 1);
        Hop("Play");
        Vector2 place = Animal.Object.WorldPosition;
        // The animal is on lane 0, so a tap on lane 2 must not move it.
        Run.Tap(Machine.Lanes[2].MultiplierObject.WorldPosition);
        // Drags the view 400 down, which takes the animal away from its usual place on the screen.
        Run.Drag(place + new Vector2(200, 500), place + new Vector2(200, 100));
        Assert.True(Animal.Object.WorldPosition.Y < place.Y - 300);
        // Three quick taps may start one hop only; the others must not be saved up for later.
        for (int tap = 0; tap < 3; tap++)
        {
            Run.Tap("Play");
            Run.Step(0.2);
        }
        Assert.Equal((GameState.Moving, 1), (Machine.State, Machine.CurrentLaneIndex));
        Run.Step(3);
        Assert.Equal(1, Machine.CurrentLaneIndex);
        // The view has followed the hop, so the animal is back at the same place on the screen
        // although it is a lane further.
        Assert.InRange(Vector2.Distance(place, Animal.Object.WorldPosition), 0, 1);
    }

    [Fact]
    public void TheHayOfTheTutorialHoldsTheBoardAndIsOnlyOfferedAgainWhenNoVideoWasAskedFor()
    {
        Begin(1, 0, 1);
        // With only Play done, the hay tutorial can come next, and it's allowed from the first
        // lane on.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([TutorialType.Play])).Raise();
        Model.IronHayTutorialMinLane = 0;
        Model.Roads[0].GetLanes(0)[1].GoldenHayProbability = 1;
        Hop("Play");
        Run.Step(1);
        Assert.True(IsTeaching && Machine.Lanes[1].IsProtected);
        // Move.Tap gives null for a control that can't be tapped. Here that holds for going on,
        // for taking the win and for the lane's sign.
        Assert.All([Run.Find("Play"), Run.Find("Take"), Machine.Lanes[1].MultiplierObject], static control => Assert.Null(Move.Tap(control)));
        Run.PressKey("Escape");
        Run.Step(1);
        // Leaving the tutorial without a video takes the protection away again: the hay is back on
        // offer and the car drives.
        Assert.True(!IsTeaching && Machine.Lanes[1] is { IsGoldenHayReady: true, Car.Object.Active: true });
        // The hay wasn't bought, so this step is lost with its chance of 0.
        Hop("Play");
        Assert.Equal(GameState.RunnerDied, Machine.State);
    }

    // Starts on a road whose lanes pay x2, x3 and so on.
    private void Begin(params float[] chances)
    {
        Start(1);
        // No second chance by default, so a loss is final unless a test sets this again.
        Model.FinishShowChance = 0;
        Model.Roads[0].ChanceItems =
        [
            .. chances.Select(static (chance, i) =>
                new LaneChanceItem { LaneModels = [new LaneModel { Multiplier = 2 + i, Probability = chance }] }),
        ];
        // The lanes are built from the config, so the machine has to hear of the change before a
        // test uses them.
        new MachineConfigChangedEvent().Raise();
        Run.Step(0.5);
    }

    private void Hop(string button)
    {
        Run.Tap(button);
        // The hop may not start at once. Waiting only for the end would stop here, before it has
        // begun.
        Run.StepUntil(() => Machine.State == GameState.Moving);
        Run.StepUntil(() => Machine.State != GameState.Moving);
    }

    private void AssertPaid(long win)
    {
        Visitor.Play(Run, 0);
        // The bet is 20, so a loss leaves 980 and a win of 60 leaves 1040.
        Assert.Equal(1000 - 20 + win, Gems);
    }
}
