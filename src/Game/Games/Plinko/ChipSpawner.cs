// Owns the chips of a board, drops them and tells when the board is empty again.
using Orvel.Play;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public abstract class BasePlinkoChipSpawner<TChip, TArgs> : BaseMiniGameWithState where TChip : PlinkoChip where TArgs : PlinkoChipArgs
{
    private const int InitialChips = 30, MostChips = 200;

    private readonly List<TChip> _falling = [];
    private CancellationTokenSource _board = new();
    private ObjectPool<TChip>? _pool;
    private long _id;
    private int _spawning;
    private bool _isEndOpen;

    /// <summary>Builds a chip.</summary>
    public required Func<SceneObject> Chip { get; init; }

    /// <summary>The chips that are on their way.</summary>
    public IReadOnlyList<TChip> Falling => _falling;

    /// <summary>Cancelled when the chips are cleared away.</summary>
    public CancellationToken Board => _board.Token;

    /// <summary>Chips are on their way.</summary>
    public bool IsRunning => _spawning > 0 || _falling.Count > 0;

    /// <summary>Another board: what fell on the old one vanishes without an end of the game.</summary>
    public void Setup(int startPegCount, float pegRadius, float spacing)
    {
        _id = Time.UtcMilliseconds;
        _pool ??= new ObjectPool<TChip>(Chip, Object, InitialChips, MostChips, reuseFromHead: false);
        Clear();
        Tween.Kill(Object);
        Object.SizeTo(Object.Size with { X = spacing * (startPegCount - 1) - pegRadius }, 0.33f).Ease(Ease.OutSine);
    }

    /// <summary>All chips vanish, also those that were still to come, and no end of the game is told.</summary>
    public void Clear()
    {
        _board.Cancel();
        _board = new CancellationTokenSource();
        _pool?.ResetPool();
        _falling.Clear();
        _isEndOpen = false;
    }

    /// <summary>Drops the chips one after the other, the first before this returns.</summary>
    public async Task SpawnAsync(TArgs args, CancellationToken token = default)
    {
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(_board.Token, token);
        _spawning++;
        _isEndOpen = true;
        try
        {
            for (int i = 0; i < args.SpawnCount && !linked.IsCancellationRequested; i++)
            {
                Spawn(args);
                if (args.SpawnDelay > 0)
                    await Frame.Delay(args.SpawnDelay, linked.Token);
            }
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error("Error during spawn: " + error.Message);
        }
        finally
        {
            _spawning--;
        }
    }

    /// <summary>Drops one chip. A full pool has none to give: those that it has are all on their way to being paid.</summary>
    protected virtual TChip? Spawn(TArgs args)
    {
        TChip? chip = _pool?.GetObject(concrete: false);
        if (chip == null)
            return null;
        chip.PassedGateIds.Add(_id);
        chip.Setup(args);
        _falling.Add(chip);
        return chip;
    }

    /// <summary>A random place on the line on which chips start.</summary>
    public Vector2 GenerateSpawnPosition() => new(Rng.Range(-Object.Width / 2, Object.Width / 2), 0);

    /// <summary>A random place near a point of the world.</summary>
    public Vector2 GenerateSpawnPosition(Vector2 contactPoint, float width) => new(Object.ToLocal(contactPoint).X + Rng.Range(-width / 2, width / 2), 0);

    protected override void OnLateUpdate()
    {
        _falling.RemoveAll(static chip => chip.IsCollected);
        if (!_isEndOpen || IsRunning)
            return;
        _isEndOpen = false;
        CompleteGame();
    }

    protected override void OnDestroyed()
    {
        _board.Cancel();
        base.OnDestroyed();
    }
}

public sealed class DeterministicChipSpawner : BasePlinkoChipSpawner<DeterministicPlinkoChip, DeterministicChipArgs>
{
    protected override DeterministicPlinkoChip? Spawn(DeterministicChipArgs args)
    {
        DeterministicPlinkoChip? chip = base.Spawn(args);
        if (chip == null)
            args.Target?.Pay(args);
        return chip;
    }
}

public class PhysicalChipSpawner : BasePlinkoChipSpawner<PhysicalPlinkoChip, PlinkoChipArgs>;
