// Lays out and shuffles a wall of stones, and uncovers the gems and mines behind them.
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// The order of ActiveCells is the order of places on the wall: stone i belongs at position i.
/// Shuffling, previews and the remembered gems all rely on this.
/// </summary>
public sealed class MineMachine : BaseMineLogicMachine<MineModel, MineSegmentModel>
{
    private const int ShuffleRounds = 3;

    // Factor by which the stones move apart while they're shuffled.
    private const float Spread = 1.03f;

    private const float CellInterval = 0.03f;

    /// <summary>
    /// Places in ActiveCells that held no mine when the last round was uncovered; empty after
    /// Setup, until a round has ended.
    /// </summary>
    private List<int> _lastGemIndices = [];

    public required Mole Miner { get; init; }

    /// <summary>
    /// Looked up afresh on each use, so the counts below follow the selected segment, risk and
    /// board. A wall of 25 stones with 3 mines has 22 gems, and so at most 22 reveals.
    /// </summary>
    public MineRiskModel RiskModel => Model.Segments[SegmentIndex].Risks[RiskIndex];
    public MineBoard BoardModel => RiskModel.Boards[BoardIndex];

    public override int MineCount => BoardModel.MineCount;
    public override int CellCount => RiskModel.CellCount;
    public override int GemCount => CellCount - MineCount;
    public override int MaxRevealCount => GemCount;
    public override MineChanceModel ChanceModel => BoardModel.ChanceModel;
    public override string DistributionKey => $"m_b{BoardIndex}_r{RiskIndex}_cc{CellCount}";

    public override void Setup(
        MineModel model, HitController? hitController, int segmentIndex, int boardIndex, int riskIndex, BaseCharacterData characterData)
    {
        base.Setup(model, hitController, segmentIndex, boardIndex, riskIndex, characterData);
        // Places remembered from a wall of another size could point at the wrong stones or past
        // the end, so they're dropped before the preview.
        _lastGemIndices = [];
        PreviewCells();
    }

    /// <summary>
    /// Ends the glad mood that Cheer may have left from the round before.
    /// </summary>
    public override void Generate()
    {
        base.Generate();
        Miner.SetMood(Mole.Idle);
    }

    /// <summary>Between rounds, shows an open board as an example, with the gems and mines of the last round.</summary>
    public override void PreviewCells() => PreviewCells(_lastGemIndices);

    public override void PresetResults() => FillRemainingCells(ActiveCells, RemainingMineCount);

    public override async Task<bool> ContinueGame(Cell.Result result)
    {
        // This runs before the base method, so that it already sees the gems collected here.
        // LightBox gets the count before each increase: with 4 gems found it's called with 4, then
        // 5, and so on.
        if (result == Cell.Result.ShieldedBomb)
            Cheer(static cell => cell.CellResult == Cell.Result.ShieldedBomb);
        // Collect all remaining gems after a second chance has disarmed the last mine.
        while (result == Cell.Result.ShieldedBomb && RemainingMineCount == 0 && RemainingGems > 0)
            LightBox(GemReveals++);
        bool canContinue = await base.ContinueGame(result);
        ConfigureCellInteractable(true);
        return canContinue;
    }

    protected override void PrepareContainer()
    {
        GridLayoutGroup.Columns = RectTransformUtils.CalculateBestDivision(CellCount).Columns;
        GridLayoutGroup.FitCells(CellContainer, CellCount, keepSquare: true);
    }

    protected override async Task Shuffle()
    {
        // Both lists are copied before anything moves, because the stones' own positions change
        // during the animation. A stone at x = 200 spreads to 206.
        Vector2[] positions = [.. ActiveCells.Select(static cell => cell.Object.LocalPosition)];
        Vector2[] spreadPositions = [.. positions.Select(static position => Spread * position)];
        await MoveCells(spreadPositions, 0.3f, Ease.InOutBack).Interval(0.15f).Wait(RoundToken);
        await CloseCells().Interval(0.15f).Wait(RoundToken);
        for (int i = 0; i < ShuffleRounds; i++)
        {
            // Only the list is reordered; the places stay the same. MoveCells then sends each
            // stone to the place of its new index, so the stones visibly swap.
            EnumerableUtils.Shuffle(ActiveCells);
            FeedbackManager.Provider.Feed(Feedback.Shuffle);
            await MoveCells(spreadPositions, 0.4f, Ease.OutBack).Wait(RoundToken);
        }
        await MoveCells(positions, 0.3f, Ease.InBack).Wait(RoundToken);
        // Reorder the scene objects too, or the next layout would undo the shuffle.
        ActiveCells.ForEach(static cell => cell.Object.MoveToFront());
    }

    protected override Task RevealAllCellsAsync()
    {
        // Must come first: the gem places and the cheer below read the results of all stones,
        // including those the player left closed.
        PresetResults();
        _lastGemIndices = [.. Enumerable.Range(0, ActiveCells.Count).Where(index => !ActiveCells[index].IsBomb())];
        if (!IsLost)
            Cheer(static cell => cell is { IsRevealedByUser: true, CellResult: Cell.Result.Gem });
        return base.RevealAllCellsAsync();
    }

    // Makes the mole cheer, and the stones that `isMatch` selects hop one after another.
    private void Cheer(Func<Cell, bool> isMatch)
    {
        Miner.SetMood(Mole.Glad);
        Sounds.Play(Sounds.BonusReveal);
        // Counts matches, not places on the wall, so the hops follow without gaps: the third match
        // starts after 2 * 0.03 = 0.06 s.
        foreach ((int index, Cell cell) in ActiveCells.Where(isMatch).Index())
            cell.Object.PunchScale(0.16f, 0.35f, vibrato: 4).Delay(index * CellInterval);
    }

    /// <summary>
    /// Moves all stones at the same time. `positions` needs at least one entry per active stone.
    /// </summary>
    private Sequence MoveCells(Vector2[] positions, float seconds, Ease ease)
    {
        Sequence all = new Sequence().For(this);
        foreach ((int index, Cell cell) in ActiveCells.Index())
            all.Insert(0, cell.Object.LocalMoveTo(positions[index], seconds).Ease(ease));
        return all;
    }

    private Sequence CloseCells()
    {
        Sequence all = new Sequence().For(this);
        // Stones close in random order, each starting 0.03 s after the last, so 25 stones start
        // within 0.72 s. Each one changes to its closed drawing after 0.125 s, halfway through its
        // 0.25 s punch, when the movement hides the swap.
        foreach ((int index, Cell cell) in EnumerableUtils.PickRandom(ActiveCells, CellCount).Index())
        {
            all.Insert(index * CellInterval, cell.Object.PunchScale(0.2f, 0.25f, vibrato: 1).Ease(Ease.OutBack));
            all.Insert(index * CellInterval, new Sequence().Interval(0.125f).Call(() => cell.ResetCell(playAudio: true)));
        }
        return all;
    }
}
