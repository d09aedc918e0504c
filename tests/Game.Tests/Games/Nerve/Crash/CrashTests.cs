// Crash pays the number shown when the player stops, and nothing after the crash.
using Orvel.Games.Nerve.Crash;
using Orvel.Ui.Controls;

namespace Orvel.Game.Tests.Games.Nerve.Crash;

/// <summary>
/// The stake is 20 gems unless a flight is free. Tests fix the crash point first, then press Play,
/// which both starts a flight and cashes it out.
/// </summary>
public sealed class CrashTests() : RiggedFlightGame(OrvelApp.Crash)
{
    private static CrashMainMenu Menu => Scene.Find<CrashMainMenu>()!;
    private static string Number => Menu.Machine.MultiplierController.Text.Text;

    [Fact]
    public void ThePressTakesTheNumberShownOnceAndADoubleClickOnPlayTakesNothing()
    {
        StartWith(crashPoint: 3);
        long before = Gems;
        Run.Tap("Play");
        // This is the second click of a double click. It comes so soon after the first that it
        // must not cash out the new flight.
        Run.Step(0.15);
        PressPlay();
        Run.StepUntil(static () => Number == "1.55x");
        // Only the press is sent, without a release, to show that the payout is fixed when the
        // finger goes down: 20 x 1.55 = 31 is owed at once.
        Input.State.PointerDown(Menu.Object.Child("Play")!.WorldPosition);
        Assert.Equal(31, Account.OwedGems);

        Run.Step(0.5);
        // Another press half a second later must change neither the number nor the payout. The
        // gain stays 31 - 20 = 11.
        PressPlay();
        Assert.Equal("1.55x", Number);
        Visitor.Play(Run, 0);
        Assert.Equal((before + 11, 1), (Gems, Finishes.Count));
    }

    /// <summary>
    /// A crash point of 1.237 is shown cut to two decimals, not rounded up, and 50 is held at the
    /// limit of 10.00x.
    /// </summary>
    [Theory]
    [InlineData(1, "1.00x")]
    [InlineData(1.237f, "1.23x")]
    [InlineData(50, "10.00x")]
    public void FromTheFrameOfTheCrashNothingIsPaidForAPressOrAPowerFailure(float crashPoint, string shown)
    {
        StartWith(crashPoint);
        long before = Gems;
        Run.Tap("Play");
        // This stops at the first frame in which the crash is visible, the earliest moment when a
        // press is too late.
        Run.StepUntil(static () => Menu.Machine.State == FlightState.FlyingAway, 20);
        Menu.OnPlayButtonClick(false);
        Run.Step();
        Assert.Equal((shown, KestivaButtonState.FlyAway), (Number, Menu.ControlGroup.State));
        // Restarting pays out what is still owed, so losing exactly the stake of 20 proves that
        // nothing was saved as a win.
        CrashAndRestart();
        Assert.Equal(before - 20, Gems);
    }

    /// <summary>
    /// The first flight crashes at 1.2x by itself. The second would go on to 9x, but is taken at
    /// 1.10x.
    /// </summary>
    [Theory]
    [InlineData(1.2f, false)]
    [InlineData(9, true)]
    public void TheEndOfAFlightStaysInSightUntilItsResultIsCollected(float crashPoint, bool isTaken)
    {
        StartWith(crashPoint);
        SceneObject board = Menu.Machine.Object, sky = Menu.Machine.World.Object;
        Run.Tap("Play");
        Run.StepUntil(static () => Number == "1.10x");
        if (isTaken)
            PressPlay();
        Run.StepUntil(static () => CurrentMenu == MenuType.Result);
        Run.Step(1);
        // After a crash, the board freezes only once the explosion has ended.
        Assert.Equal((isTaken, isTaken), (board.IsFrozen, sky.IsFrozen));
        Run.Step(3);
        // The machine has gone idle behind the result, yet the board and sky must stay frozen
        // until Escape closes it.
        Assert.Equal((FlightState.Idle, true, true), (Menu.Machine.State, board.IsFrozen, sky.IsFrozen));
        Move.Escape.Make();
        Run.Step(0.1);
        Assert.Equal((false, false), (board.IsFrozen, sky.IsFrozen));
    }

    /// <summary>
    /// After 0.3 s the craft is still on the pad and the stake is returned. After 5.05 s the number
    /// is about 2x, so 40 is paid and the gain is 20.
    /// </summary>
    [Theory]
    [InlineData(0.3, 0)]
    [InlineData(5.05, 20)]
    public void QuittingPaysTheStakeOnThePadAndTheNumberInFlight(double seconds, long won)
    {
        StartWith(crashPoint: 9);
        Assert.Equal(won, QuitAfter(seconds));
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(2, true)]
    public void MeteorsFallOnlyWhereTheSceneryIsAboveZero(int scenery, bool isShown)
    {
        WriteFile("remote-config.json", $$"""{"kestiva_background":{{scenery}}}""");
        Start();
        Assert.Equal(isShown, Menu.Machine.World.Meteors.Object.Active);
    }

    /// <summary>
    /// The popup opens once before take-off and once during the flight.
    /// </summary>
    [Theory]
    [InlineData(0.3)]
    [InlineData(2)]
    public void AFlightWaitsBehindAPopup(double seconds)
    {
        StartWith(crashPoint: 2);
        Run.Tap("Play");
        Run.Step(seconds);
        Menu.OnStoreBtnClicked();
        Run.Step(1);
        // The stars' offset shows whether the flight moves. It is read a second after the store
        // opens, and must be the same 10 seconds later.
        AxisShifter stars = Scene.Find<AxisShifter>()!;
        Vector2 offset = stars.Offset;
        Run.Step(10);
        Assert.Equal((MenuType.Store, true, offset), (CurrentMenu, Menu.Machine.CanCashOut, stars.Offset));
        Move.Escape.Make();
        // The flight then goes on from where it stopped and still reaches its crash point of
        // 2.00x.
        Run.StepUntil(static () => Number == "2.00x", 6);
    }

    /// <summary>
    /// Watching the video raises the crash point from 1.2 to 1.7. Closing the offer leaves it at
    /// 1.2, but the flight starts all the same.
    /// </summary>
    [Theory]
    [InlineData(true, 1.7f)]
    [InlineData(false, 1.2f)]
    public void TheInsuranceComesAfterTheSpendAndAnyAnswerStartsTheFlight(bool isWatched, float crashPoint)
    {
        StartWith(1.2f, model => model["insurance"]!["play_count_interval"] = 1);
        long before = Gems;
        OpenOffer(MenuType.KestivaInsurance);
        // The stake is already spent while the offer is open, but the flight must wait for the
        // answer.
        Assert.Equal((before - 20, false), (Gems, Menu.Machine.IsRunning));
        if (isWatched)
            WatchOffer();
        else
            Move.Escape.Make();
        Run.StepUntil(() => Finishes.Count > 0, 20);
        Assert.Equal(crashPoint, Menu.Machine.Config.TargetMultiplier);
    }

    [Fact]
    public void AFreeFlightCostsNothingAndARefusedOrClosedOneGivesWayToAPaidOne()
    {
        // With an interval of 0 the offer is there from the first press, before any paid flight.
        StartWith(9, model => model["free_flight"]!["play_count_interval"] = 0);
        long before = Gems;
        OpenOffer(MenuType.KestivaFreePlay);
        WatchOffer();
        Assert.Equal(0, PlayFlight());
        // The free flight has a bet of 250 that the player doesn't pay: taking away the win leaves
        // the gems as they were. It isn't counted as a play either.
        Assert.Equal((250, before, 0), (Menu.RoundBet, Gems - Finishes[0].WinAmount, Account.TotalPlayCount));

        OpenOffer(MenuType.KestivaFreePlay);
        // Refusing with the button starts the paid flight directly, so no further press is needed
        // here.
        Run.Tap("Reject");
        Assert.Equal(20, PlayFlight());

        OpenOffer(MenuType.KestivaFreePlay);
        Move.Escape.Make();
        Run.Step(1);
        Assert.False(Menu.IsGameRunning);
        // Closing the offer with Escape starts nothing. This press starts a paid flight instead of
        // opening the offer again.
        PressPlay();
        Assert.Equal(20, PlayFlight());
    }

    [Fact]
    public void AfterAFreeFlightTheNextOneIsPaidFor()
    {
        // An interval of 1 asks for one paid flight before the offer. The flight after the free
        // one must again cost 20.
        StartWith(9, static model => model["free_flight"]!["play_count_interval"] = 1);
        PressPlay();
        Assert.Equal(20, PlayFlight());
        OpenOffer(MenuType.KestivaFreePlay);
        WatchOffer();
        Assert.Equal(0, PlayFlight());
        PressPlay();
        Assert.Equal(20, PlayFlight());
    }

    /// <summary>
    /// Types 0 and 1 fix the craft for both pilots. Type 2 leaves it to the pilot: the first flies
    /// vertically, the second doesn't.
    /// </summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, true, true)]
    [InlineData(2, true, false)]
    public void TheConfigurationOrElseThePilotChoosesTheCraft(int flightType, bool isFirstVertical, bool isSecondVertical)
    {
        WriteFile("remote-config.json", $$"""{ "rocket_flight_type": {{flightType}} }""");
        Start(1);
        Assert.Equal(isFirstVertical, Menu.Machine.IsVerticalFlight);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, 1).Raise();
        PlayRound();
        Assert.Equal(isSecondVertical, Menu.Machine.IsVerticalFlight);
    }

    [Fact]
    public void TheTutorialHoldsTheFlightUntilItIsClosed()
    {
        // Tutorials must be switched on before the game starts.
        Tutorials = true;
        StartWith(crashPoint: 1.5f);
        Run.Tap("Play");
        Run.Step(10);
        // Ten seconds would be enough to crash at 1.5x, so a number still at 1.30x means that the
        // tutorial holds the flight.
        Assert.Equal(("1.30x", true), (Number, Players.Visitor.IsInTutorial));
        // The tutorial has stopped the flight: opening and closing a popup doesn't restart it.
        Orvel.Ui.MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        Move.Escape.Make();
        Run.Step(1);
        Assert.Equal(("1.30x", true, true), (Number, Players.Visitor.IsInTutorial, Players.Visitor.SeesTheGame));
        // The first Escape closed the settings and this one closes the tutorial. The flight then
        // runs to its crash and wins nothing.
        Move.Escape.Make();
        Run.StepUntil(() => Finishes.Count > 0, 4);
        Assert.Equal(0, Finishes[0].WinAmount);
    }

    /// <summary>
    /// A move that starts and ends at the same point is a tap on the button.
    /// </summary>
    private static void PressPlay()
    {
        Vector2 button = Menu.Object.Child("Play")!.WorldPosition;
        new Move(button, button).Make();
    }

    /// <summary>
    /// The offer must be due when this is called: the press has to open it within a second, or the
    /// test fails here.
    /// </summary>
    private void OpenOffer(MenuType offer)
    {
        PressPlay();
        Run.Step(1);
        Assert.Equal(offer, CurrentMenu);
    }

    private void WatchOffer() => WatchVideo("Panel/Video");

    // Plays the coming flight to its end, and returns how many gems the player spent on it.
    private long PlayFlight()
    {
        // A flight can already be under way behind an offer, so this waits until it can be cashed
        // out and the main menu is in front.
        Run.StepUntil(static () => Menu.Machine.CanCashOut && CurrentMenu == MenuType.Main);
        Visitor.Play(Run, 0);
        return Finishes[^1].Stake;
    }
}
