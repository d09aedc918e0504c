// Zuzur pays for the gems found, and its board always matches the payout.
using Orvel.Game.Tests.Games.Common.Cells;
using Orvel.Games.Common.Cells;
using Orvel.Games.Ladder.Zuzur;

namespace Orvel.Game.Tests.Games.Ladder.Zuzur;

public sealed class ZuzurTests() : CellGameTests(OrvelApp.Zuzur)
{
    private static MineMenu Menu => Scene.Find<MineMenu>()!;
    private static MineMachine Machine => Menu.Machine;
    private static MineModel Model => (MineModel)GameConfigs.Instance.MachineModel!;
    private static MineKeyManager Keys => Menu.Object.Find<MineKeyManager>()!;
    /// <summary>
    /// Single fails if two such labels are visible or none is, so the text can't come from a hidden
    /// button.
    /// </summary>
    private static string TakeText => Menu.ControlGroup.Object.FindAll<Label>()
        .Single(static label => label.Object.ActiveInTree && label.Text.StartsWith("TAKE")).Text;

    [Fact]
    public void TheTakeButtonPaysWhatItShowsOnceWhateverIsTappedMeanwhile()
    {
        Begin(allowed: 2);
        Pick(0);
        // A second tap on an open cell must not count as another gem.
        Pick(0);
        Assert.Equal(1, Machine.GemReveals);
        Pick(1);
        // Two gems pay 24. Of the nine cells one is a mine and two are open, which leaves 6 gems.
        Assert.Equal(("TAKE <sprite name=\"gem\">24", "6"), (TakeText, Menu.ControlGroup.GemCountText!.Text));

        // After the first click the round is over: neither another click nor a tap on the mine may
        // change the 24 gems.
        Menu.OnPayoutButtonClick();
        Run.Step(0.1);
        Menu.OnPayoutButtonClick();
        Pick(2);
        // The mine is shown at the end, but only the two gems count as opened by the player.
        Assert.Equal(
            (2, 1),
            (Machine.ActiveCells.Count(static cell => cell.IsRevealedByUser), Machine.ActiveCells.Count(static cell => cell.IsBomb())));
        Assert.Equal(24, CloseResult());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 0)]
    [InlineData(8, 171)]
    public void AMineLosesAndTheLastGemWinsByItself(int allowed, long paid)
    {
        Begin(allowed);
        // Picks the gems and then the mine. With 8 gems, the cap of 7 stops at the last of them,
        // as the ninth cell is the mine.
        for (int cell = 0; cell <= Math.Min(allowed, 7); cell++)
            Pick(cell);
        // A click that comes too late: it must not save a lost round or pay a won one again.
        Menu.OnPayoutButtonClick();
        Assert.Equal(paid, CloseResult());
    }

    [Theory]
    [InlineData(0, 1000)]
    [InlineData(1, 1001)]
    [InlineData(2, 980)]
    public void ACrashPaysTheResultEvenBeforeItIsShown(int picks, long gems)
    {
        Begin(allowed: 1);
        // The last pick waits only 0.05 seconds, so the crash comes before its result is shown.
        for (int cell = 0; cell < picks; cell++)
            Pick(cell, wait: cell < picks - 1 ? 1 : 0.05);
        CrashAndRestart(1);
        // Without a pick the bet comes back. One gem pays 21, so 980 + 21 = 1001, and the mine
        // leaves 980.
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void AShieldOnTheOnlyMineClearsTheBoard()
    {
        Begin(allowed: 1, offers: true);
        Pick(0);
        Pick(1, wait: 2.5);
        Assert.Equal((MenuType.Finish, 0), (CurrentMenu, Account.OwedGems));
        WatchVideo("Finish/Video");
        // With its only mine shielded, the board has no risk left, so it pays 171 like one with
        // all eight gems found.
        Assert.Equal(171, CloseResult());
    }

    [Fact]
    public void AfterAShieldTheOtherMinesReallyLieThereAndTheBetCanBeTakenBack()
    {
        Begin(allowed: 0, board: 2, offers: true);
        Pick(4, wait: 2.5);
        WatchVideo("Finish/Video");
        Assert.Equal(Cell.Result.ShieldedBomb, Machine.ActiveCells[4].CellResult);
        // Board 2 has three mines on nine cells. One is shielded, so 2 mines and 6 gems must be
        // there.
        Assert.Equal((2, 6), (Count(Cell.Result.Bomb), Count(Cell.Result.Gem)));
        // No gem was found, but the shield keeps the bet of 20 alive, and it can be taken back.
        Assert.Equal(("TAKE <sprite name=\"gem\">20", 20), (TakeText, Account.OwedGems));
        Menu.OnPayoutButtonClick();
        Assert.Equal(20, CloseResult());

        // In the next round, all cells are undecided again: neither gem nor mine.
        Run.Step(2);
        Menu.OnPlayButtonClick(false);
        Run.Step(4);
        Assert.Equal(9, Count(Cell.Result.None));

        static int Count(Cell.Result result) => Machine.ActiveCells.Count(cell => cell.CellResult == result);
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(0, 7)]
    public void AllKeysOpenTheChestAndTheRoundWaitsForIt(float chance, int gemsToTheChest)
    {
        // Board 1 has two mines, so its seven gems are all that can be found.
        Begin(allowed: 7, board: 1, keyChance: chance);
        Run.Tap("Keys");
        Run.Step(0.5);
        Assert.StartsWith("Find all the keys", Message);
        for (int cell = 0; cell < gemsToTheChest; cell++)
        {
            // Checked before each pick. At a chance of 1 every gem brings a key. At 0 the keys
            // come with the last three gems: after 5, 6 and 7.
            Assert.Equal((MenuType.Main, Math.Max(0, cell + 3 - gemsToTheChest)), (CurrentMenu, Keys.CollectedKeyCount));
            Pick(cell, wait: 2.8);
        }
        Run.Step(5);
        // The chest opens while the round is still running, even when the last gem has been found.
        Assert.Equal((MenuType.LuckyChest, true), (CurrentMenu, Menu.GameInProgress));
        Run.PressKey("Escape");
        Run.Step(0.6);
        Menu.OnPayoutButtonClick();
        // Three gems pay 45, and all seven pay 678.
        Assert.Equal(chance == 1 ? 45 : 678, CloseResult());

        // Closing the chest didn't use up the keys, so it can be opened again after the round.
        Run.Tap("Keys");
        Run.Step(1);
        Assert.Equal(MenuType.LuckyChest, CurrentMenu);
        new LuckyChestEvent(new ProductItem(ProductType.Gem, 0)).Raise();
        // The chest's reward uses up the keys, and they disappear from the screen.
        Assert.False(Keys.Object.Active);
    }

    [Fact]
    public void WithoutRewardsThereIsNoChestAndNoKey()
    {
        // The file must be written before Begin starts the game. It leaves the chest without
        // rewards, and then even a key chance of 1 gives no key.
        WriteFile("remote-config.json", """{ "lucky_chest_model": { "segments": [] } }""");
        Begin(allowed: 7, board: 1, keyChance: 1);
        for (int cell = 0; cell < 3; cell++)
            Pick(cell, wait: 2.8);
        Run.Step(5);
        Assert.Equal((MenuType.Main, 0, false), (CurrentMenu, Keys.CollectedKeyCount, Keys.Object.Active));
    }

    [Fact]
    public void TheChestDoesNotOpenUnderTheResult()
    {
        Begin(allowed: 7, board: 1, keyChance: 1);
        for (int cell = 0; cell < 3; cell++)
            Pick(cell, wait: 2.8);
        Run.Step(5);
        Run.PressKey("Escape");
        Run.Step(0.6);
        // The payout has begun, so the tap on the keys must not open the chest and cover the
        // result.
        Menu.OnPayoutButtonClick();
        Run.Tap("Keys");
        Run.Step(0.6);
        Assert.Equal(MenuType.Main, CurrentMenu);
        Assert.Equal(45, CloseResult());
    }

    [Fact]
    public void ANewSegmentBringsItsBoardAfterTheRound()
    {
        Start(1);
        // The new segment counts from the first round played and uses the second risk, whose board
        // has another size.
        Model.Segments.Add(new MineSegmentModel { MinPlayCount = 1, Risks = [Model.Segments[0].Risks[1]] });
        new MachineConfigChangedEvent().Raise();
        PlayRound();
        // The board has changed to 25 cells with 21 gems left, so it has 4 mines and nothing is
        // open.
        Assert.Equal((25, 0, "21"), (Machine.ActiveCells.Count, Machine.GemReveals, Menu.ControlGroup.GemCountText!.Text));
        Assert.Equal("m_b0_r0_cc25", Machine.DistributionKey);
    }

    [Fact]
    public void EveryGemOfEveryBoardCanBeReachedAndPaysMoreThanTheLast()
    {
        Start();
        foreach (MineRiskModel risk in Model.Segments[0].Risks)
        {
            Assert.All(risk.Boards, board =>
            {
                int[] counts = board.ChanceModel.CountResults(Model.DistributionSampleCount);
                // A board of 9 cells with 1 mine has 9 results, from 0 to 8 gems. Each must come
                // up at least once in the 1000 samples.
                Assert.Equal((1000, risk.CellCount - board.MineCount + 1), (counts.Sum(), counts.Count(static count => count > 0)));
                // Removing doubles and sorting changes nothing only if each multiplier is higher
                // than the one before.
                Assert.Equal(board.ChanceModel.Multipliers.Distinct().Order(), board.ChanceModel.Multipliers);
            });
        }
    }

    [Fact]
    public void NoBoardMakesShieldingEveryMineAFortune()
    {
        Start();
        // The chance of an offer is multiplied once for each mine, and then by the top multiplier.
        // On average, shielding the whole board may return twice the bet at most.
        foreach (MineBoard board in Model.Segments[0].Risks.SelectMany(static risk => risk.Boards))
            Assert.InRange(Math.Pow(Model.FinishShowChance, board.MineCount) * board.ChanceModel.Multipliers[^1], 0, 2);
    }

    // Starts a round: the first `allowed` cells picked hide gems, the next hides a mine.
    private void Begin(int allowed, int board = 0, bool offers = false, float keyChance = 0)
    {
        Start(1);
        // An offer is either certain or impossible, so a mine's outcome doesn't depend on luck.
        Model.FinishShowChance = offers ? 1 : 0;
        Model.Segments[0].Risks[0].Boards[board].KeySpawnChance = keyChance;
        new BoardIndexChangedEvent(board).Raise();
        // The result has to be stored before "Play" draws it. The key names the board, so it must
        // match the board chosen above.
        StoreNextResult($"m_b{board}_r0_cc9_bc0", Machine.ChanceModel, 1000, allowed);
        Run.Tap("Play");
        Run.Step(3.2);
    }

    private void Pick(int cell, double wait = 1)
    {
        // Taps the cell's place on the screen, so a cell that is covered or locked isn't opened.
        Run.Tap(Machine.ActiveCells[cell].Object.WorldPosition);
        Run.Step(wait);
    }
}
