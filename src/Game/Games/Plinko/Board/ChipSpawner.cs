// Owns the chips of a board, drops them and tells when the board is empty again.
using Orvel.Play;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public abstract class BasePlinkoChipSpawner<TChip, TArgs> : BaseMiniGameWithState where TChip : PlinkoChip where TArgs : PlinkoChipArgs
{
    private const int InitialChips = 30;

    private readonly List<PlinkoChip> _falling = [];
    private CancellationTokenSource _board = new();
    private ObjectPool<TChip>? _pool;
    private int _spawning;
    private bool _isEndOpen;

    /// <summary>Builds a chip.</summary>
    public required Func<SceneObject> Chip { get; init; }

    /// <summary>The chips that are on their way.</summary>
    public IReadOnlyList<PlinkoChip> Falling => _falling;

    /// <summary>Cancelled when the chips are cleared away.</summary>
    public CancellationToken Board => _board.Token;

    /// <summary>Chips are on their way.</summary>
    public bool IsRunning => _spawning > 0 || _falling.Count > 0;

    /// <summary>Every chip carries the number of the spawner that it came from.</summary>
    protected long Id { get; private set; }

    /// <summary>The parent of the chips.</summary>
    protected virtual SceneObject Layer => Object;

    /// <summary>Another board: what fell on the old one vanishes without an end of the game. Ends when the spawner has its width.</summary>
    public Tween Setup(int startPegCount, float pegRadius, float spacing)
    {
        Id = Time.UtcMilliseconds;
        _pool ??= new ObjectPool<TChip>(Chip, Layer, InitialChips, int.MaxValue, reuseFromHead: false);
        Clear();
        Tween.Kill(Object);
        return Object.SizeTo(Object.Size with { X = spacing * (startPegCount - 1) - pegRadius }, 0.33f).Ease(Ease.OutSine);
    }

    /// <summary>All chips vanish, also those that were still to come, and no end of the game is told.</summary>
    public void Clear()
    {
        _board.Cancel();
        _board = new CancellationTokenSource();
        _falling.ForEach(static chip => chip.Collect());
        _falling.Clear();
        _isEndOpen = false;
    }

    /// <summary>Drops the chips one after the other, the first before this returns.</summary>
    public async Task SpawnAsync(TArgs args, CancellationToken token = default)
    {
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(_board.Token, token);
        _spawning++;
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

    /// <summary>The board isn't empty before this chip has landed.</summary>
    public void Follow(PlinkoChip chip)
    {
        // One that landed in this very frame may be out again already.
        _falling.Remove(chip);
        _falling.Add(chip);
        _isEndOpen = true;
    }

    /// <summary>Drops one chip.</summary>
    protected virtual void Spawn(TArgs args)
    {
        TChip chip = GetChip();
        chip.Setup(args);
        Follow(chip);
    }

    /// <summary>The pool has no upper limit: a chip that is on its way to being paid is never taken for another.</summary>
    protected TChip GetChip()
    {
        TChip chip = _pool!.GetObject(concrete: false)!;
        chip.PassedGateIds.Add(Id);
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

public class DeterministicChipSpawner : BasePlinkoChipSpawner<DeterministicPlinkoChip, DeterministicChipArgs>;

public sealed class DeterministicWendrixSpawner : DeterministicChipSpawner;

/// <summary>Drops chips from anywhere on a board. From then on they are the board's own: they fall on when their spawner is gone.</summary>
public class PhysicalChipSpawner : BasePlinkoChipSpawner<PhysicalPlinkoChip, PlinkoChipArgs>
{
    public required BasePlinkoMachine Machine { get; init; }

    protected override SceneObject Layer => Machine.ChipSpawner.Object;

    protected override void Spawn(PlinkoChipArgs args)
    {
        PhysicalPlinkoChip chip = GetChip();
        chip.Setup(args);
        chip.Object.WorldPosition = Object.ToWorld(args.StartPosition);
        chip.Fall(Machine);
        Machine.ChipSpawner.Follow(chip);
    }
}

public sealed class RecorderWendrixSpawner : BasePlinkoChipSpawner<RecorderPlinkoWendrix, RecorderChipArgs>;

public sealed class RecorderChipSpawner : BasePlinkoChipSpawner<RecorderPlinkoChip, RecorderChipArgs>
{
    protected override void Spawn(RecorderChipArgs args) { }
}
