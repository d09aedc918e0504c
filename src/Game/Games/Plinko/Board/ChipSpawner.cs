// Drops the chips of a board and reports when all have landed.
using Orvel.Play;
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public abstract class BasePlinkoChipSpawner<TChip, TArgs> : BaseMiniGameWithState
    where TChip : PlinkoChip
    where TArgs : PlinkoChipArgs
{
    private const int InitialChips = 30;

    private readonly List<PlinkoChip> _falling = [];
    private ObjectPool<TChip>? _pool;
    private bool _mustReportEnd;

    public required Func<SceneObject> ChipTemplate { get; init; }

    /// <summary>All chips that haven't landed yet, including those still waiting to drop.</summary>
    public IReadOnlyList<PlinkoChip> Falling => _falling;

    public bool IsRunning => _falling.Count > 0;

    /// <summary>Marks the chips that a multiply gate adds, so that it doesn't multiply them again.</summary>
    protected long Id { get; private set; }

    /// <summary>Parent of the chips.</summary>
    protected virtual SceneObject Layer => Object;

    /// <summary>Removes all chips, and returns an animation that fits the spawner's width to the new board.</summary>
    public Tween Setup(int startPegCount, float pegRadius, float spacing)
    {
        Id = Time.UtcMilliseconds;
        // Unlimited, because a full pool would reuse a chip that is still falling.
        _pool ??= new ObjectPool<TChip>(ChipTemplate, Layer, InitialChips, int.MaxValue, reuseFromHead: false);
        Clear();
        Tween.Kill(Object);
        return Object.SizeTo(Object.Size with { X = spacing * (startPegCount - 1) - pegRadius }, 0.33f).Ease(Ease.OutSine);
    }

    /// <summary>Removes all chips, including those still waiting to drop, without reporting that the game has ended.</summary>
    public void Clear()
    {
        _falling.ForEach(static chip => chip.Collect());
        _falling.Clear();
        _mustReportEnd = false;
    }

    public virtual TChip Spawn(TArgs args)
    {
        TChip chip = GetChip(args);
        Track(chip);
        return chip;
    }

    /// <summary>Adds a chip to those that must land before the game counts as finished.</summary>
    public void Track(PlinkoChip chip)
    {
        // Remove the chip before adding it, because a reused chip can still be in the list.
        _falling.Remove(chip);
        _falling.Add(chip);
        _mustReportEnd = true;
    }

    /// <summary>Random start position for a chip: within the rectangle of the source or, by default, within the spawner's own.</summary>
    public Vector2 GenerateSpawnPosition(SceneObject? source = null) => (source ?? Object).GenerateRandomPositionIn();

    /// <summary>Random start for a chip added by a multiply gate, near the chip that fell through.</summary>
    /// <param name="width">Width of the range around that chip.</param>
    public Vector2 GenerateSpawnPosition(Vector2 contactPoint, float width) =>
        new(Object.ToLocal(contactPoint).X + Rng.Range(-width / 2, width / 2), 0);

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
        if (!_mustReportEnd || IsRunning)
            return;
        _mustReportEnd = false;
        CompleteGame();
    }
}

public class DeterministicChipSpawner : BasePlinkoChipSpawner<DeterministicPlinkoChip, DeterministicChipArgs>;

public sealed class DeterministicWendrixSpawner : DeterministicChipSpawner;

/// <summary>Adds chips whose fall is simulated instead of recorded. <see cref="MultiplyGate"/>, the booster that adds chips, derives from it.</summary>
public class PhysicalChipSpawner : BasePlinkoChipSpawner<PhysicalPlinkoChip, PlinkoChipArgs>
{
    public required BasePlinkoMachine Machine { get; init; }

    // Chips belong to the board, so that they outlive the gate that added them.
    protected override SceneObject Layer => Machine.ChipSpawner.Object;

    public override PhysicalPlinkoChip Spawn(PlinkoChipArgs args)
    {
        PhysicalPlinkoChip chip = GetChip(args);
        chip.Object.WorldPosition = Object.ToWorld(args.StartPosition);
        chip.Fall(Machine);
        Machine.ChipSpawner.Track(chip);
        return chip;
    }
}
