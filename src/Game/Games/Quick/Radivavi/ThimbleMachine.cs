// The row of cups in Radivavi's shell game: shows the balls, then shuffles the cups.
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Radivavi;

public sealed class ThimbleMachine : BaseMineLogicMachine<ThimbleModel, RadivaviSegmentModel>
{
    private const float SwapArcHeight = 0.2f * Units.World;
    private const float RemovalRise = 120;
    private const float RemovalSeconds = 0.5f;

    private List<int> _previewGemIndices = [];

    public required StallEffects Effects { get; init; }

    public override int CellCount => Board.CellCount;
    public override int GemCount => ChanceModel.ItemCount;
    public override int MineCount => CellCount - GemCount;
    public override int MaxRevealCount => 1;
    public override ThimbleRiskModel ChanceModel => Board.Risks[RiskIndex];
    public override string DistributionKey => $"th_b{BoardIndex}_r{RiskIndex}_cc{CellCount}_s{SegmentIndex}";

    public IEnumerable<SceneObject> PreviewGemIcons => ActiveCells.Select(static cup => cup.Character.GemIcon);
    public bool IsWaitingForPick => ActiveCells.Exists(CanPick);

    private ThimbleBoardModel Board => Model.Segments[SegmentIndex].Boards[BoardIndex];

    public override void Setup(
        ThimbleModel model, HitController? hitController, int segmentIndex, int boardIndex, int riskIndex, BaseCharacterData characterData)
    {
        _previewGemIndices = [];
        base.Setup(model, hitController, segmentIndex, boardIndex, riskIndex, characterData);
        PreviewCells();
        ActiveCells.ForEach(static cup => cup.Object.PunchScale(0.08f, 0.3f, vibrato: 4));
    }

    public override void Generate()
    {
        // Make room for the full row again: a booster may have removed a cup.
        PrepareContainer();
        base.Generate();
        Effects.Rest();
    }

    /// <summary>Shows the balls (gems in the code) where they last were; on new boards, at random.</summary>
    public override void PreviewCells() => PreviewCells(_previewGemIndices);

    public override void PresetResults()
    {
        foreach (Cell cup in PreviewGemCells.Where(static cup => !cup.IsRevealed))
            cup.SetResult(Cell.Result.Gem);
        FillRemainingCells(ActiveCells, RemainingMineCount);
    }

    public override async Task<bool> ContinueGame(Cell.Result result)
    {
        bool canContinue = await base.ContinueGame(result);
        if (!canContinue)
            return false;
        ConfigureCellInteractable(true);
        foreach (Cell cup in ActiveCells.Where(static cup => cup.IsRevealed))
            Cup.Of(cup).SetMood(Cup.Sulk);
        Effects.AwaitPick();
        return true;
    }

    /// <summary>Removes an empty cup from the row, if one is left.</summary>
    public void RemoveCup()
    {
        if (RemainingMineCount == 0)
            return;
        // Remove any cup without a ball; usually, the balls are placed only when the player picks.
        Cell cup = EnumerableUtils.PickRandom(PlayableCells.FindAll(static cup => cup.CellResult != Cell.Result.Gem));
        ActiveCells.Remove(cup);
        PreviewGemCells.Remove(cup);
        ProcessRemoveCell();
        cup.Button.Interactable = false;
        Effects.Vanish(cup);
        Cup.Of(cup).Vanish(RemovalRise, RemovalSeconds).Done(() => CloseGap(cup));
    }

    protected override void PrepareContainer() => FitRow(CellCount);

    protected override async Task Shuffle()
    {
        Effects.Conjure();
        await Task.WhenAll(ActiveCells.ConvertAll(static cup => cup.SetState(Cell.State.Hidden))).WaitAsync(RoundToken);
        await PlayStep(new Sequence().Interval(0.3f));
        ActiveCells.ForEach(static cup => cup.ResetCell(playAudio: false));
        Vector2[] slots = [.. ActiveCells.Select(static cup => cup.Object.LocalPosition)];
        for (int round = 1; round <= Model.ShuffleRoundCount; round++)
        {
            FeedbackManager.Provider.Feed(Feedback.Shuffle);
            await (round < Model.ShuffleRoundCount ? SwapAsync(slots) : WhirlAsync(slots));
        }
        // Match the cups' sibling order to their new places, so that the grid layout doesn't move them back.
        ActiveCells.ForEach(static cup => cup.Object.MoveToFront());
        Effects.AwaitPick();
    }

    protected override void ProcessPostReveal(Cell cell, Cell.Result result)
    {
        base.ProcessPostReveal(cell, result);
        if (result == Cell.Result.Gem)
            Effects.ShowBall(cell, ChanceModel.GetMultiplierByRevealCount(1));
        else
            Effects.ShowNothing(cell);
    }

    protected override async Task RevealAllCellsAsync()
    {
        FillRemainingCells(ActiveCells, RemainingMineCount);
        // Show only the picked cup for a moment, before the others are lifted too.
        await Frame.Delay(0.3f, RoundToken);
        await base.RevealAllCellsAsync();
        _previewGemIndices = [.. Enumerable.Range(0, ActiveCells.Count).Where(index => ActiveCells[index].CellResult == Cell.Result.Gem)];
    }

    // Moves all cups to new places at the same time; those that move right pass behind the others.
    private Task SwapAsync(Vector2[] slots)
    {
        List<Cell> before = [.. ActiveCells];
        ActiveCells.ShuffleWithDerangement();
        var all = new Sequence();
        foreach ((int slot, Cell cup) in ActiveCells.Index().OrderBy(move => before.IndexOf(move.Item) - move.Index))
        {
            Vector2 from = cup.Object.LocalPosition;
            Vector2 to = slots[slot];
            float arc = SwapArcHeight * Math.Sign(slot - before.IndexOf(cup));
            cup.Object.MoveToFront();
            Tween move = Tween.Value(0f, 1f, Model.ShuffleRoundDuration, progress =>
                cup.Object.LocalPosition = Vector2.Lerp(from, to, progress) + new Vector2(0, 4 * arc * progress * (1 - progress)));
            all.Insert(0, move.Ease(Ease.InOutQuad));
        }
        return PlayStep(all.Interval(Model.ShuffleRoundDelay));
    }

    // Hides the last shuffle in sand, so that players don't expect to find a ball by following its cup.
    private async Task WhirlAsync(Vector2[] slots)
    {
        Vector2 middle = (slots[0] + slots[^1]) / 2;
        Effects.RaiseWhirl();
        await PlayStep(MoveCups(_ => middle, 0.22f, Ease.InQuad).Interval(0.4f));
        EnumerableUtils.Shuffle(ActiveCells);
        ActiveCells.ForEach(static cup => cup.Object.MoveToFront());
        Effects.DropWhirl();
        await PlayStep(MoveCups(slot => slots[slot], 0.3f, Ease.OutBack));
    }

    private Sequence MoveCups(Func<int, Vector2> getTarget, float seconds, Ease ease)
    {
        var all = new Sequence();
        foreach ((int slot, Cell cup) in ActiveCells.Index())
            all.Insert(0, cup.Object.LocalMoveTo(getTarget(slot), seconds).Ease(ease));
        return all;
    }

    private Task PlayStep(Sequence step) => step.For(this).Wait(RoundToken);

    private void FitRow(int cups)
    {
        GridLayoutGroup.Columns = cups;
        GridLayoutGroup.FitCells(CellContainer, rows: 1, columns: cups);
    }

    private void CloseGap(Cell removed)
    {
        float[] before = [.. ActiveCells.Select(static cup => cup.Object.LocalPosition.X)];
        removed.Object.Active = false;
        FitRow(ActiveCells.Count);
        GridLayoutGroup.Rebuild();
        foreach ((int slot, Cell cup) in ActiveCells.Index())
            Cup.Of(cup).SlideIn(before[slot] - cup.Object.LocalPosition.X);
    }
}
