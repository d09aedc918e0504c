// A round pays what the cups show, and watching the shuffle gains nothing.
using Orvel.Game.Tests.Games.Common.Cells;
using Orvel.Games.Common.Cells;
using Orvel.Games.Quick.Radivavi;

namespace Orvel.Game.Tests.Games.Quick.Radivavi;

/// <summary>
/// Plays rounds with a fixed outcome and compares the gems paid with the balls that the cups show.
/// Most tests go through `Begin`, which sets up board, risk and the next stored result, starts the
/// round and waits until a cup can be picked. `Earn` then buys help with a video, `Pick` taps a
/// cup, and `Paid` or a crash with a restart shows what the round was worth. The bet is 10 gems
/// from a balance of 1000, so a single ball at 2.8x pays 28.
/// </summary>
public sealed class RadivaviTests() : CellGameTests(OrvelApp.Radivavi)
{
    private static ThimbleMenu Menu => Scene.Find<ThimbleMenu>()!;
    private static ThimbleMachine Machine => Menu.Machine;
    private static ThimbleModel Model => (ThimbleModel)GameConfigs.Instance.MachineModel!;
    /// <summary>
    /// Ordered by place on the screen from left to right, because a shuffle moves the cups while
    /// `ActiveCells` keeps its own order.
    /// </summary>
    private static bool[] BallsShown =>
        [.. Machine.ActiveCells.OrderBy(static cup => cup.Object.WorldPosition.X).Select(static cup => cup.Character.GemIcon.Active)];

    [Theory]
    [InlineData(0, 0, 1, 28)]
    [InlineData(0, 1, 0, 0)]
    [InlineData(2, 2, 1, 16)]
    [InlineData(2, 1, 0, 0)]
    public void ThePickShowsWhatIsPaidAndTheBallsStayWhereTheyEnded(int board, int risk, int result, long paid)
    {
        Begin(result, board, risk);
        Pick(1);
        bool[] shown = BallsShown;
        // Risk 0 hides one ball, and each further risk index adds one. The picked middle cup must
        // show a ball exactly when the round pays.
        Assert.Equal((risk + 1, paid > 0), (shown.Count(static isBall => isBall), shown[1]));
        Assert.Equal(paid, Paid());
        Assert.Equal(shown, BallsShown);
    }

    [Fact]
    public void AllCupsMeetInOneSpotAndTheBallComesOutAnywhere()
    {
        Start(1);
        Model.DecisionType = DecisionType.Random;
        // Leave only the last shuffle, which hides the cups in sand.
        Model.ShuffleRoundCount = 1;
        var moves = new HashSet<(int From, int To)>();
        for (int round = 0; round < 80; round++)
        {
            new BoardIndexChangedEvent(0).Raise();
            int from = Array.IndexOf(BallsShown, true);
            // `from` is a place on the screen but is used as an index into `ActiveCells`. That
            // holds only while the cups stand in list order, so it is read after the board event
            // and before the shuffle.
            Cell owner = Machine.ActiveCells[from];
            Machine.StartNewGame(default).Forget("a shuffle");
            // One distinct rounded position means that all cups stand on the same spot, where no
            // eye can follow the ball.
            Run.StepUntil(static () => Machine.ActiveCells.DistinctBy(static cup => Math.Round(cup.Object.LocalPosition.X)).Count() == 1);
            Run.StepUntil(static () => Machine.IsWaitingForPick);
            // The ball must stay with its cup: the same cell still holds it, and only the cell's
            // place has changed.
            Assert.Same(owner, Machine.ActiveCells.Single(static cup => cup.CellResult == Cell.Result.Gem));
            moves.Add((from, Array.IndexOf(BallsShown, true)));
            Machine.BreakOff();
        }
        // Three starting places times three final places make nine moves. If they are equally
        // likely, each comes about nine times in 80 rounds.
        Assert.Equal(9, moves.Count);
    }

    [Theory]
    [InlineData(DecisionType.Deterministic, 0)]
    [InlineData(DecisionType.Random, 0)]
    [InlineData(DecisionType.Random, 1)]
    public void OnlyEmptyCupsAreRemovedAndWithoutAnyNoHelpIsSold(DecisionType decision, int risk)
    {
        Begin(result: 0, risk: risk, decision: decision);
        // Of three cups, `risk + 1` hold balls, so `2 - risk` are empty: two videos at risk 0, one
        // at risk 1. After that only balls are left, and the pick wins although result 0 was
        // stored.
        for (int empty = 2 - risk; empty > 0; empty--)
            Earn("RemoveCup");
        Assert.Equal(risk + 1, Scene.FindAll<Cell>().Count(static cup => cup.Object.ActiveInTree));
        Assert.False(Menu.Object.Child("RemoveCup")!.Active || Menu.Object.Child("MultiSelect")!.Active);
        Pick(0);
        Assert.Equal(risk == 0 ? 28 : 14, Paid());
        Assert.Equal(3, Machine.ActiveCells.DistinctBy(static cup => cup.Object.WorldPosition.X).Count());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 28)]
    public void ASecondPickDecidesWithTheOddsOfOneCupLess(int secondResult, long paid)
    {
        Begin(result: 0);
        // The second pick draws from its own stored results, under the key ending in `_bc1`. The
        // first pick has used the `_bc0` result, which is a miss here.
        StoreNextResult(Machine.DistributionKey + "_bc1", new MineChanceModel { WinProbabilities = [0.49f, 0.51f] }, 100, secondResult);
        Earn("MultiSelect");
        Pick(0);
        // Tapping the opened cup again must not use up the spare pick, so the prompt still shows
        // one.
        Pick(0);
        Assert.Equal("Picks: 1", Menu.Object.Child("Prompt")!.Require<Label>().Text);
        Pick(2);
        Assert.Single(BallsShown, true);
        Assert.Equal(paid, Paid());
    }

    [Fact]
    public void BehindASecondChanceTheBallLiesUnderAnotherCup()
    {
        Begin(result: 0, risk: 1);
        // `Begin` sets this chance to 0, so it has to be raised afterwards, and before the losing
        // pick.
        Model.FinishShowChance = 1;
        Pick(0, wait: 2);
        WatchVideo("Finish/Video");
        Run.Step(1);
        Pick(1);
        // Two balls lie under three cups and the first cup was seen empty, so both others must
        // hold one.
        Assert.Equal([false, true, true], BallsShown);
        Assert.Equal(14, Paid());
    }

    [Theory]
    [InlineData(1, false, false, 1018)]
    [InlineData(0, false, false, 990)]
    [InlineData(0, true, false, 1000)]
    [InlineData(0, true, true, 1000)]
    public void ACrashPaysWhatWasDrawnAndASparePickKeepsTheStake(int result, bool hasSparePick, bool isFree, long gems)
    {
        Begin(result, isFree: isFree);
        if (hasSparePick)
            Earn("MultiSelect");
        // The short wait lets the pick be decided but crashes the game soon after. A hit gives
        // 1000 - 10 + 28 = 1018, a plain miss 990, and a miss with a spare pick returns the stake.
        // A free round took no gems, so its stake isn't paid out and the balance stays at 1000.
        Pick(0, wait: 0.05);
        CrashAndRestart(1);
        Assert.Equal(gems, Gems);
    }

    [Theory]
    [InlineData("RemoveCup", 1000)]
    [InlineData("RemoveCup RemoveCup", 1018)]
    [InlineData("MultiSelect RemoveCup", 1018)]
    public void ACrashPaysABallThatCannotBeMissed(string boosters, long gems)
    {
        Begin(result: 0);
        foreach (string booster in boosters.Split(' '))
            Earn(booster);
        // No cup has been picked yet. One removed cup leaves an empty one that could be hit, so
        // only the stake comes back. Two removed cups, or one together with a spare pick, make the
        // ball certain, and the full 28 is paid despite the stored miss.
        CrashAndRestart(1);
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void ABoosterFollowsItsConfigurationWhereNothingElseChanged()
    {
        Start(1);
        GameConfigs.Instance.RemoveCupModel = new() { Enabled = true, PlayCountInterval = 100 };
        new RemoteConfigSyncedEvent().Raise();
        Run.Tap("Play");
        Run.StepUntil(static () => Machine.IsWaitingForPick);
        Assert.True(Menu.Object.Child("RemoveCup")!.Active);
    }

    [Fact]
    public void AShorterRowCutsTheChosenBallsToWhatItHas()
    {
        Start(1);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 2).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, 2).Raise();
        Assert.Equal("3 balls 1.6x", Menu.Object.Child("Info")!.Require<Label>().Text);
        new BoardIndexChangedEvent(0).Raise();
        // The shorter row has three cups and one must stay empty, so the choice drops from three
        // balls to two, and the multiplier with it.
        Assert.Equal("2 balls 1.4x", Menu.Object.Child("Info")!.Require<Label>().Text);
    }

    // Shuffles the cups for a round with this result, and offers both boosters.
    private void Begin(int result, int board = 0, int risk = 0, DecisionType decision = DecisionType.Deterministic, bool isFree = false)
    {
        Start(1);
        Model.FinishShowChance = 0;
        Model.DecisionType = decision;
        GameConfigs.Instance.RemoveCupModel.PlayCountThreshold = GameConfigs.Instance.MultiSelectModel.PlayCountThreshold = 0;
        GameConfigs.Instance.RemoveCupModel.PlayCountInterval = GameConfigs.Instance.MultiSelectModel.PlayCountInterval = 100;
        new BoardIndexChangedEvent(board).Raise();
        new RiskFactorChangedEvent(risk).Raise();
        // Key and chances are read from the machine, so this must follow the board and risk events
        // and come before the round starts.
        StoreNextResult(Machine.DistributionKey + "_bc0", Machine.ChanceModel, Model.DistributionSampleCount, result);
        if (isFree)
            new RewardedPlayEarnedEvent(100).Raise();
        else
            Run.Tap("Play");
        Run.StepUntil(static () => Machine.IsWaitingForPick);
        Run.Step(0.1);
    }

    private void Earn(string booster)
    {
        Run.Tap("InGame/" + booster);
        Run.Step(0.6);
        WatchVideo($"{booster}/Video");
        Run.Step(1.2);
    }

    /// <summary>
    /// `cup` is an index into `ActiveCells`, not a place from left to right as in `BallsShown`.
    /// </summary>
    private void Pick(int cup, double wait = 0.8)
    {
        Run.Tap(Machine.ActiveCells[cup].Object.WorldPosition);
        Run.Step(wait);
    }

    // `CloseResult` adds back a bet of 20 gems, but only 10 were bet.
    private long Paid() => CloseResult() - 10;
}
