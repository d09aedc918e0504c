// Areas over slots of one kind: a chip shows by its trail what lies below it.
using Orvel.App.Models;
using Orvel.Engine.Physics;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

/// <summary>Neighbouring slots of one kind.</summary>
public readonly record struct ZoneInfo(Slot Start, Slot End)
{
    public EffectType EffectType => Start.EffectType;

    public float GetWidth() => MathF.Abs(End.Object.Position.X - Start.Object.Position.X) + Start.Object.Width;

    public Vector2 GetWorldPosition() => (Start.Object.WorldPosition + End.Object.WorldPosition) / 2;
}

public sealed class EffectZone : OrvelBehaviour
{
    public EffectType EffectType { get; private set; } = EffectType.None;

    public void Setup(Vector2 worldPosition, Vector2 size, EffectType effectType)
    {
        EffectType = effectType;
        Object.Name = effectType.ToString();
        Object.WorldPosition = worldPosition;
        Object.Size = Object.Require<Collider>().Box = size;
        Object.MoveToBack();
    }
}

public sealed class EffectZoneController : OrvelBehaviour
{
    private const int MostZones = 100;

    private ObjectPool<EffectZone>? _pool;

    /// <summary>How much wider a zone is than its slots.</summary>
    public float Spacing { get; init; } = 10;

    public void CreateZones(IReadOnlyList<Slot> slots)
    {
        _pool ??= new ObjectPool<EffectZone>(static () => new SceneObject("Zone") { Components = { new Collider(), new EffectZone() } }, Object, 0, MostZones);
        _pool.ResetPool();
        foreach (ZoneInfo zone in FindZones(slots))
            _pool.GetObject()!.Setup(new Vector2(zone.GetWorldPosition().X, Object.WorldPosition.Y), new Vector2(zone.GetWidth() + Spacing, Object.Height), zone.EffectType);
    }

    /// <summary>Runs of slots of one kind; a first run without any effect makes no zone.</summary>
    public static List<ZoneInfo> FindZones(IReadOnlyList<Slot> slots)
    {
        var zones = new List<ZoneInfo>();
        for (int start = 0, end; start < slots.Count; start = end)
        {
            for (end = start + 1; end < slots.Count && slots[end].EffectType == slots[start].EffectType;)
                end++;
            if (start > 0 || slots[start].EffectType != EffectType.None)
                zones.Add(new ZoneInfo(slots[start], slots[end - 1]));
        }
        return zones;
    }
}
