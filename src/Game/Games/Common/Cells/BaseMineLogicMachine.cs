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

    /// <summary>Arranges the cells, which are children of its object. Disabled while they are shuffled.</summary>
    public required GridLayout GridLayoutGroup { get; init; }

    public Func<SceneObject> CellTemplate { get; init; } = static () => Cell.Build();

    #region Callbacks of the menu

    /// <summary>Called for every tap on a cell, even between rounds, with the number of gems found.</summary>
    public Action<Cell, int>? OnCellClicked { get; set; }

    /// <summary>Called when the amount the player could take may have changed, in the same frame and before anything is shown.</summary>
    public Action? OnDecided { get; set; }

    /// <summary>
    /// Called when a picked cell is open, with the ladder's last lit box and the number of gems found before. The pick waits for the
    /// returned task.
    /// </summary>
    public Func<Cell, HitItem?, int, Task>? OnCellRevealed { get; set; }

    #endregion

    #region What a game supplies

    public abstract int MineCount { get; }
    public abstract int GemCount { get; }
    public abstract int CellCount { get; }

    /// <summary>Number of gems that wins the round.</summary>
    public abstract int MaxRevealCount { get; }

    /// <summary>Odds and multipliers of the selected board.</summary>
    public abstract MineChanceModel ChanceModel { get; }

    /// <summary>Prefix of the keys that the selected board's decks are stored under.</summary>
    public abstract string DistributionKey { get; }

    public abstract void PresetResults();

    /// <summary>Sizes the grid for the selected board.</summary>
    protected abstract void PrepareContainer();

    /// <summary>Plays the board's animation before the first pick.</summary>
    protected abstract Task Shuffle();

    #endregion

    /// <summary>The board's cells, in grid order.</summary>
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

    /// <summary>Cells that the last preview showed with a gem.</summary>
    protected List<Cell> PreviewGemCells { get; private set; } = [];

    /// <summary>Cancelled when the round is broken off. Pass it to every await of the round.</summary>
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

    /// <summary>Changes how picks are decided. The random strategy places all mines at once.</summary>
    public void UpdateResultStrategy(DecisionType decisionType)
    {
        if (ResultStrategy.DecisionType == decisionType)
            return;
        ResultStrategy = CreateResultStrategy(decisionType);
        if (decisionType == DecisionType.Random)
            PresetResults();
    }

    /// <summary>Creates a new board of closed cells.</summary>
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

    /// <summary>Shows gems under the cells at these indices, and mines under the rest. Without indices, the gems are at random cells.</summary>
    public void PreviewCells(IReadOnlyList<int> preferredGemIndices)
    {
        IEnumerable<Cell> gemCells = preferredGemIndices.Count > 0
            ? preferredGemIndices.Select(index => ActiveCells[index])
            : EnumerableUtils.PickRandom(ActiveCells, GemCount);
        PreviewGemCells = [.. gemCells];
        foreach (Cell cell in ActiveCells)
            cell.PreviewAs(PreviewGemCells.Contains(cell) ? Cell.Result.Gem : Cell.Result.Bomb);
    }

    /// <param name="cells">Null for the whole board.</param>
    public void ConfigureCellInteractable(bool interactable, IEnumerable<Cell>? cells = null)
    {
        foreach (Cell cell in cells ?? ActiveCells)
            cell.Button.Interactable = interactable;
    }

    public void VibratePlayableCells() => PlayableCells.ForEach(static cell => cell.Vibrate());

    /// <summary>Puts this many mines under random cells that are closed and undecided, and gems under the rest of them.</summary>
    protected static void FillRemainingCells(IEnumerable<Cell> cells, int bombCount)
    {
        IEnumerable<Cell> undecided = cells.Where(static cell => cell is { IsRevealed: false, CellResult: Cell.Result.None });
        foreach ((int index, Cell cell) in EnumerableUtils.Shuffle(undecided).Index())
            cell.SetResult(isGem: index >= bombCount);
    }

    #endregion

    #region The round

    /// <summary>Shuffles the board. Completes when the first cell can be picked.</summary>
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

    /// <summary>True for a closed cell within reach while the board waits for a pick.</summary>
    public bool CanPick(Cell cell) => IsRunning && !_isCompleting && cell is { CurrentState: Cell.State.Hidden, Button.Interactable: true };

    /// <summary>Plays one pick. The board stays locked until <see cref="ContinueGame"/> unlocks it.</summary>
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

    /// <summary>Returns true if the round continues: the game then unlocks its board. Otherwise completes the round.</summary>
    public virtual async Task<bool> ContinueGame(Cell.Result result)
    {
        if (result == Cell.Result.ShieldedBomb)
            OnDecided?.Invoke();
        if (RemainingGems > 0 && result != Cell.Result.Bomb)
            return true;
        await CompleteGame();
        return false;
    }

    /// <summary>Reveals the whole board and announces the end, once per round.</summary>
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

    /// <summary>Call it when a booster has removed a mine from the board.</summary>
    public void ProcessRemoveCell()
    {
        ResetAllowedReveals();
        RemainingMineCount = Math.Max(0, RemainingMineCount - 1);
    }

    /// <summary>Makes the next pick draw again how many gems the round allows.</summary>
    public void ResetAllowedReveals() => _allowedReveals = NotDrawn;

    /// <summary>Also stops the tweens tied to this machine, e.g. those of a shuffle.</summary>
    public override void BreakOff()
    {
        base.BreakOff();
        Tween.Kill(this);
    }

    /// <summary>Lights the ladder's box for the gem just found. Gems that don't raise the multiplier have no box.</summary>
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

    /// <summary>Opens all cells that are still closed. Override it to place the remaining mines first.</summary>
    protected virtual async Task RevealAllCellsAsync()
    {
        List<Cell> closed = ActiveCells.FindAll(static cell => !cell.IsRevealed);
        await Task.WhenAll(closed.Select(static cell => cell.RevealAsync(cell.CellResult, isRevealedByUser: false))).WaitAsync(RoundToken);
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
