// A board of closed cells that are opened one by one: a gem lets the round go on, a mine ends it.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Common.Cells;

public abstract class BaseMineLogicMachine<TModel, TSegment> : BaseMachine, IMineMachine
    where TModel : BaseMineLogicModel<TSegment>
    where TSegment : PlayCountSegmentedModel
{
    private const int NotDrawn = -1;

    private ObjectPool<Cell>? _cellPool;
    private BaseCharacterData _characterData = null!;
    private HitController? _hitController;
    private int _allowedReveals = NotDrawn;
    private bool _isCompleting;

    /// <summary>Lays the cells out, which are the children of its object. It rests while they are shuffled.</summary>
    public required GridLayout GridLayoutGroup { get; init; }

    public Func<SceneObject> CellTemplate { get; init; } = static () => Cell.Build();

    #region What the menu hears

    /// <summary>A cell was tapped, in a round or not, with so many gems found.</summary>
    public Action<Cell, int>? OnCellClicked { get; set; }

    /// <summary>What the player could take may have changed in this frame, and nothing of it is shown yet.</summary>
    public Action? OnDecided { get; set; }

    /// <summary>A picked cell lies open: with the ladder's box, and the gems found before it. The pick waits for the answer.</summary>
    public Func<Cell, HitItem?, int, Task>? OnCellRevealed { get; set; }

    #endregion

    #region What a game supplies

    public abstract int MineCount { get; }
    public abstract int GemCount { get; }
    public abstract int CellCount { get; }

    /// <summary>So many gems win the round.</summary>
    public abstract int MaxRevealCount { get; }

    /// <summary>The odds and multipliers of the chosen board.</summary>
    public abstract MineChanceModel ChanceModel { get; }

    /// <summary>Names the stored decks of the chosen board.</summary>
    public abstract string DistributionKey { get; }

    public abstract void PresetResults();

    /// <summary>Sizes the grid for the chosen board.</summary>
    protected abstract void PrepareContainer();

    /// <summary>What the board does before the first pick.</summary>
    protected abstract Task Shuffle();

    #endregion

    /// <summary>The board's cells, in the order of the grid.</summary>
    public List<Cell> ActiveCells { get; } = [];

    public int GemReveals { get; protected set; }
    public int RemainingGems => MaxRevealCount - GemReveals;
    public int RemainingMineCount { get; set; }

    /// <summary>The player has picked a mine, and nothing has shielded it.</summary>
    public bool IsLost => ActiveCells.Exists(static cell => cell.IsRevealedByUser && !cell.IsPositiveResult());

    public virtual List<Cell> PlayableCells => ActiveCells.FindAll(static cell => !cell.IsRevealed);
    public int PlayableCellCount => PlayableCells.Count;
    public bool IsGridLayoutActive => GridLayoutGroup.Enabled;

    protected TModel Model { get; private set; } = null!;
    protected int SegmentIndex { get; private set; }
    protected int BoardIndex { get; private set; } = -1;
    protected int RiskIndex { get; private set; } = -1;
    protected IMineResultStrategy ResultStrategy { get; private set; } = null!;
    protected SceneObject CellContainer => GridLayoutGroup.Object;

    /// <summary>The cells that the last preview showed with a gem.</summary>
    protected List<Cell> PreviewGemCells { get; private set; } = [];

    /// <summary>For every await of the running round.</summary>
    protected CancellationToken RoundToken { get; private set; }

    #region The board

    public virtual void Setup(TModel model, HitController? hitController, int segmentIndex, int boardIndex, int riskIndex, BaseCharacterData characterData)
    {
        Model = model;
        _hitController = hitController;
        SegmentIndex = segmentIndex;
        BoardIndex = boardIndex;
        RiskIndex = riskIndex;
        _characterData = characterData;
        ResultStrategy = CreateResultStrategy(model.DecisionType);
        PrepareContainer();
        Generate();
    }

    /// <summary>A change to the random strategy lays the mines at once.</summary>
    public void UpdateResultStrategy(DecisionType decisionType)
    {
        if (ResultStrategy.DecisionType == decisionType)
            return;
        ResultStrategy = CreateResultStrategy(decisionType);
        if (decisionType == DecisionType.Random)
            PresetResults();
    }

    /// <summary>A fresh board of closed cells.</summary>
    public virtual void Generate()
    {
        IsReadyToUse = false;
        GemReveals = 0;
        _allowedReveals = NotDrawn;
        _isCompleting = false;
        RemainingMineCount = MineCount;
        _hitController?.CreateItems(new HitController.Args(ChanceModel.Multipliers));
        CreateCells();
        IsReadyToUse = true;
    }

    public virtual void PreviewCells() => PreviewCells([]);

    /// <summary>Shows gems under the cells at these places, or without any under random ones, and mines under the rest.</summary>
    public void PreviewCells(IReadOnlyList<int> preferredGemIndices)
    {
        PreviewGemCells = [.. preferredGemIndices.Count > 0 ? preferredGemIndices.Select(index => ActiveCells[index]) : EnumerableUtils.PickRandom(ActiveCells, GemCount)];
        foreach (Cell cell in ActiveCells)
            cell.PreviewAs(PreviewGemCells.Contains(cell) ? Cell.Result.Gem : Cell.Result.Bomb);
    }

    /// <param name="cells">Without any, the whole board.</param>
    public void ConfigureCellInteractable(bool interactable, IEnumerable<Cell>? cells = null)
    {
        foreach (Cell cell in cells ?? ActiveCells)
            cell.Button.Interactable = interactable;
    }

    public void VibratePlayableCells() => PlayableCells.ForEach(static cell => cell.Vibrate());

    /// <summary>Lays so many mines, and gems for the rest, under those of the cells that are closed and empty.</summary>
    protected static void FillRemainingCells(IEnumerable<Cell> cells, int bombCount)
    {
        foreach ((int index, Cell cell) in EnumerableUtils.Shuffle(cells.Where(static cell => cell is { IsRevealed: false, CellResult: Cell.Result.None })).Index())
            cell.SetResult(isGem: index >= bombCount);
    }

    #endregion

    #region The round

    /// <summary>Ends when the first cell can be picked.</summary>
    public async Task StartNewGame(CancellationToken roundToken)
    {
        RoundToken = roundToken;
        IsReadyToUse = false;
        IsRunning = true;
        GridLayoutGroup.Enabled = false;
        ConfigureCellInteractable(false);
        await Shuffle();
        ResultStrategy.OnShuffleCompleted();
        ConfigureCellInteractable(true);
        GridLayoutGroup.Enabled = true;
    }

    /// <summary>Only a closed cell of a board that waits for a pick: not an open one, and not one that is out of reach.</summary>
    public bool CanPick(Cell cell) => IsRunning && !_isCompleting && cell is { CurrentState: Cell.State.Hidden, Button.Interactable: true };

    /// <summary>One pick. The board is locked from here until <see cref="ContinueGame"/> opens it.</summary>
    public virtual async Task<Cell.Result> ProgressCellClickAsync(Cell cell)
    {
        ConfigureCellInteractable(false);
        if (_allowedReveals == NotDrawn)
            _allowedReveals = ResultStrategy.GetAllowedReveals(MineCount - RemainingMineCount);
        int gemsBefore = GemReveals;
        Cell.Result result = ResultStrategy.DetermineCellResult(cell, gemsBefore, _allowedReveals);
        if (result == Cell.Result.Gem)
            GemReveals++;
        Task reveal = ResultStrategy.RevealCellAsync(cell, result);
        OnDecided?.Invoke();

        await reveal.WaitAsync(RoundToken);
        ProcessPostReveal(cell, result);
        if (cell.IsPositiveResult())
            LightBox(gemsBefore);
        if (OnCellRevealed != null)
            await OnCellRevealed(cell, _hitController?.LastAchievedItem, gemsBefore);
        return result;
    }

    /// <summary>True when the round goes on, and the game unlocks its board; otherwise the round is completed.</summary>
    public virtual async Task<bool> ContinueGame(Cell.Result result)
    {
        if (result == Cell.Result.ShieldedBomb)
            OnDecided?.Invoke();
        if (RemainingGems > 0 && result != Cell.Result.Bomb)
            return true;
        await CompleteGame();
        return false;
    }

    /// <summary>Opens the whole board and announces the end, once for each round.</summary>
    public async Task CompleteGame()
    {
        if (!IsRunning || _isCompleting)
            return;
        _isCompleting = true;
        ConfigureCellInteractable(false);
        await RevealAllCellsAsync();
        IsRunning = false;
        new MineBoardCompletedEvent(!IsLost, GemReveals).Raise();
        IsReadyToUse = true;
    }

    /// <summary>A booster has taken a mine off the board.</summary>
    public void ProcessRemoveCell()
    {
        ResetAllowedReveals();
        RemainingMineCount = Math.Max(0, RemainingMineCount - 1);
    }

    /// <summary>The next pick draws anew.</summary>
    public void ResetAllowedReveals() => _allowedReveals = NotDrawn;

    /// <summary>Ends the tweens that are tied to the machine, as those of a shuffle should be.</summary>
    public override void BreakOff()
    {
        base.BreakOff();
        Tween.Kill(this);
    }

    /// <summary>A gem that only carries the multiplier on has no box in the ladder.</summary>
    protected void LightBox(int gemsBefore)
    {
        if (ChanceModel.Multipliers.ElementAtOrDefault(gemsBefore) > 0)
            _hitController?.TryNext(gemsBefore, default);
    }

    protected virtual void ProcessPostReveal(Cell cell, Cell.Result result)
    {
        if (result == Cell.Result.Bomb)
            RemainingMineCount--;
    }

    /// <summary>A game lays its remaining mines first.</summary>
    protected virtual async Task RevealAllCellsAsync()
    {
        await Task.WhenAll(ActiveCells.FindAll(static cell => !cell.IsRevealed).Select(static cell => cell.RevealAsync(cell.CellResult, isRevealedByUser: false))).WaitAsync(RoundToken);
        await Frame.Delay(1, RoundToken);
    }

    #endregion

    private IMineResultStrategy CreateResultStrategy(DecisionType decisionType) => decisionType == DecisionType.Deterministic
        ? new DeterministicResultStrategy(ChanceModel.WinProbabilities, Model.DistributionSampleCount, GemCount, CellCount, DistributionKey)
        : new NonDeterministicResultStrategy(this, MaxRevealCount);

    private void CreateCells()
    {
        _cellPool ??= new ObjectPool<Cell>(CellTemplate, CellContainer, 0, 1000);
        _cellPool.ResetPool();
        ActiveCells.Clear();
        for (int i = 0; i < CellCount; i++)
        {
            Cell cell = _cellPool.GetObject()!;
            cell.Object.MoveToFront();
            if (cell.Character?.Data != _characterData)
                CreateCharacter(cell);
            ActiveCells.Add(cell);
        }
        ConfigureCellInteractable(true);
        GridLayoutGroup.Enabled = true;
        GridLayoutGroup.Rebuild();
    }

    private void CreateCharacter(Cell cell)
    {
        CellGameCharacter character = _characterData.Template!().Require<CellGameCharacter>();
        character.Setup(_characterData);
        character.Button.Clicked += () => OnCellClicked?.Invoke(cell, GemReveals);
        cell.SetCharacter(character);
    }
}
