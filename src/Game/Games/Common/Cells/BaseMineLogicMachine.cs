// A board of closed cells: after a gem the round continues, a mine ends it.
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

    /// <summary>Arranges the cells; disabled during the shuffle animation, which moves them.</summary>
    public required GridLayout GridLayoutGroup { get; init; }

    public Func<SceneObject> CellTemplate { get; init; } = static () => Cell.Build();

    #region Callbacks of the menu

    /// <summary>Called for every tap on a cell, even between rounds; also passes the number of gems found so far.</summary>
    public Action<Cell, int>? OnCellClicked { get; set; }

    /// <summary>Called before a pick's result is shown, so the game can save the new cash-out value.</summary>
    public Action? OnResultDecided { get; set; }

    /// <summary>Called when a picked cell has opened; the next pick waits for the returned task.</summary>
    public Func<Cell, HitItem?, int, Task>? OnCellRevealed { get; set; }

    #endregion

    #region What a game supplies

    public abstract int MineCount { get; }
    public abstract int GemCount { get; }
    public abstract int CellCount { get; }

    /// <summary>The most safe cells, called gems, that a player can open; opening all wins the round.</summary>
    public abstract int MaxRevealCount { get; }

    /// <summary>Odds and multipliers of the selected board.</summary>
    public abstract MineChanceModel ChanceModel { get; }

    /// <summary>Upcoming results are saved under preference keys that start with this, so each board and risk needs its own.</summary>
    public abstract string DistributionKey { get; }

    public abstract void PresetResults();

    /// <summary>Sizes the grid for the selected board.</summary>
    protected abstract void PrepareContainer();

    /// <summary>Plays the game's animation for the start of a round.</summary>
    protected abstract Task Shuffle();

    #endregion

    /// <summary>The cells on the board, in grid order, without those that a booster has removed.</summary>
    public List<Cell> ActiveCells { get; } = [];

    public int GemReveals { get; protected set; }
    public int RemainingGems => MaxRevealCount - GemReveals;
    public int RemainingMineCount { get; set; }

    /// <summary>True if the player has hit a mine, unless a second chance has saved them.</summary>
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

    /// <summary>The cells that show a gem while the board lies open between rounds.</summary>
    protected List<Cell> PreviewGemCells { get; private set; } = [];

    /// <summary>Pass this to every await of the round, so that an interrupted round's code doesn't continue during the next.</summary>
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

    /// <summary>Changes whether wins are decided in advance, or by which cells the player chooses.</summary>
    public void UpdateResultStrategy(DecisionType decisionType)
    {
        if (ResultStrategy.DecisionType == decisionType)
            return;
        ResultStrategy = CreateResultStrategy(decisionType);
        if (decisionType == DecisionType.Random)
            PresetResults();
    }

    /// <summary>Builds a new board of closed cells.</summary>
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

    /// <summary>Between rounds, opens all cells as an example board; without indices, its gems are random.</summary>
    public void PreviewCells(IReadOnlyList<int> preferredGemIndices)
    {
        IEnumerable<Cell> gemCells = preferredGemIndices.Count > 0
            ? preferredGemIndices.Select(index => ActiveCells[index])
            : EnumerableUtils.PickRandom(ActiveCells, GemCount);
        PreviewGemCells = [.. gemCells];
        foreach (Cell cell in ActiveCells)
            cell.PreviewAs(PreviewGemCells.Contains(cell) ? Cell.Result.Gem : Cell.Result.Bomb);
    }

    /// <param name="cells">The cells to enable or disable; null for the whole board.</param>
    public void ConfigureCellInteractable(bool interactable, IEnumerable<Cell>? cells = null)
    {
        foreach (Cell cell in cells ?? ActiveCells)
            cell.Button.Interactable = interactable;
    }

    public void VibratePlayableCells() => PlayableCells.ForEach(static cell => cell.Vibrate());

    /// <summary>Fills closed, still empty cells: `bombCount` more mines in random places, and gems in the rest.</summary>
    protected static void FillRemainingCells(IEnumerable<Cell> cells, int bombCount)
    {
        IEnumerable<Cell> undecided = cells.Where(static cell => cell is { IsRevealed: false, CellResult: Cell.Result.None });
        foreach ((int index, Cell cell) in EnumerableUtils.Shuffle(undecided).Index())
            cell.SetResult(isGem: index >= bombCount);
    }

    #endregion

    #region The round

    /// <summary>Shuffles the board; completes when the player can pick the first cell.</summary>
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

    /// <summary>True if the cell is closed and enabled, and the board waits for a pick.</summary>
    public bool CanPick(Cell cell) => IsRunning && !_isCompleting && cell is { CurrentState: Cell.State.Hidden, Button.Interactable: true };

    /// <summary>Decides what a picked cell contains, reveals it, and locks the board until <see cref="ContinueGame"/>.</summary>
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
        OnResultDecided?.Invoke();

        await reveal.WaitAsync(RoundToken);
        ProcessPostReveal(cell, result);
        if (cell.IsPositiveResult())
            LightBox(gemsBefore);
        if (OnCellRevealed != null)
            await OnCellRevealed(cell, _hitController?.LastAchievedItem, gemsBefore);
        return result;
    }

    /// <summary>Returns true if the round goes on; overrides must then enable the cells again.</summary>
    public virtual async Task<bool> ContinueGame(Cell.Result result)
    {
        if (result == Cell.Result.ShieldedBomb)
            OnResultDecided?.Invoke();
        if (RemainingGems > 0 && result != Cell.Result.Bomb)
            return true;
        await CompleteGame();
        return false;
    }

    /// <summary>Reveals the whole board and ends the round.</summary>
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

    /// <summary>Adjusts the odds after a booster has removed a mine from the board.</summary>
    public void ProcessRemoveCell()
    {
        ResetAllowedReveals();
        RemainingMineCount = Math.Max(0, RemainingMineCount - 1);
    }

    /// <summary>Call this when the odds change: decides again how many cells win before a mine.</summary>
    public void ResetAllowedReveals() => _allowedReveals = NotDrawn;

    /// <summary>Stops the round and the board's animations, such as the shuffle.</summary>
    public override void BreakOff()
    {
        base.BreakOff();
        Tween.Kill(this);
    }

    /// <summary>Lights up the multiplier for a found gem; the first gem has index 0.</summary>
    protected void LightBox(int index)
    {
        if (ChanceModel.Multipliers.ElementAtOrDefault(index) > 0)
            _hitController?.TryNext(index, default);
    }

    protected virtual void ProcessPostReveal(Cell cell, Cell.Result result)
    {
        if (result == Cell.Result.Bomb)
            RemainingMineCount--;
    }

    /// <summary>Opens the remaining cells; games override this to put gems and mines in them first.</summary>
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
