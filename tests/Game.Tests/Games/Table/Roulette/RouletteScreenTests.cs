// The ball stops in the pocket that pays, and chips that weren't played come back.
using Orvel.Games.Table;
using Orvel.Games.Table.Roulette;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Table.Roulette;

public sealed class RouletteScreenTests() : TableScreenTests(OrvelApp.Roulette)
{
    private static RouletteMenu Menu => Scene.Find<RouletteMenu>()!;
    private static BetTable Table => Menu.Machine.Table;

    [Fact]
    public void EverySpotCanBeTappedAndLiesOnTheNumbersThatItCovers()
    {
        Start(1);
        Assert.Equal(161, Table.Slots.DistinctBy(static slot => slot.Mask).Count());
        foreach (RouletteBetSlot slot in Table.Slots)
        {
            Assert.Same(slot.Object, Input.HitTest(slot.Object.WorldPosition));
            if (RouletteWheelUtils.IsOutside(slot.Type))
                continue;
            // Bets on whole rows lie at the rows' ends, touching only their first numbers.
            bool isAtTheFoot = slot.Type is RouletteBetType.Street or RouletteBetType.SixLine or RouletteBetType.TopLine;
            Assert.Equal(
                slot.Numbers.Where(number => !isAtTheFoot || number == 0 || number % 3 == 1 && number != 37).Order(),
                Enumerable.Range(0, 38).Where(number => Table.Slots[number].Object.WorldRect.Inflate(1).Contains(slot.Object.WorldPosition)));
        }
    }

    [Fact]
    public void ChipsAreOfferedFromLowToHighHoweverTheyAreConfigured()
    {
        WriteFile("remote-config.json", """{ "game_machine_model": { "bets": [100, 10, 50], "segments": [{ "min_play_count": 0 }] } }""");
        Start();
        Assert.Equal([10, 50, 100], Menu.ControlGroup.BetController.Bets);
    }

    [Fact]
    public void UndoTakesTheLastChipBackAndAnEmptyTableDoesNotPlay()
    {
        Start(1);
        long gems = Gems;
        Tap("Red", "Split17");
        Menu.ControlGroup.BetSelector.SetIndex(2);
        Tap("Red");
        Assert.Equal((gems - 70, 60), (Gems, Spot("Red").Chips.Amount));
        Tap("Undo");
        Assert.Equal((gems - 20, 10, 10), (Gems, Spot("Red").Chips.Amount, Spot("Split17").Chips.Amount));
        Tap("Undo", "Undo", "Play");
        Run.Step(0.5);
        Assert.Equal((gems, 0, false, "Place a bet first"), (Gems, Account.OwedGems, Menu.IsGameRunning, Message));
        Tap("Red");
        Run.Step(0.6);
        Assert.Null(Message);
    }

    [Theory]
    [InlineData("another screen")]
    [InlineData("quit")]
    [InlineData("crash")]
    public void ChipsThatWereNotPlayedComeBackAndADrawnSpinPaysWhatWasDrawn(string how)
    {
        Start(1);
        long gems = Gems;
        Tap("Red", "Corner4");
        BreakOff();
        Assert.Equal((gems, 0, true), (Gems, Menu.TotalBet, Menu.CanMakeBet));

        Tap("Red", "Straight0", "Play");
        Run.Step(2);
        int pocket = Menu.Machine.WinningNumber;
        BreakOff();
        long win = pocket switch
        {
            0 => 360,
            _ when RouletteWheelUtils.IsRed(pocket) => 20,
            _ => 0,
        };
        Assert.Equal(gems - 20 + win, Gems);
        PlayRound();

        void BreakOff()
        {
            if (how == "another screen")
            {
                MenuManager.Navigate(MenuType.Loading);
                Run.Step(1);
                MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
                Run.Step(1);
            }
            else
            {
                (how == "quit" ? Restart : (Action<double>)CrashAndRestart)(1);
            }
        }
    }

    [Fact]
    public void TheBallRollsIntoTheDrawnPocketWithoutAJumpAndTheTableShowsWhatWon()
    {
        Start(1);
        for (int round = 0; round < 3; round++)
        {
            Visitor.Play(Run, 0);
            Tap("Red", "Black", "Street1", "Play");
            Vector3 last = Menu.Machine.Ball.Position;
            Run.StepUntil(() =>
            {
                Vector3 previous = last;
                last = Menu.Machine.Ball.Position;
                Assert.InRange(Vector3.Distance(previous, last), 0, Menu.Machine.Ball.Landed == null ? 0.2 : 0.005);
                return Menu.CurrentState == MultiBetMenuStates.Result;
            }, 12);
            int pocket = Menu.Machine.WinningNumber;
            Assert.Equal(RouletteBallView.GetPocket(pocket), last);
            Assert.Equal(
                (RouletteWheelUtils.IsRed(pocket), RouletteWheelUtils.IsBlack(pocket), pocket is >= 1 and <= 3, false),
                (Spot("Red").IsHighlighted, Spot("Black").IsHighlighted, Table.Buttons[pocket].IsHighlighted, Spot("Street1").IsHighlighted));
        }
    }

    [Fact]
    public void ALossShowsTheStakeWithAMinusAndATapAnywhereOpensTheTable()
    {
        Start(1);
        long gems = Gems;
        Tap("Straight0", "Play");
        Run.StepUntil(static () => CurrentMenu == MenuType.Result, 12);
        Run.Step(0.5);
        Assert.EndsWith(" -10", Scene.Root.Child("Reward")!.Find<Label>()!.Text);
        Assert.False(Scene.Root.Child("TapToContinue")!.Active);
        Run.Step(1);
        Run.Tap(Vector2.Zero);
        Run.Step(0.5);
        Assert.Equal((gems - 10, true, 0), (Gems, Menu.CanMakeBet, Spot("Straight0").Chips.Amount));
    }

    private static AndarBaharBet Spot(string name) => Table.Object.Child(name)!.Require<AndarBaharBet>();
}
