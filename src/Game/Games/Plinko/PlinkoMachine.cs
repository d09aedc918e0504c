// Runs the Plinko board: picks a slot for each chip before it falls.
using System.Collections;
using Orvel.Engine.Physics;
using Orvel.Engine.Sound;
using Orvel.Games.Plinko.Paths;
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public abstract class BasePlinkoMachine : BaseMachine
{
    private const int StartPegCount = PegBoardUtils.StartPegCount;
    private const int MaxPegs = 500;
    private const int MinSamples = 10, MaxSamples = PlinkoOdds.BagSize;

    private readonly MultipleCachedRandomDistribution _distribution = new();
    private readonly List<List<Peg>> _rows = [];
    private ObjectPool<Peg> _pegPool = null!;
    private RowDataWrapper? _paths;
    private Routine? _generationRoutine;
    private PlinkoModel? _model;
    private int _boardIndex, _riskIndex;
    private long _chipsUntilNextTier;
    private string _bagKey = "";
    private bool _isBoardGenerated, _isLoading;

    #region Set by the scene

    /// <summary>Parent of the pegs. Its size is the area between the outermost pegs.</summary>
    public required SceneObject BoardContainer { get; init; }

    public required Func<SceneObject> PegTemplate { get; init; }

    public required DeterministicChipSpawner ChipSpawner { get; init; }
    public required SlotController SlotController { get; init; }
    public EffectZoneController EffectZones { get; } = new();

    #endregion

    /// <summary>Raised with the number of rows and the horizontal and vertical peg spacing.</summary>
    public event Action<int, float, float>? BoardGenerated;

    /// <summary>Raised before the slots are replaced or get other multipliers.</summary>
    public event Action? SlotsChanging;

    public IReadOnlyList<Peg> Pegs { get; private set; } = [];

    /// <summary>Collision circles of the pegs, in the coordinates of the chips.</summary>
    public Circle[] Obstacles { get; private set; } = [];

    public int RowCount { get; private set; }
    public int SlotCount => SlotController.SlotCount;
    public PlinkoBoardModel? BoardModel { get; private set; }
    public int BoardIndex => _boardIndex;
    public BoardShape Shape => _model?.Shape ?? BoardShape.Triangle;
    public bool IsSquareBoard => Shape == BoardShape.Square;

    public static string GetDistributionKey(int boardIndex, int riskIndex) => $"pb_{boardIndex}_{riskIndex}";

    /// <summary>Default slot chances: a binomial distribution, which an alpha below 1 flattens.</summary>
    public static double[] GetProbabilities(int n, double alpha)
    {
        if (n < 1)
            throw new ArgumentOutOfRangeException(nameof(n), "n must be positive");
        var weights = new double[n];
        double choices = 1;
        for (int i = 0; i < n; i++)
        {
            weights[i] = Math.Pow(choices, alpha);
            choices = choices * (n - 1 - i) / (i + 1);
        }
        double sum = weights.Sum();
        return Array.ConvertAll(weights, weight => weight / sum);
    }

    /// <summary>Loads the recorded paths along which chips fall, unless they are already loaded.</summary>
    public async Task LoadAsync()
    {
        if (_isLoading || _paths != null)
            return;
        _isLoading = true;
        try
        {
            _paths = await Frame.Run(static () => RowDataWrapper.Load(RowDataWrapper.BrotliFilePath));
            FireIfMachineReady();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error($"Resource LoadAsync failed: {error}");
        }
        _isLoading = false;
    }

    /// <summary>Shows a board. If the pegs stay the same, only the multipliers change; unchanged slots keep their charge and boost.</summary>
    public void Setup(PlinkoModel model, PlinkoBoardModel board, int boardIndex, int riskIndex)
    {
        IsReadyToUse = false;
        bool isSameBoard = _isBoardGenerated && board.RowCount == RowCount
            && model.Shape == Shape && board.PegRadius == BoardModel?.PegRadius;
        bool areSameSlots = isSameBoard && board == BoardModel && riskIndex == _riskIndex;
        _model = model;
        BoardModel = board;
        _boardIndex = boardIndex;
        if (isSameBoard)
        {
            if (!areSameSlots)
                UpdateMultipliersWith(riskIndex);
            FireIfMachineReady();
            return;
        }
        _riskIndex = riskIndex;
        _generationRoutine?.Stop();
        _generationRoutine = StartRoutine(GenerateBoard());
    }

    /// <summary>Changes the board to the multipliers of another risk level.</summary>
    public void UpdateMultipliersWith(int riskIndex)
    {
        SlotsChanging?.Invoke();
        _riskIndex = riskIndex;
        SlotController.UpdateMultipliersWith(BoardModel!.GetSlotsByRisk(riskIndex), GetThresholdsBy(riskIndex));
        UpdateZones();
        UpdateDistribution();
    }

    /// <summary>Chooses a slot for each chip, and drops all chips at once.</summary>
    public PlinkoChip[] Drop(int chipCount)
    {
        IsRunning = true;
        if (_chipsUntilNextTier <= 0)
            UpdateDistribution();
        return [.. Enumerable.Range(0, chipCount).Select(_ => ChipSpawner.Spawn(GetDefaultChipArgs()))];
    }

    public override void BreakOff()
    {
        base.BreakOff();
        ChipSpawner.Clear();
    }

    public (float Horizontal, float Vertical) CalculateSpacing() => PegBoardUtils.CalculateSpacing(StartPegCount, RowCount, BoardContainer.Rect.Size);

    /// <summary>The row's pegs from left to right, without those that only fill a square board's corners.</summary>
    public IReadOnlyList<Peg> GetPegsInRow(int row) => row >= 0 && row < _rows.Count ? _rows[row] : [];

    protected override void OnCreated()
    {
        base.OnCreated();
        _pegPool = new ObjectPool<Peg>(PegTemplate, BoardContainer, 0, MaxPegs);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ChipSpawner.OnGameComplete += OnGameComplete;
    }

    protected override void OnDeactivated()
    {
        ChipSpawner.OnGameComplete -= OnGameComplete;
        base.OnDeactivated();
    }

    /// <summary>Places one row of pegs per frame, so that no frame takes long.</summary>
    protected virtual IEnumerator GenerateBoard()
    {
        SlotsChanging?.Invoke();
        _isBoardGenerated = false;
        _pegPool.ResetPool();
        _rows.Clear();
        Pegs = [];
        BoardContainer.Cached = false;
        RowCount = BoardModel!.RowCount;
        (float horizontal, float vertical) = CalculateSpacing();
        float size = BoardModel.PegRadius;
        UpdateDistribution();
        ChipSpawner.Setup(StartPegCount, size, horizontal);
        SlotController.Setup(RowCount + 2, horizontal, size, BoardModel.GetSlotsByRisk(_riskIndex), GetThresholdsBy(_riskIndex));
        UpdateZones();
        for (int row = 0; row < RowCount; row++)
        {
            var trianglePegs = new List<Peg>();
            IReadOnlyList<Clip> sounds = PlinkoSounds.Pegs((float)row / (RowCount - 1));
            foreach ((Vector2 position, bool isInTriangle) in PegBoardUtils.GetRow(row, RowCount, BoardContainer.Rect.Size, Shape))
            {
                Peg peg = _pegPool.GetObject(concrete: false)!;
                peg.SoundFxs = sounds;
                peg.Setup(new Vector2(size), position, 0);
                if (isInTriangle)
                    trianglePegs.Add(peg);
            }
            _rows.Add(trianglePegs);
            yield return null;
        }
        Pegs = _pegPool.GetActiveObjects();
        Obstacles = [.. Pegs.Select(peg => new Circle(ChipSpawner.Object.ToLocal(peg.Object.WorldPosition), size * PegBoardUtils.PegColliderRatio))];
        _isBoardGenerated = true;
        BoardGenerated?.Invoke(RowCount, horizontal, vertical);
        FireIfMachineReady();
        yield return Wait.Seconds(0.3f);
        // Cache the pegs as one image, because they don't move from now on.
        BoardContainer.Cached = true;
    }

    private void FireIfMachineReady() => IsReadyToUse = _isBoardGenerated && _paths != null;

    private void UpdateZones() => EffectZones.CreateZones(_model!.ChipEffectsEnabled ? SlotController.SpawnedSlots : []);

    private List<float>? GetThresholdsBy(int riskIndex) =>
        BoardModel!.SlotColorThresholds is { Count: > 0 } thresholds ? thresholds[Math.Clamp(riskIndex, 0, thresholds.Count - 1)] : null;

    // Prepares the shuffle bag from which chips get their slots.
    private void UpdateDistribution()
    {
        float[] weights;
        int samples = MaxSamples;
        if (BoardModel!.WinPercentages is { Count: > 0 } tiers)
        {
            if (_chipsUntilNextTier < 1)
                _distribution.Refresh();
            long plays = Account.TotalPlayCount;
            SlotProbability current = tiers.Where(tier => tier.MinPlayCount <= plays).MaxBy(static tier => tier.MinPlayCount)
                ?? tiers.MinBy(static tier => tier.MinPlayCount)!;
            _chipsUntilNextTier = tiers.Where(tier => tier.MinPlayCount > plays)
                .Select(tier => tier.MinPlayCount - plays)
                .DefaultIfEmpty(long.MaxValue).Min();
            _bagKey = GetDistributionKey(_boardIndex, _riskIndex);
            weights = current.Probabilities[Math.Clamp(_riskIndex, 0, current.Probabilities.Count - 1)];
            samples = (int)Math.Clamp(_chipsUntilNextTier, MinSamples, MaxSamples);
        }
        else
        {
            _bagKey = GetDistributionKey(-1, -1);
            _chipsUntilNextTier = long.MaxValue;
            weights = Array.ConvertAll(GetProbabilities(BoardModel.RowCount + 1, 0.75), static chance => (float)chance);
        }
        _distribution.AddDistribution(weights, samples * _model!.SampleFactor, _bagKey, _model.SampleSaveThreshold);
    }

    private DeterministicChipArgs GetDefaultChipArgs()
    {
        Slot slot = SlotController.SpawnedSlots[Math.Clamp(_distribution.GetValue(_bagKey), 0, SlotCount - 1)];
        _chipsUntilNextTier--;
        return new DeterministicChipArgs(0, BoardModel!.ChipRadius, GetPathData(slot.Index), slot);
    }

    // If no path is recorded for the slot, the chip glides straight into it.
    private List<Vector2> GetPathData(int slot)
    {
        List<Paths.Path> falls = _paths!.Find(RowCount, slot);
        if (falls.Count > 0)
            return falls[Rng.Range(0, falls.Count)].Points;
        float end = -PegBoardUtils.BoardSize.Y - PegBoardUtils.StartHeight - PegBoardUtils.EndDepth;
        float x = SlotController.SpawnedSlots[slot].Object.Position.X;
        return [.. Enumerable.Range(0, 150).Select(i => new Vector2(x * i / 149f, end * i * i / (149f * 149)))];
    }

    private void OnGameComplete()
    {
        IsRunning = false;
        new PlinkoCompletedEvent().Raise();
    }
}

public sealed class StandardPlinkoMachine : BasePlinkoMachine;

/// <summary>A Plinko board with a panel behind the pegs that always fits their width.</summary>
public class AdjustablePlinkoMachine : BasePlinkoMachine
{
    public required SceneObject BoardBackground { get; init; }
    public float BoardBackgroundPadding { get; init; } = 160;

    protected override IEnumerator GenerateBoard()
    {
        yield return base.GenerateBoard();
        float width = BoardBackgroundPadding + CalculateSpacing().Horizontal * (RowCount + 2);
        BoardBackground.SizeTo(BoardBackground.Size with { X = width }, 0.5f);
    }
}

public sealed class GlavonPlinkoMachine : AdjustablePlinkoMachine;

/// <summary>A Plinko board on which small round birds fall instead of balls.</summary>
public sealed class WendrixPlinkoMachine : AdjustablePlinkoMachine;
