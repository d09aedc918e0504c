// Owns the chips of a board, drops them and tells when the board is empty again.
using Orvel.Play;
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public abstract class BasePlinkoChipSpawner<TChip, TArgs> : BaseMiniGameWithState where TChip : PlinkoChip where TArgs : PlinkoChipArgs
{
    private const int InitialChips = 30;

    private readonly List<PlinkoChip> _falling = [];
    private ObjectPool<TChip>? _pool;
    private bool _isEndOpen;

    /// <summary>Builds a chip.</summary>
    public required Func<SceneObject> Chip { get; init; }

    /// <summary>The chips that are on their way, and those that wait for their turn.</summary>
    public IReadOnlyList<PlinkoChip> Falling => _falling;

    public bool IsRunning => _falling.Count > 0;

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
        _falling.ForEach(static chip => chip.Collect());
        _falling.Clear();
        _isEndOpen = false;
    }

    /// <summary>Drops one chip. It belongs to the board at once, however long it waits before it falls.</summary>
    public virtual TChip Spawn(TArgs args)
    {
        TChip chip = GetChip(args);
        Follow(chip);
        return chip;
    }

    /// <summary>The board isn't empty before this chip has landed.</summary>
    public void Follow(PlinkoChip chip)
    {
        // One that landed in this very frame may be out again already.
        _falling.Remove(chip);
        _falling.Add(chip);
        _isEndOpen = true;
    }

    /// <summary>A random place across a rect, or across the spawner's own.</summary>
    public Vector2 GenerateSpawnPosition(SceneObject? source = null) => (source ?? Object).GenerateRandomPositionIn();

    /// <summary>A random place on the spawner's line, near a point of the world.</summary>
    public Vector2 GenerateSpawnPosition(Vector2 contactPoint, float width) => new(Object.ToLocal(contactPoint).X + Rng.Range(-width / 2, width / 2), 0);

    /// <summary>The pool has no upper limit: a chip that is on its way to being paid is never taken for another.</summary>
    protected TChip GetChip(TArgs args)
    {
        TChip chip = _pool!.GetObject(concrete: false)!;
        chip.PassedGateIds.Add(Id);
        chip.Setup(args);
        return chip;
    }

    protected override void OnLateUpdate()
    {
        _falling.RemoveAll(static chip => chip.IsCollected);
        if (!_isEndOpen || IsRunning)
            return;
        _isEndOpen = false;
        CompleteGame();
    }
}

public class DeterministicChipSpawner : BasePlinkoChipSpawner<DeterministicPlinkoChip, DeterministicChipArgs>;

public sealed class DeterministicWendrixSpawner : DeterministicChipSpawner;

/// <summary>Drops chips from anywhere on a board. From then on they are the board's own: they fall on when their spawner is gone.</summary>
public class PhysicalChipSpawner : BasePlinkoChipSpawner<PhysicalPlinkoChip, PlinkoChipArgs>
{
    public required BasePlinkoMachine Machine { get; init; }

    protected override SceneObject Layer => Machine.ChipSpawner.Object;

    public override PhysicalPlinkoChip Spawn(PlinkoChipArgs args)
    {
        PhysicalPlinkoChip chip = GetChip(args);
        chip.Object.WorldPosition = Object.ToWorld(args.StartPosition);
        chip.Fall(Machine);
        Machine.ChipSpawner.Follow(chip);
        return chip;
    }
}
