// Classic Tower opens one floor at a time and pays for those climbed.
using Orvel.App.Models;
using Orvel.Game.Tests.Games.Common.Cells;
using Orvel.Games.Common.Cells;
using Orvel.Games.Ladder.ClassicTower;
using Orvel.Tutorial;

namespace Orvel.Game.Tests.Games.Ladder.ClassicTower;

/// <summary>
/// Plays towers whose outcome is fixed in advance, and checks doors, gems and tutorials. Begin
/// starts the game, chooses board and risk, and calls Deal, which sets how many floors can be
/// climbed. Pick then taps doors, and CloseResult gives the gems paid. Menu, Machine and Model are
/// looked up at each use, so they need a started game.
/// </summary>
public sealed class ClassicTowerTests() : CellGameTests(OrvelApp.ClassicTower)
{
    private static ClassicTowerMenu Menu => Scene.Find<ClassicTowerMenu>()!;
    private static ClassicTowerMachine Machine => Menu.Machine;
    private static ClassicTowerModel Model => (ClassicTowerModel)GameConfigs.Instance.MachineModel!;
    private static BaseTutorial? ActiveTutorial => Scene.Find<TutorialController>()!.CurrentTutorial;

    [Fact]
    public void OnlyTheLitFloorTakesTapsAndItsFirstPlacesTheBet()
    {
        Begin(allowed: 2);
        Pick(row: 1);
        Assert.Equal((false, 1000), (Menu.GameInProgress, Gems));
        Pick(row: 0);
        // The bet is 20: 1000 - 20 = 980.
        Assert.Equal((1, 980), (Machine.GemReveals, Gems));

        // None of these taps may count: floor 0 is already climbed, and floor 2 is not lit yet.
        // Floor 1 must still be whole afterwards.
        Pick(row: 0);
        Pick(row: 0, column: 1);
        Pick(row: 2);
        Assert.Equal(Machine.GetCellsInRow(1), Machine.PlayableCells);
        Pick(row: 1);
        Run.Tap("Payout");
        Assert.Equal(43, CloseResult());
    }

    [Fact]
    public void ATapThatCannotPayOpensNoDoor()
    {
        Begin(allowed: 2);
        // More than the 1000 gems that the player has.
        Model.Bets = [5000];
        new MachineConfigChangedEvent().Raise();
        Pick(row: 0);
        Assert.Equal((false, 1000), (Menu.GameInProgress, Gems));
        Assert.DoesNotContain(Machine.ActiveCells, static cell => cell.IsRevealed);
    }

    /// <summary>
    /// With 3 floors allowed, rows 0 to 3 are tapped and the last tap meets the dragon, so nothing
    /// is paid. When the allowed floors reach the roof, Math.Min stops the taps at the top row and
    /// the win is paid.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(0, 1, 3, 0)]
    [InlineData(0, 0, 5, 144)]
    [InlineData(2, 4, 13, 19000)]
    public void ADragonLosesTheRoofWinsAndEveryRowShowsItsMines(int board, int risk, int allowed, long paid)
    {
        Begin(allowed, board, risk);
        for (int row = 0; row <= Math.Min(allowed, Machine.TotalRowCount - 1); row++)
            Pick(row);
        Run.StepUntil(static () => Machine.ActiveCells.TrueForAll(static cell => cell.IsRevealed));
        // Risk 0 hides one mine in each row, risk 4 five. Chunk relies on the cells being listed
        // row by row.
        Assert.All(Machine.ActiveCells.Chunk(Machine.ColumnCount), row => Assert.Equal(risk + 1, row.Count(static cell => cell.IsBomb())));
        Assert.Equal(paid, CloseResult());
        Assert.Equal((0, Machine.ColumnCount), (Math.Round(Machine.Keep.Altitude), Machine.PlayableCellCount));
    }

    /// <summary>
    /// One floor pays 28, so 1000 - 20 + 28 = 1008. With no floor allowed, the bet is lost and 980
    /// remain.
    /// </summary>
    [Theory]
    [InlineData(1, 1008)]
    [InlineData(0, 980)]
    public void ACrashPaysTheResultEvenBeforeTheDoorOpens(int allowed, long gems)
    {
        Begin(allowed);
        Pick(row: 0, wait: 0.05);
        CrashAndRestart(1);
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void ASecondChanceOpensTheRestOfTheSameFloor()
    {
        Begin(allowed: 1);
        // Begin has set this chance to 0, so it is raised again afterwards.
        Model.FinishShowChance = 1;
        Pick(row: 0);
        Pick(row: 1, wait: 2.5);
        WatchVideo("Finish/Video");
        Run.Step(1);
        // The first door of floor 1 held its one mine. The video leaves the other doors to choose
        // from, and a climb from there pays 43, like any two floors.
        Assert.Equal(Machine.GetCellsInRow(1)[1..], Machine.PlayableCells);
        Assert.DoesNotContain(Machine.PlayableCells, static cell => cell.IsBomb());
        Pick(row: 1, column: 2);
        Run.Tap("Payout");
        Assert.Equal(43, CloseResult());
    }

    [Fact]
    public void ATowerWithFewerRisksTakesItsHighest()
    {
        Begin(allowed: 0, board: 2, risk: 4);
        Assert.Equal(["Low", "Medium", "High", "Extreme", "Crazy"], Menu.RiskOptionDescriptions);
        new BoardIndexChangedEvent(0).Raise();
        // Risk index 4 comes down to 1 on the smaller board, as r1 in the key shows.
        Assert.Equal("ct_b0_r1_c3_rc5", Machine.DistributionKey);
    }

    [Fact]
    public void TheFirstStepsAreTaughtAgainAfterADragonAndNeverInARoundThatADoorBegan()
    {
        Tutorials = true;
        Begin(allowed: 0);
        Model.FirstStepTutorialCount = 2;
        Run.StepUntil(static () => ActiveTutorial != null);
        // While the tutorial is open, this tap must not start a round. After Escape, the same door
        // starts one, and no tutorial may follow.
        Pick(row: 0);
        Assert.False(Menu.GameInProgress);
        Run.PressKey("Escape");
        Run.Step(0.5);
        Pick(row: 0, wait: 0.1);
        Assert.Null(ActiveTutorial);
        CloseResult();

        // These rounds begin with the button, so the tutorial comes. With 1 floor allowed the
        // second door hides the dragon, and the next round must teach again.
        foreach (int allowed in (int[])[1, 2])
        {
            Deal(allowed);
            Menu.OnPlayButtonClick(false);
            Run.Step(0.5);
            Pick(row: 0);
            Assert.Equal(TutorialType.FirstStepTutorial, ActiveTutorial?.TutorialType);
            Pick(row: 1);
            Assert.Null(ActiveTutorial);
            Menu.OnPayoutButtonClick();
            CloseResult();
        }
    }

    /// <summary>
    /// FinishShowChance is 0 so that no second chance interrupts a lost round. Board and risk come
    /// before Deal, which stores its result under the key of the current choice.
    /// </summary>
    private void Begin(int allowed, int board = 0, int risk = 0)
    {
        Start(1);
        Model.FinishShowChance = 0;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, board).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, risk).Raise();
        Deal(allowed);
        Run.Step(0.7);
    }

    // Lets the player climb at most this many floors in the next round.
    private static void Deal(int allowed)
    {
        // Stored first, because Generate is to build the round from it.
        StoreNextResult(Machine.DistributionKey + "_bc0", Machine.ChanceModel, Model.DistributionSampleCount, allowed);
        Machine.UpdateResultStrategy(DecisionType.Random);
        Machine.UpdateResultStrategy(DecisionType.Deterministic);
        Machine.Generate();
    }

    /// <summary>
    /// The default wait lets the door finish opening; a short one acts before that.
    /// </summary>
    private void Pick(int row, int column = 0, double wait = 1.4)
    {
        Run.Tap(Machine.GetCellsInRow(row)[column].Object.WorldPosition);
        Run.Step(wait);
    }
}
