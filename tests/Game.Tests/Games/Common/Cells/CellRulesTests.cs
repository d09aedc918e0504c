// Odds and animations of games that hide gems and mines in cells.
using Orvel.Games.Common.Cells;

namespace Orvel.Game.Tests.Games.Common.Cells;

/// <summary>
/// The odds are checked without playing a round. Tests that need a running game, e.g. for stored
/// bags, call Launch first.
/// </summary>
public sealed class CellRulesTests : RestartableGame
{
    [Fact]
    public void AMultiplierOfNothingCarriesTheLastOneOn()
    {
        var chances = new MineChanceModel { Multipliers = [0, 1.1f, 0, 1.5f] };
        // The multiplier for a count stands at count - 1. Count 3 finds 0 and keeps the 1.1 of
        // count 2, and count 5 is past the end and keeps 1.5.
        Assert.Equal([0, 0, 1.1f, 1.1f, 1.5f, 1.5f], Enumerable.Range(0, 6).Select(chances.GetMultiplierByRevealCount));
    }

    [Theory]
    [InlineData(0.5f, 0, 50)]
    [InlineData(0.5f, 1, 48)]
    [InlineData(0.02f, 1, 0)]
    [InlineData(0.5f, 3, 0)]
    public void MinesThatAreOutOfPlayMakeTheFirstPickSafer(float lostAtOnce, int removed, int lostOf100)
    {
        Launch();
        // There are 25 - 22 = 3 mines, so removing 3 leaves nothing to lose to, and no bag is
        // stored for that case.
        var strategy = new DeterministicResultStrategy([lostAtOnce, 1 - lostAtOnce], 100, gemCount: 22, cellCount: 25, "bag");
        // A bag holds 100 results, so 100 draws empty it once and the count is exact, not a matter
        // of luck.
        Assert.Equal(lostOf100, Enumerable.Range(0, 100).Count(_ => strategy.GetAllowedReveals(removed) == 0));
        Assert.Equal(removed < 3, PrefsUtils.HasKey($"bag_bc{removed}"));
    }

    [Theory]
    [InlineData(Cell.Result.Gem, true, "happy", Cell.Result.Gem)]
    [InlineData(Cell.Result.Bomb, true, "laugh", Cell.Result.Bomb)]
    [InlineData(Cell.Result.Bomb, false, "idle", Cell.Result.None)]
    public void AFaceAnswersOnlyThePlayersOwnPick(Cell.Result result, bool isPicked, string face, Cell.Result shown)
    {
        Launch();
        var poses = new PoseAnimator { States = [.. new[] { "idle", "happy", "laugh" }.Select(static name => new PoseState(name, 1, static _ => { }))] };
        var animator = new ThimbleCellAnimator { Animator = poses };
        var cup = new CellGameCharacter { Button = new Button(), Animator = animator, GemIcon = new SceneObject("Ball") };
        Cell cell = Scene.Root.Add(Cell.Build()).Require<Cell>();
        cell.SetCharacter(new SceneObject("Cup") { Components = { poses, animator, cup } }.Require<CellGameCharacter>());
        // Nothing steps the game here, so the reveal has to finish at once. A bomb that wasn't
        // picked still ends as Revealed, though its face stays idle.
        Assert.True(cell.RevealAsync(result, isPicked).IsCompletedSuccessfully);
        Assert.Equal((face, shown, Cell.State.Revealed), (poses.State, animator.StateBy.State, cup.CellState.State));
    }
}
