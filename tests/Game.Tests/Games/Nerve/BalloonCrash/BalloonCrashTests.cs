// Balloon Crash pays the number shown if the player stops before the pop.
using Newtonsoft.Json.Linq;
using Orvel.Engine.Sound;
using Orvel.Games.Nerve;
using Orvel.Games.Nerve.BalloonCrash;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Nerve.BalloonCrash;

/// <summary>
/// The stake is 20 gems in these tests, and the crash point is fixed before each round, so the sums
/// below are exact.
/// </summary>
public sealed class BalloonCrashTests() : RiggedFlightGame(OrvelApp.BalloonCrash)
{
    private static BalloonCrashMainMenu Menu => Scene.Find<BalloonCrashMainMenu>()!;

    /// <summary>
    /// Filling isn't linear: 1.5 s of 13 gives 0.1, not 0.115. A time beyond the duration stays at
    /// 1, as with 14 of 13.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 13, 0.1f)]
    [InlineData(3, 13, 0.2f)]
    [InlineData(8, 13, 0.6f)]
    [InlineData(14, 13, 1)]
    [InlineData(1.5f, 3, 0.5f)]
    public void TheBalloonFillsByTheTimeOfTheWholeCurve(float elapsed, float duration, float inflation) =>
        Assert.Equal(inflation, BalloonCrashMachine.GetInflationProgress(elapsed, duration), 0.0001f);

    [Fact]
    public void ACaughtBalloonPaysTheNumberShownAndNeverPops()
    {
        // The pop is due just after 1.50x, so the half second that follows the catch would pass it
        // if the catch didn't stop the balloon.
        StartWith(crashPoint: 1.52f);
        long before = Gems;
        Run.Tap("Play");
        Run.StepUntil(static () => Menu.Machine.MultiplierController.Text.Text == "1.50x");
        Menu.OnPlayButtonClick(false);
        Run.Step(0.5);
        Assert.Equal(
            (BalloonCrashMachine.State.Collected, "1.50x"),
            (Menu.Machine.CurrentState, Menu.ControlGroup.HoldText.Text));
        Assert.True(Menu.Object.Find<EarningPanel>()!.Object.Active);

        Visitor.Play(Run, 0);
        // The stake of 20 returns 20 x 1.5 = 30, a gain of 10, and the round finishes only once.
        Assert.Equal((before + 10, 1, false), (Gems, Finishes.Count, Menu.Object.Find<EarningPanel>()!.Object.Active));
    }

    /// <summary>
    /// The first balloon pops at the lowest number and the second has a very high crash point, but
    /// both must pop within 20 seconds.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(50)]
    public void ATapAfterThePopNeitherPaysNorStartsAnotherRound(float crashPoint)
    {
        StartWith(crashPoint);
        long before = Gems;
        Run.Tap("Play");
        Run.StepUntil(static () => Menu.Machine.CurrentState == BalloonCrashMachine.State.Popped, 20);
        Menu.OnPlayButtonClick(false);
        Run.Step(5);
        // Five seconds later the machine is idle again with one finish and only one stake spent,
        // so the late tap neither paid nor started a round.
        Assert.Equal(
            (before - 20, 1, BalloonCrashMachine.State.Idle, MenuType.Result),
            (Gems, Finishes.Count, Menu.Machine.CurrentState, CurrentMenu));
    }

    // The popped balloon must still be there when the result popup freezes the board.
    [Fact]
    public void ARoundFinishesBeforeTheNextBalloonIsReady()
    {
        StartWith(crashPoint: 1);
        BalloonCrashMachine.State? last = null;
        // The state is copied inside the handler, at the moment of the event. Read after the step,
        // it might already have moved on.
        Observer.Instance.Get<FinishEvent>().Subscribe(_ => last = Menu.Machine.CurrentState);
        Run.Tap("Play");
        Run.StepUntil(() => last != null, 20);
        Assert.Equal(BalloonCrashMachine.State.Popped, last);
    }

    [Fact]
    public void TheTopIsWarnedOfUntilTheCatch()
    {
        StartWith(crashPoint: 5);
        Run.Tap("Play");
        SceneObject warning = Menu.Object.Find<TopWarning>()!.Object.Children[0];
        Run.StepUntil(() => warning.Active, 20);
        // The warning appears at 3x. The margin of 0.05 allows for the growth within one frame.
        Assert.InRange(Menu.Machine.MultiplierController.Value, 3, 3.05f);
        Menu.OnPlayButtonClick(false);
        Run.Step();
        Assert.Equal((false, "No balloon holds past 5x!"), (warning.Active, warning.Find<Label>()!.Text));
    }

    [Fact]
    public void OnlyTheMusicIsHeardWhileTheFlightWaits()
    {
        StartWith(crashPoint: 5);
        Run.Tap("Play");
        Run.Step(3);
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        // Checking again and again for 1.5 seconds catches a flight sound that resumes or repeats,
        // which a single check could miss.
        for (double waited = 0; waited < 1.5; waited += 0.1)
        {
            Run.Step(0.1);
            Assert.Equal(1, Mixer.Current.PlayingCount);
        }
    }

    /// <summary>
    /// At 0.3 s the balloon is still on the ground and the stake comes back, a gain of 0. At 4.52 s
    /// the number is about 2x: 40 is paid for a stake of 20.
    /// </summary>
    [Theory]
    [InlineData(0.3, 0)]
    [InlineData(4.52, 20)]
    public void QuittingPaysTheStakeOnTheGroundAndTheNumberInFlight(double seconds, long won)
    {
        StartWith(crashPoint: 4);
        Assert.Equal(won, QuitAfter(seconds));
    }

    /// <summary>
    /// Balloon 7 is not shown: the game falls back to balloon 1.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(7, 1)]
    [InlineData(0, 0)]
    public void TheConfigurationNamesTheBalloon(int configured, int shown)
    {
        StartWith(2, config: new JObject { [RemoteConfigKeys.Character] = configured });
        Assert.Equal(shown, Menu.CharacterManager!.ActiveCharacter!.Data!.Id);
    }
}
