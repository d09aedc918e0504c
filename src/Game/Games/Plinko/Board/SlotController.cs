// The row of slots below the pegs, coloured by their multipliers.
using Orvel.App.Models;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public sealed class SlotController : OrvelBehaviour
{
    private const int InitialSlots = 9, MaxSlots = 27;

    private readonly List<Slot> _spawnedSlots = [];
    private ObjectPool<Slot>? _pool;

    /// <summary>Styles of the slots, from the lowest multipliers to the highest.</summary>
    public IReadOnlyList<ButtonLook> Looks { get; init; } = Look.Tiles;

    public int SlotCount { get; private set; }

    /// <summary>The slots from left to right.</summary>
    public IReadOnlyList<Slot> SpawnedSlots => _spawnedSlots;

    /// <summary>True while a slot pays more because the player watched a rewarded video.</summary>
    public bool IsAnyBoosted
    {
        get
        {
            bool isBoosted = false;
            for (int i = 0; i < _spawnedSlots.Count; i++)
                isBoosted |= _spawnedSlots[i].BonusInProgress;
            return isBoosted;
        }
    }

    public void Setup(int lastRowPegCount, float spacing, float pegRadius, IReadOnlyList<SlotModel> slotData, IReadOnlyList<float>? thresholds)
    {
        _pool ??= new ObjectPool<Slot>(Slot.Build, Object, InitialSlots, MaxSlots);
        _pool.ResetPool();
        _spawnedSlots.Clear();
        SlotCount = lastRowPegCount - 1;
        Object.Size = Object.Size with { X = SlotCount * spacing + pegRadius };
        var size = new Vector2(spacing - Math.Min(8, 0.1f * spacing), Object.Height);
        for (int i = 0; i < SlotCount; i++)
        {
            Slot slot = _pool.GetObject()!;
            slot.Index = i;
            slot.Object.Position = new Vector2((i - (SlotCount - 1) / 2f) * spacing, 0);
            // The slots appear from the middle outwards.
            slot.Setup(slotData[i], size, appearDelay: Math.Abs(i - (lastRowPegCount - 2) / 2) * 0.1f);
            _spawnedSlots.Add(slot);
        }
        UpdateColors([.. slotData.Select(static slot => slot.Multiplier)], thresholds);
    }

    /// <summary>Changes the slots to the multipliers of another risk level, without rebuilding them.</summary>
    public void UpdateMultipliersWith(IReadOnlyList<SlotModel> slotData, IReadOnlyList<float>? thresholds)
    {
        for (int i = 0; i < _spawnedSlots.Count; i++)
            _spawnedSlots[i].UpdateSlotData(slotData[i]);
        UpdateColors([.. slotData.Select(static slot => slot.Multiplier)], thresholds);
    }

    /// <summary>Index of the colour for a multiplier. Each threshold is a multiplier at which the next colour starts.</summary>
    public static int FindBand(float multiplier, IReadOnlyList<float> thresholds)
    {
        int band = 0;
        foreach (float threshold in thresholds)
            if (multiplier >= threshold)
                band++;
        return band;
    }

    public void UpdateColors(IReadOnlyList<float> multipliers, IReadOnlyList<float>? thresholds)
    {
        foreach (Slot slot in _spawnedSlots)
        {
            // Without configured thresholds, the colour depends on the distance from the middle.
            float fromMiddle = Math.Abs(2f * slot.Index / Math.Max(1, SlotCount - 1) - 1);
            int band = thresholds == null ? (int)(fromMiddle * Looks.Count) : FindBand(multipliers[slot.Index], thresholds);
            slot.SetColor(Looks[Math.Clamp(band, 0, Looks.Count - 1)]);
        }
    }
}
