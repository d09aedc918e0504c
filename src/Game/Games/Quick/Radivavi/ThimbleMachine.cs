// The row of cups: it shows the balls, comes down, is shuffled, and gives up an empty cup to a booster.
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Radivavi;

public sealed class ThimbleMachine : BaseMineLogicMachine<ThimbleModel, RadivaviSegmentModel>
{
    private const float Arc = 0.2f * Units.World, RemovalRise = 120, RemovalSeconds = 0.5f;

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

    public override void Setup(ThimbleModel model, HitController? hitController, int segmentIndex, int boardIndex, int riskIndex, BaseCharacterData characterData)
    {
        _previewGemIndices = [];
        base.Setup(model, hitController, segmentIndex, boardIndex, riskIndex, characterData);
        PreviewCells();
        ActiveCells.ForEach(static cup => cup.Object.PunchScale(0.08f, 0.3f, vibrato: 4));
    }

    public override void Generate()
    {
        // A booster may have shortened the row.
        PrepareContainer();
        base.Generate();
        Effects.Rest();
    }

    /// <summary>Behind a round the balls stay where the player has just seen them.</summary>
    public override void PreviewCells() => PreviewCells(_previewGemIndices);

    public override void PresetResults()
    {
        foreach (Cell cup in PreviewGemCells.Where(static cup => !cup.IsRevealed))
            cup.SetResult(Cell.Result.Gem);
        FillRemainingCells(ActiveCells, RemainingMineCount);
    }

    public override async Task<bool> ContinueGame(Cell.Result result)
    {
        bool goesOn = await base.ContinueGame(result);
        if (!goesOn)
            return false;
        ConfigureCellInteractable(true);
        foreach (Cell cup in ActiveCells.Where(static cup => cup.IsRevealed))
            Cup.Of(cup).Feel(Cup.Sulk);
        Effects.AwaitPick();
        return true;
    }

    /// <summary>An empty cup leaves the row, if there is one.</summary>
    public void RemoveCup()
    {
        if (RemainingMineCount == 0)
            return;
        // Before a deck is drawn from, any cup can be the empty one.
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
        // The grid takes over again, and finds each cup where it stands.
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
        // The picked cup has the stage to itself for a moment.
        await Frame.Delay(0.3f, RoundToken);
        await base.RevealAllCellsAsync();
        _previewGemIndices = [.. Enumerable.Range(0, ActiveCells.Count).Where(index => ActiveCells[index].CellResult == Cell.Result.Gem)];
    }

    // Those that go right pass behind those that go left, so no cup runs through another.
    private Task SwapAsync(Vector2[] slots)
    {
        List<Cell> before = [.. ActiveCells];
        ActiveCells.ShuffleWithDerangement();
        var all = new Sequence();
        foreach ((int slot, Cell cup) in ActiveCells.Index().OrderBy(move => before.IndexOf(move.Item) - move.Index))
        {
            (Vector2 from, Vector2 to, float bow) = (cup.Object.LocalPosition, slots[slot], Arc * Math.Sign(slot - before.IndexOf(cup)));
            cup.Object.MoveToFront();
            all.Insert(0, Tween.Value(0f, 1f, Model.ShuffleRoundDuration, way =>
                cup.Object.LocalPosition = Vector2.Lerp(from, to, way) + new Vector2(0, 4 * bow * way * (1 - way))).Ease(Ease.InOutQuad));
        }
        return PlayStep(all.Interval(Model.ShuffleRoundDelay));
    }

    // A deck doesn't know which cup the player has followed, and would show him an empty one where he saw the ball go. So the
    // last round brings all cups to one spot inside a whirl of sand, and any order in which they come out is as likely as another.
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

    private Sequence MoveCups(Func<int, Vector2> placeOf, float seconds, Ease ease)
    {
        var all = new Sequence();
        foreach ((int slot, Cell cup) in ActiveCells.Index())
            all.Insert(0, cup.Object.LocalMoveTo(placeOf(slot), seconds).Ease(ease));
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
