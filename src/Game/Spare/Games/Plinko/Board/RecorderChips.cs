// Unused: tools/PlinkoPaths records the chips' paths instead.
namespace Orvel.Games.Plinko;

/// <summary>
/// Declares chips and spawners by inheritance alone: each spawner closes the generic base over one
/// chip type, and both share arguments that add a peg count and a row count.
/// </summary>
public sealed record RecorderChipArgs(int StartPegCount, int RowCount, float Radius, float SpawnDelay, Vector2 StartPosition)
    : PlinkoChipArgs(SpawnDelay, Radius, StartPosition);

public class RecorderPlinkoChip : PlinkoChip;

public sealed class RecorderPlinkoWendrix : RecorderPlinkoChip;

public sealed class RecorderChipSpawner : BasePlinkoChipSpawner<RecorderPlinkoChip, RecorderChipArgs>;

public sealed class RecorderWendrixSpawner : BasePlinkoChipSpawner<RecorderPlinkoWendrix, RecorderChipArgs>;
