// Invisible areas above the slots. They make the trails of falling chips longer where the slots below pay more.
using Orvel.App.Models;
using Orvel.Engine.Physics;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

/// <summary>A run of neighbouring slots with the same effect.</summary>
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
    private const int MaxZones = 100;

    private ObjectPool<EffectZone>? _pool;

    /// <summary>Extra width of each area, despite its name. It closes the gaps between neighbouring areas.</summary>
    public float Spacing { get; init; } = 10;

    public void CreateZones(IReadOnlyList<Slot> slots)
    {
        _pool ??= new ObjectPool<EffectZone>(BuildZone, Object, 0, MaxZones);
        _pool.ResetPool();
        foreach (ZoneInfo zone in FindZones(slots))
        {
            var position = new Vector2(zone.GetWorldPosition().X, Object.WorldPosition.Y);
            var size = new Vector2(zone.GetWidth() + Spacing, Object.Height);
            _pool.GetObject()!.Setup(position, size, zone.EffectType);
        }
    }

    /// <summary>Finds all runs of neighbouring slots with the same effect.</summary>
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

    private static SceneObject BuildZone() => new("Zone") { Components = { new Collider(), new EffectZone() } };
}
