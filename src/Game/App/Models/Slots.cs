// Configuration of a round's possible outcomes, such as the slots that catch Plinko chips.
namespace Orvel.App.Models;

/// <summary>The visual effect that presents a win.</summary>
public enum EffectType
{
    None = -1,
    Default = 0,
    SlotSmallWin = 1,
    SlotMediumWin = 2,
    SlotBigWin = 3,
    ReactiveAttractMove = 4,
    AttractedArcMove = 5,
    DirectAttractMove = 6,
}

public class BaseChanceItem : JsonModel
{
    public virtual float Multiplier { get; set; }

    /// <summary>Probability relative to the other outcomes; may be negative, because some games treat that as 0.</summary>
    [AnyValue] public float Probability { get; set; }
}

/// <summary>One slot of the Plinko board; its payout and effects depend on the risk level.</summary>
[Newtonsoft.Json.JsonObject]
public struct ChanceItem(List<SlotModel>? slotModels)
{
    [Newtonsoft.Json.JsonProperty("slot_by_risk")] public List<SlotModel>? SlotModels { get; set; } = slotModels;

    public readonly SlotModel GetSlotByRisk(int riskIndex) => SlotModels switch
    {
        null or [] => new SlotModel(bonus: null, 0, EffectType.Default),
        var slots when riskIndex >= 0 && riskIndex < slots.Count => slots[riskIndex],
        var slots => slots[0],
    };
}

public sealed class SlotModel(ChargeableSlot? bonus, float multiplier, EffectType effectType) : JsonModel
{
    public SlotModel() : this(bonus: null, 0, EffectType.Default) { }

    public ChargeableSlot? Bonus { get; set; } = bonus;
    public float Multiplier { get; set; } = multiplier;
    [AnyValue] public EffectType EffectType { get; set; } = effectType;
    public ShakeModel? Shake { get; set; }
}

/// <summary>A Plinko slot that offers a higher payout once enough chips have hit it.</summary>
public sealed class ChargeableSlot(int chargeCount, float fewerTime, float bonusMultiplier) : JsonModel
{
    public ChargeableSlot() : this(0, 0, 0) { }

    public int ChargeCount { get; set; } = chargeCount;

    /// <summary>"Fever time": seconds for which the slot pays more after enough chips have hit it.</summary>
    public float FewerTime { get; set; } = fewerTime;

    public float BonusMultiplier { get; set; } = bonusMultiplier;

    public override void Check() => Require(ChargeCount > 0 && BonusMultiplier > 0);
}

public sealed class ShakeModel : JsonModel
{
    public bool IsActive { get; set; }
    public float Duration { get; set; }
    public float Strength { get; set; }
}
