// In Dice, the payout always matches the rolled number on the screen.
using Orvel.Games.Table.Dice;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Table.Dice;

/// <summary>
/// Plays Dice through taps and drags, and compares the number, verdict, multipliers and gems on the
/// screen with each other. PlayAndWatch rolls once and returns the win, which is already owed while
/// the numbers still flicker, so the tests can check that the screen later agrees with it. Other
/// tests disturb a round, by tapping during the roll, leaving the screen or resetting the machine,
/// and the last ones cover the tutorial and new configurations. The first shipped board runs from 1
/// to 100 and starts at 50, with a bet of 20.
/// </summary>
public sealed class DiceScreenTests() : RestartableGame(OrvelApp.Dice)
{
    private static DiceMenu Menu => Scene.Find<DiceMenu>()!;
    private static DiceGameControlGroup Panel => Menu.ControlGroup;
    private static string Shown => Menu.Machine.RolledNumberText.Text;
    private static bool IsTeaching => ServiceManager.Get<ITutorialService>().IsTutorialActive;

    [Theory]
    [InlineData("Under")]
    [InlineData("Over")]
    public void TheDieTheVerdictAndTheGemsAgreeWithTheBag(string side)
    {
        Start(1);
        // With 50 chosen, 49 numbers win under and 50 over: 96 / 49 is 1.96 and 96 / 50 is 1.92.
        Assert.Equal((50, "-", "x1.96", "x1.92"), (Menu.SelectedNumber, Shown, TextOf(Panel.Under), TextOf(Panel.Over)));
        HashSet<bool> seen = [];
        for (int round = 0; round < 8; round++)
        {
            long before = Gems;
            long win = PlayAndWatch(side);
            int roll = int.Parse(Shown);
            bool isWin = side == "Under" ? roll < 50 : roll > 50;
            // 20 gems at these odds give 39.18 and 38.4, both cut to whole gems.
            long winOfSide = side == "Under" ? 39 : 38;
            Assert.Equal(isWin ? winOfSide : 0, win);
            Assert.Equal(before - 20 + win, Gems);
            Assert.Equal(isWin ? RollResult.Win : RollResult.Lose, Menu.Machine.RollResultState.State);
            Assert.StartsWith($"{roll} is {(isWin ? "" : "not ")}{side.ToLowerInvariant()} 50", Menu.Machine.Verdict.Text);
            seen.Add(isWin);
        }
        // The eight rounds must include a win and a loss, or one half of the checks above would
        // never have run.
        Assert.Equal(2, seen.Count);
    }

    /// <summary>
    /// A drag of 430 moves the pin about 48 numbers up, to where almost every number wins under and
    /// a win pays 19, less than the bet of 20.
    /// </summary>
    [Theory]
    [InlineData(0, 39)]
    [InlineData(430, 19)]
    public void OnlyAWinAboveTheBetOpensTheChest(float drag, long paid)
    {
        Start(1);
        Run.Drag("pin", new Vector2(drag, 0));
        // Plays until the expected win comes. Any other round must pay nothing, so a wrong amount
        // fails here instead of looping on.
        while (PlayAndWatch("Under") is var win && win != paid)
            Assert.Equal(0, win);
        Assert.Equal((RollResult.Win, paid > 20), (Menu.Machine.RollResultState.State, Menu.Machine.Chest.Active));
    }

    [Fact]
    public void ATapStopsATurningDrumAndNothingChangesTheRoundAfterwards()
    {
        Start(1);
        Run.Drag("Numbers", new Vector2(0, -260));
        Run.Tap("Over");
        int selected = Menu.SelectedNumber;
        long gems = Gems;
        // Makes sure that the drag really moved the drum, or the checks below would prove little.
        Assert.NotEqual(50, selected);
        Assert.Equal((SideButtonState.Inactive, SideButtonState.Selected), (Panel.Under.State, Panel.Over.State));

        // The roll has begun, so neither the other side nor the number picker may react to these
        // taps.
        Run.Tap(Panel.Under.Object.WorldPosition);
        Run.Tap(Panel.NumberPicker.Object.WorldPosition + new Vector2(0, 100));
        Run.Step(1);
        Assert.Equal((selected, gems), (Menu.SelectedNumber, Gems));
        // 100 minus the chosen number is how many numbers win over it: with 52 chosen, 96 / 48
        // gives x2.
        Assert.Equal(NumberUtils.ToMultiplier(96f / (100 - selected)), TextOf(Panel.Over));
    }

    [Fact]
    public void ThePinIsDraggedToANumberButNotDuringARoll()
    {
        Start(1);
        // Each number is 9 units wide, so this drag leads from 50 to 10.
        Run.Drag("pin", new Vector2(-360, 0));
        Assert.Equal((10, "x10.67"), (Menu.SelectedNumber, TextOf(Panel.Under)));
        // This drag would pass the lower end, but the pin stops at 2, the lowest choice that
        // leaves a winning number under it.
        Run.Drag("pin", new Vector2(-300, 0));
        Assert.Equal(2, Menu.SelectedNumber);
        Run.Tap("Over");
        Run.Drag("pin", new Vector2(300, 0));
        Run.Step(3);
        Assert.Equal(2, Menu.SelectedNumber);
    }

    [Fact]
    public void TheNumberIsStillChosenAfterALookAtAnotherScreen()
    {
        Start(1);
        Run.Drag("pin", new Vector2(-360, 0));
        // Leaves the screen and comes back; both the number and the multiplier shown for it must
        // return.
        MenuManager.Navigate(MenuType.Leaderboard);
        Run.Step(1);
        MenuManager.ReturnPreviousMenu();
        Run.Step(1);
        Assert.Equal((10, "x10.67"), (Menu.SelectedNumber, TextOf(Panel.Under)));
    }

    [Fact]
    public void ARollThatIsBrokenOffPaysWhatWasDrawnAndLeavesTheBagReady()
    {
        Start(1);
        for (int round = 0; round < 8; round++)
        {
            Run.Tap("Under");
            // Interrupts the roll either while the numbers flicker or when the result is already on the screen.
            Run.Step(round % 2 == 0 ? 0.5 : 1.62);
            // The win is owed from the moment of the draw, so this sum is the balance to expect
            // once the roll is broken off.
            long expected = Gems + Account.OwedGems;
            // Setting up the machine again in the middle of a roll is what breaks it off.
            Menu.Machine.Setup(Menu.CurrentBoard);
            Run.Step(1);
            Assert.Equal((expected, "-", false), (Gems, Shown, Menu.IsGameRunning));
            Assert.Equal((SideButtonState.Active, SideButtonState.Active), (Panel.Under.State, Panel.Over.State));
        }
    }

    [Fact]
    public void AnotherBoardStartsInItsMiddleAndKeepsTheBet()
    {
        Start(1);
        Run.Tap("Bets/More");
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 2).Raise();
        // The board from 1 to 10 starts at 5, where four numbers win under: 9.6 / 4 is 2.4. The
        // raised bet of 50 stays.
        Assert.Equal((10, 5, 50L, "x2.4"), (Menu.CurrentBoard.Max, Menu.SelectedNumber, Menu.CurrentBet, TextOf(Panel.Under)));
    }

    [Fact]
    public void ASideWithoutAWinningNumberTakesNoStake()
    {
        WriteFile("remote-config.json", """{ "game_machine_model": { "base_multiplier": 0.96, "bet_amounts": [20], "boards": [{ "min": 5, "max": 6 }] } }""");
        Start(3);
        // With 6 chosen on a board of 5 and 6, only 5 wins under, and no number is left over it.
        Assert.Equal((6, "x1.92", "-"), (Menu.SelectedNumber, TextOf(Panel.Under), TextOf(Panel.Over)));
        long gems = Gems;
        Run.Tap(Panel.Over.Object.WorldPosition);
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void ANewcomerPicksANumberThenASideAndIsTaughtOnlyOnce()
    {
        Tutorials = true;
        Start(1.5);
        // The tutorial wants a number first, so this tap must not start a roll.
        Run.Tap(Panel.Under.Object.WorldPosition);
        Assert.True(IsTeaching && !Menu.IsGameRunning);

        // The player may change the number before choosing "Under" or "Over".
        for (int i = 0; i < 2; i++)
        {
            int before = Menu.SelectedNumber;
            Run.Drag("Numbers", new Vector2(0, -140));
            Run.Step(3);
            Assert.NotEqual(before, Menu.SelectedNumber);
            Assert.Contains(Scene.FindAll<Label>(), static label => label.Text.Contains($" {Menu.SelectedNumber}? Your call"));
        }
        Run.Tap("Over");
        Run.Step(0.5);
        Assert.True(!IsTeaching && Menu.IsGameRunning);

        // After a restart the tutorial must stay away, so its completion has to be stored.
        Restart(2);
        Assert.False(IsTeaching);
    }

    [Fact]
    public void TheHostNamesTheNumberThatIsPlayedAlsoWhenTheWheelTurnsOn()
    {
        Tutorials = true;
        Start(1.5);
        // Turns the wheel once more from inside its own change event, so the host must name the
        // final number and not the first one reported.
        Panel.NumberPicker.OnSelectedIndexChanged += TurnOn;
        Run.Drag("Numbers", new Vector2(0, -140));
        Run.Step(4);
        Assert.Contains(Scene.FindAll<Label>(), static label => label.Text.Contains($" {Menu.SelectedNumber}? Your call"));

        static void TurnOn(int index)
        {
            // Unsubscribes before scrolling, because the scroll can raise the same event and would
            // then call this again.
            Panel.NumberPicker.OnSelectedIndexChanged -= TurnOn;
            ((IScrollHandler)Panel.NumberPicker).OnScrolled(Input.Pointer, 1);
        }
    }

    [Fact]
    public void ANewConfigurationCountsOnlyOnceTheScreenHasTakenIt()
    {
        Tutorials = true;
        Start(3);
        WriteFile("remote-config.json", """{ "game_machine_model": { "base_multiplier": 0.5, "bet_amounts": [30], "boards": [{ "min": 1, "max": 10 }] } }""");
        // The single board shows that the new configuration has been loaded, though the screen
        // still plays the old one.
        Run.StepUntil(static () => ((DiceModel)GameConfigs.Instance.MachineModel!).Boards.Count == 1);
        Run.Drag("Numbers", new Vector2(0, -140));
        Run.Step(3);
        // Still the old odds: 96 divided by the numbers under the chosen one.
        Assert.Equal(NumberUtils.ToMultiplier(96f / (Menu.SelectedNumber - 1)), TextOf(Panel.Under));

        PlayRound();
        // Once a round has been played the new values count: 0.5 times 10 numbers, divided by the
        // 4 under 5, is 1.25.
        Assert.Equal((30L, "x1.25"), (Menu.CurrentBet, TextOf(Panel.Under)));
    }

    private static string TextOf(DiceSide side) => side.Object.Child("Multiplier")!.Require<Label>().Text;

    // Plays a round to its end, and returns the win.
    private long PlayAndWatch(string side)
    {
        Run.Tap(side);
        // Read straight after the tap, because the win is owed only until the round ends and pays
        // it out.
        long owed = Account.OwedGems;
        Run.Step(1.2);
        // After 1.2 seconds the verdict must not be given away yet; -1 means that no result is
        // shown.
        Assert.Equal(-1, Menu.Machine.RollResultState.IntState);
        Run.StepUntil(static () => !Menu.IsGameRunning, 1);
        return owed;
    }
}
