// Ice Fishing pays for a fish at once, before the animation of the catch ends.
using Orvel.Games.Nerve.IceFishing;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Nerve.IceFishing;

public sealed class IceFishingTests() : RiggedFlightGame(OrvelApp.IceFishing)
{
    private static FishingMainMenu Menu => Scene.Find<FishingMainMenu>()!;
    private static FishingMachine Machine => Menu.Machine;

    [Fact]
    public void ACatchIsPaidAtOnceAndNeitherMoreTapsNorTheEndOfTheReelChangeIt()
    {
        long before = Cast(escapePoint: 3);
        Run.Step(0.15);
        // Still in the throw, so this tap must not take the win: the number has to go on to 1.55.
        Menu.OnPlayButtonClick(false);
        Run.StepUntil(static () => Machine.MultiplierController.Text.Text == "1.55x");
        Input.State.PointerDown(Menu.Object.Child("Play")!.WorldPosition);
        // The bet is 20 and 20 x 1.55 = 31, so the gain is 11. No time passes between the press
        // and this check, so the payout can't depend on the animation.
        Assert.Equal((before + 11, MenuType.Main), (Gems, CurrentMenu));

        TapUntil(FishingState.Resolving);
        // The label names the escape point, not the 1.55 at which the fish was caught.
        Assert.Equal("The line held up to 3.00x", Menu.Object.Child("Held")!.Require<Label>().Text);
        Assert.False(Machine.MultiplierController.CrashMark!.Active);
        TapUntil(FishingState.Idle);
        Run.Step(1);
        Assert.Equal((before + 11, 1, false), (Gems, Finishes.Count, Menu.IsGameRunning));
    }

    [Fact]
    public void AfterACatchTheNumberRunsOnAtItsOwnPace()
    {
        Cast(escapePoint: 5);
        Run.StepUntil(static () => Machine.MultiplierController.Value >= 1.1f);
        // The start of the flight plus its full duration. At 2 seconds into a flight of 10, the
        // end is due 8 seconds from now, and the catch must not move it.
        double due = Time.Game - Machine.MultiplierController.GetFlightTime() + Machine.Config.TotalFlyDuration;
        Menu.OnPlayButtonClick(false);
        Run.StepUntil(static () => Machine.State == FishingState.Resolving, 20);
        Assert.Equal(due, Time.Game, 0.05);
    }

    [Fact]
    public void TheReelWaitsWithTheNumberBehindAPopup()
    {
        Cast(escapePoint: 4);
        Run.Step(2);
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(0.5);
        float reeled = Machine.Character.ReelProgress;
        Run.Step(3);
        // At least 0.1 proves that the reel had moved at all, and at most the earlier value that
        // it didn't go on behind the popup.
        Assert.InRange(Machine.Character.ReelProgress, 0.1f, reeled);
    }

    /// <summary>
    /// The last case shows a cap: an escape point of 50 is reported as 5.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1.5f, 1.5f)]
    [InlineData(50, 5)]
    public void AnEscapeIsALossAtItsPointWhateverIsTappedAfterIt(float escapePoint, float reported)
    {
        long before = Cast(escapePoint);
        Run.StepUntil(static () => Machine.State == FishingState.Resolving, 20);
        TapUntil(FishingState.Idle);
        Assert.Equal((before - 20, reported, false), (Gems, Assert.Single(Finishes).EarnedMultiplier, Menu.IsGameRunning));
    }

    /// <summary>
    /// The amounts are net of the bet of 20. Quitting in the throw returns the 20, so nothing is
    /// won, and at 3.2 seconds the number stands at 2 and pays 40. After a catch at that moment,
    /// the further 1.5 seconds and the restart add nothing.
    /// </summary>
    [Theory]
    [InlineData(0.3, false, 0)]
    [InlineData(3.2, false, 20)]
    [InlineData(3.2, true, 20)]
    public void QuittingPaysTheStakeInTheThrowTheNumberOnTheReelAndACatchOnlyOnce(double seconds, bool catches, long won)
    {
        long before = Cast(escapePoint: 4.5f);
        Run.Step(seconds);
        if (catches)
        {
            Menu.OnPlayButtonClick(false);
            Run.Step(1.5);
        }
        Restart();
        Assert.Equal(before + won, Gems);
    }

    /// <summary>
    /// Even a negative risk gives a fish and not an error.
    /// </summary>
    [Theory]
    [InlineData(-1, "perch")]
    [InlineData(1, "salmon")]
    [InlineData(7, "angler")]
    public void EachRiskHasItsFish(int risk, string fish)
    {
        Start(1.5);
        Machine.UpdateConfig([], risk);
        Assert.Equal(fish, Machine.Fish.Species.Name);
    }

    /// <summary>
    /// Taps once per frame. The limit of 1000 frames makes a state that is never reached fail at
    /// the assertion and not hang the test.
    /// </summary>
    private void TapUntil(FishingState state)
    {
        for (int frame = 0; frame < 1000 && Machine.State != state; frame++)
        {
            Menu.OnPlayButtonClick(false);
            Run.Step();
        }
        Assert.Equal(state, Machine.State);
    }

    // Starts a round, and returns the gems from before the bet.
    private long Cast(float escapePoint)
    {
        StartWith(escapePoint);
        long before = Gems;
        Run.Tap("Play");
        return before;
    }
}
