// Keno's board, payout table and result popup show what is really paid.
using Orvel.Games.Table.Keno;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Table.Keno;

public sealed class KenoTests() : RestartableGame(OrvelApp.Keno)
{
    private static KenoMainMenu Menu => Scene.Find<KenoMainMenu>()!;
    private static KenoMachine Machine => Menu.Machine;
    private static KenoModel Model => (KenoModel)GameConfigs.Instance.MachineModel!;
    private static IReadOnlyList<KenoHitCount> Table => Scene.Find<KenoHitController>()!.HitCounts;

    [Theory]
    [InlineData(2, 10, 40, 2, 10)]
    [InlineData(9, 10, 40, 5, 10)]
    [InlineData(4, 3, 40, 4, 4)]
    [InlineData(0, 10, 8, 0, 3)]
    public void TheNumbersFitTheCountOfHits(int drawnHits, int drawCount, int boardSize, int hits, int revealed)
    {
        Start();
        int[] picks = [8, 1, 3, 5, 7];
        List<int> numbers = KenoRules.DrawNumbers(picks, drawnHits, drawCount, boardSize);
        Assert.Equal((hits, revealed, revealed), (numbers.Count(picks.Contains), numbers.Count, numbers.Distinct().Count()));
    }

    [Fact]
    public void EveryStepOfTheShippedTablesHasAResult()
    {
        Start();
        Assert.All(Model.Segments[0].Boards.SelectMany(static board => board.Risks).SelectMany(static risk => risk.SelectionCounts),
            static table => Assert.DoesNotContain(0, table.CountResults(Model.DistributionSampleCount)));
    }

    [Fact]
    public void PlayNeedsAPickAndPicksStayAsFarAsTheBoardAllows()
    {
        Start(1);
        long before = Gems;
        Run.Tap("Play");
        Run.Step(1);
        Assert.Equal((before, "Pick a number first"), (Gems, Message));

        Machine.Setup(Model, 0, 2, 0);
        Pick(40, 9, 2, 21, 7, 5, 3, 1, 30);
        Assert.Equal([40, 9, 2, 21, 7, 5, 3, 1], Machine.SelectedNumbers);
        Machine.Setup(Model, 0, 0, 0);
        Pick(7);
        Assert.Equal([9, 2, 5, 3], Machine.SelectedNumbers);
        Assert.Equal([2, 3, 5, 9], NumbersIn(KenoNumberCellState.Selected));
    }

    [Fact]
    public void AFreeRoundWaitsForAPick()
    {
        Start(1);
        long before = Gems;
        new RewardedPlayEarnedEvent(20).Raise();
        Run.Step(1);
        Assert.Equal("Pick a number first", Message);
        Restart(1);
        Assert.Null(Message);
        Run.Tap("Play");
        Run.Step(1);
        Assert.Equal("Pick a number first", Message);
        Pick(7);
        Run.Step(0.6);
        Assert.Null(Message);

        // The free round waits for the play button: the player may still pick numbers.
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        Run.PressKey("Escape");
        Run.Step(2);
        Machine.Reset();
        Run.Step(2);
        Assert.Equal((MenuType.Main, false), (CurrentMenu, Menu.IsGameRunning));
        Pick(8);
        Run.Tap("Play");
        Run.Step(1);
        Assert.Equal((true, true, before), (Menu.IsGameRunning, Menu.IsPlayedWithRewardedAds, Gems));
    }

    [Theory]
    [InlineData(2, 2, 40, "2 / 3 hits")]
    [InlineData(0, 1.125f, 22, "0 / 3 hits")]
    [InlineData(1, 0, 0, null)]
    public void BoardTableAndPopupShowWhatIsPaid(int hits, float multiplier, long win, string? summary)
    {
        Configure(40, 10, Tables(3, hits, multiplier));
        Start(1);
        long before = Gems;
        Pick(23, 4, 17);
        Run.Tap("Play");
        Pick(4, 5);
        Run.StepUntil(() => CurrentMenu == MenuType.Result, 20);

        int[] hit = [.. ((int[])[23, 4, 17]).Where(Machine.WinningNumbers.Contains)];
        Assert.Equal(hit.Order(), NumbersIn(KenoNumberCellState.Hit));
        Assert.Equal(
            (hits, 10 - hits, 3 - hits),
            (hit.Length, NumbersIn(KenoNumberCellState.Drawn).Length, NumbersIn(KenoNumberCellState.NotDrawn).Length));
        Assert.Equal(hits + 1, Table.Count(static step => step.State == KenoHitState.Hit));
        string shown = FormattableString.Invariant($"x{multiplier}");
        Assert.Contains(shown, Table[hits].Text);

        Run.Step(1);
        SceneObject details = Scene.Find<KenoResultMenu>()!.Object.Child("Hits")!;
        Assert.Equal(summary, details.Active ? details.Find<Label>()!.Text : null);
        if (summary != null)
        {
            Assert.Equal(shown, ResultNote);
            IEnumerable<KenoBall> balls = details.FindAll<KenoBall>().Where(static ball => ball.IsActive);
            Assert.Equal(hit.Select(static number => $"{number}"), balls.Select(static ball => ball.Object.Find<Label>()!.Text));
        }
        Run.Tap(win > 0 ? "Collect" : "Continue");
        Run.Step(2);
        Assert.Equal(before - 20 + win, Gems);
        Assert.Equal([4, 17, 23], NumbersIn(KenoNumberCellState.Selected));
    }

    [Fact]
    public void ALongTableFollowsThePicksAndItsArrowLeadsBack()
    {
        Configure(40, 12, Tables(12, 0, 1));
        Start(1);
        Pick([.. Enumerable.Range(1, 12)]);
        Run.Step(1);
        ScrollView view = Scene.Find<KenoHitController>()!.Object.Find<ScrollView>()!;
        Assert.Equal(1, view.HorizontalPosition, 0.01f);
        Run.Tap("HitTable/Back");
        Run.Step(1);
        Assert.Equal(0, view.HorizontalPosition, 0.01f);
    }

    [Theory]
    [InlineData(12, 3, """{ "hit_chances": [{ "probability": 1 }, { "probability": 1, "multiplier": 2 }] }""", 12)]
    [InlineData(51, 3, """{ "hit_chances": [{ "probability": 1 }, { "probability": 1, "multiplier": 2 }] }""", 20)]
    [InlineData(12, 0, """{ "hit_chances": [{ "probability": 1 }, { "probability": 1, "multiplier": 2 }] }""", 20)]
    [InlineData(12, 3, """{ "hit_chances": [{ "probability": 1 }] }""", 20)]
    [InlineData(12, 3, """{ "hit_chances": [{}, {}] }""", 20)]
    [InlineData(12, 3, "", 20)]
    public void ABoardThatCannotBePlayedGivesWayToTheShippedOnes(int size, int drawCount, string tables, int playedSize)
    {
        Configure(size, drawCount, tables);
        FailOnErrors = false;
        Start(3);
        Assert.Equal(playedSize, Machine.NumberCells.Count);
        Assert.Equal(Gems + PlayRound(), Gems);
    }

    private static int[] NumbersIn(KenoNumberCellState state) => [.. Machine.NumberCells.Where(cell => cell.State == state).Select(static cell => cell.Number)];

    // Payout tables for 1 to `mostPicks` numbers, of which `hits` always match the draw.
    private static string Tables(int mostPicks, int hits, float multiplier)
    {
        string sureResult = FormattableString.Invariant($$"""{ "probability": 1, "multiplier": {{multiplier}} }""");
        return string.Join(',', Enumerable.Range(1, mostPicks).Select(TableFor));

        string TableFor(int picks)
        {
            IEnumerable<string> results = Enumerable.Range(0, picks + 1).Select(count => count == Math.Min(hits, picks) ? sureResult : "{}");
            return $$"""{ "hit_chances": [{{string.Join(',', results)}}] }""";
        }
    }

    private void Configure(int size, int drawCount, string tables) => WriteFile("remote-config.json", $$"""
        { "game_machine_model": { "bets": [20], "animation_duration": 0.25, "segments": [
          { "boards": [{ "board_size": {{size}}, "draw_count": {{drawCount}}, "risks": [{ "selection_counts": [{{tables}}] }] }] }] } }
        """);

    private void Pick(params int[] numbers)
    {
        foreach (int number in numbers)
        {
            Run.Step(0.1);
            Run.Tap($"Number{number}");
        }
    }
}
