// Chip types for recording falls. They do nothing, because tools/PlinkoPaths records the falls without them.
namespace Orvel.Games.Plinko;

public sealed record RecorderChipArgs(int StartPegCount, int RowCount, float Radius, float SpawnDelay, Vector2 StartPosition)
    : PlinkoChipArgs(SpawnDelay, Radius, StartPosition);

public class RecorderPlinkoChip : PlinkoChip;

public sealed class RecorderPlinkoWendrix : RecorderPlinkoChip;

public sealed class RecorderChipSpawner : BasePlinkoChipSpawner<RecorderPlinkoChip, RecorderChipArgs>;

public sealed class RecorderWendrixSpawner : BasePlinkoChipSpawner<RecorderPlinkoWendrix, RecorderChipArgs>;
