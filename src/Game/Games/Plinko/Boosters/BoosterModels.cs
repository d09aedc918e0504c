// Configuration and events of Plinko's boosters.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

/// <summary>
/// JackpotModel derives from this class, so a property added here also becomes a jackpot setting.
/// </summary>
public class ShieldModel : PlayCountFeatureModel, ITimedFeatureModel
{
    /// <summary>
    /// ITimedFeatureModel asks for this too; FreeBallsModel answers with a constant because it has
    /// no button.
    /// </summary>
    public bool ShowButtonAlways { get; set; }

    /// <summary>Slots with at most this multiplier get a shield, which raises it to this value.</summary>
    public float Threshold { get; set; }

    [AnyValue] public long DurationMs { get; set; }
    public long IntervalMs { get; set; }
}

/// <summary>
/// The empty subclass gives the jackpot a type of its own, and Get and TimedOffers.Add find
/// settings by type. It inherits Threshold, which JackpotController doesn't read.
/// </summary>
public sealed class JackpotModel : ShieldModel;

public sealed class MultiplyGateModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public bool ShowButtonAlways { get; set; }

    /// <summary>For each board, the peg rows where a multiply gate, which adds chips, can appear.</summary>
    public List<int[]>? AvailableRows { get; set; }

    /// <summary>Weights, despite the name: how likely a multiply gate adds 1, 2 or more chips.</summary>
    public List<float> MultipliersByChance { get; set; } = [];

    public int CoveredPegCount { get; set; }
    public long DurationMs { get; set; }
    public long IntervalMs { get; set; }

    /// <summary>
    /// A disabled gate passes with whatever values it has, so these limits bind only while the
    /// booster is enabled.
    /// </summary>
    public override void Check()
    {
        if (!Enabled)
            return;
        // The weight at index i stands for i + 1 added chips, so 20 weights limit a gate to adding
        // 20 chips for each one that passes.
        Require(CoveredPegCount >= 1 && MultipliersByChance.Count <= 20);
        RequireWeights(MultipliersByChance, MultipliersByChance.Count);
    }
}

public sealed class FreeBallsModel : PlayCountFeatureModel, ITimedFeatureModel
{
    public int BallCount { get; set; }
    public long IntervalMs { get; set; }
    /// <summary>
    /// The interface needs these two values, but free balls have no button and no running time, so
    /// they are constants that JSON neither sets nor stores.
    /// </summary>
    [JsonIgnore] public bool ShowButtonAlways => false;
    [JsonIgnore] public long DurationMs => 0;

    /// <summary>
    /// An enabled booster with 0 or 101 balls fails, one with 1 or 100 passes, and a disabled one
    /// passes with any count.
    /// </summary>
    public override void Check() => Require(!Enabled || BallCount is >= 1 and <= 100);
}

public static class PlinkoBoosterConfigs
{
    /// <summary>
    /// These read like properties of GameConfigs, but each access calls Get again and nothing is
    /// kept here.
    /// </summary>
    extension(GameConfigs configs)
    {
        public ShieldModel ShieldModel => configs.Get<ShieldModel>();
        public JackpotModel JackpotModel => configs.Get<JackpotModel>();
        public MultiplyGateModel MultiplyGateModel => configs.Get<MultiplyGateModel>();
        public FreeBallsModel FreeBallsModel => configs.Get<FreeBallsModel>();
    }
}

public sealed class ShieldEarnedEvent : IEvent { public string EventName => EventNames.ShieldEarned; }
public readonly record struct ShieldStateChangedEvent(int Id, bool IsActive) : IEvent { public string EventName => EventNames.ShieldStateChanged; }
public sealed class JackpotEarnedEvent : IEvent { public string EventName => EventNames.JackpotEarned; }
/// <summary>
/// JackpotController raises this at the end of a jackpot, and also when no slot was suitable and
/// none began.
/// </summary>
public readonly record struct JackpotClosedEvent : IEvent { public string EventName => EventNames.JackpotClosed; }
public sealed class MultiplyGateEarnedEvent : IEvent { public string EventName => EventNames.MultiplyGateEarned; }
/// <summary>
/// Raised when the last open gate closes, or when a gate finds no place while none is open; closing
/// one of several gates doesn't raise it.
/// </summary>
public readonly record struct MultiplyGatesClosedEvent : IEvent { public string EventName => EventNames.MultiplyGatesClosed; }
public readonly record struct FreeBallsEarnedEvent(int BallCount) : IEvent { public string EventName => EventNames.FreeBallsEarned; }
