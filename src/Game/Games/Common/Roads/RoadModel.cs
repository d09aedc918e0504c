// A road's lanes: the chance to pass each one, and the multiplier for doing so.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Roads;

/// <summary>A lane's multiplier, and the chance to pass the lane, for one risk level.</summary>
public class BaseLaneModel : BaseChanceItem
{
    private const int Samples = 1000;

    private RandomDistribution? _bag;

    /// <summary>Decides at random whether the player fails in this lane; read it only once per attempt.</summary>
    [JsonIgnore]
    public bool IsDead => (_bag ??= DistributorCreation.CreateRandomDistribution(Weights, Samples)).GetValue() == 0;

    /// <summary>The actual chance to pass this lane: `Probability`, rounded because results come from a shuffle bag of limited size.</summary>
    [JsonIgnore]
    public double DealtChance
    {
        get
        {
            int[] counts = DistributorCreation.CountResults(Weights, Samples);
            return (double)counts[1] / counts.Sum();
        }
    }

    private float[] Weights => [1 - Probability, Probability];

    public override void Check() => Require(Multiplier > 0 && Probability is >= 0 and <= 1);
}

public sealed class LaneModel : BaseLaneModel
{
    /// <summary>Probability that this lane offers golden hay: safety in return for a video.</summary>
    public float GoldenHayProbability { get; set; }

    /// <summary>Decides at random whether the lane offers golden hay: read it only once per lane.</summary>
    [JsonIgnore]
    public bool IsGolden => Rng.Value <= GoldenHayProbability;

    public override void Check()
    {
        base.Check();
        Require(GoldenHayProbability <= 1);
    }
}

public sealed class LaneChanceItem : JsonModel
{
    [JsonProperty("lane_by_risk")] public List<LaneModel> LaneModels { get; set; } = [];

    /// <summary>Uses the first risk level if the index is invalid.</summary>
    public LaneModel GetLaneByRisk(int riskIndex) =>
        riskIndex >= 0 && riskIndex < LaneModels.Count ? LaneModels[riskIndex] : LaneModels.FirstOrDefault() ?? new LaneModel();
}

public sealed class RoadModel : JsonModel
{
    public List<LaneChanceItem> ChanceItems { get; set; } = [];

    [JsonIgnore] public int RiskCount => ChanceItems[0].LaneModels.Count;

    /// <summary>All lanes for one risk level, from first to last.</summary>
    public List<LaneModel> GetLanes(int riskIndex) => [.. ChanceItems.Select(lane => lane.GetLaneByRisk(riskIndex))];

    /// <summary>True if every lane wins at least one gem with this bet. Check it for the lowest bet, because a win of 0 would return the bet.</summary>
    public bool PaysInEveryLane(long bet) =>
        ChanceItems.SelectMany(static step => step.LaneModels).All(lane => Gems.WinRounded(bet, lane.Multiplier) > 0);

    public override void Check()
    {
        Require(ChanceItems.Count > 0 && RiskCount > 0, "a step with a risk");
        Require(ChanceItems.TrueForAll(step => step.LaneModels.Count == RiskCount), "as many risks in every step as in the first");
    }
}
