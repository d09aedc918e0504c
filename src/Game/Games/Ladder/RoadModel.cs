// The steps of the ladder games: on each one the player goes on with a higher multiplier, or loses all.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Ladder;

/// <summary>One step at one risk. Its probability is the chance to pass.</summary>
public class BaseLaneModel : BaseChanceItem
{
    private const int Samples = 1000;

    private RandomDistribution? _deck;

    /// <summary>Draws whether the step is lost. Over each 1000 draws the share of lost ones is exact.</summary>
    [JsonIgnore]
    public bool IsDead => (_deck ??= DistributorCreation.CreateRandomDistribution([1 - Probability, Probability], Samples)).GetValue() == 0;
}

public sealed class LaneModel : BaseLaneModel
{
    /// <summary>How often the lane's protection is offered when it is next.</summary>
    public float GoldenHayProbability { get; set; }

    /// <summary>Draws whether the protection is offered.</summary>
    [JsonIgnore]
    public bool IsGolden => Rng.Value <= GoldenHayProbability;
}

public sealed class LaneChanceItem : JsonModel
{
    [JsonProperty("lane_by_risk")] public List<LaneModel> LaneModels { get; set; } = [];

    /// <summary>The first risk stands in for one that the step hasn't; a step without any can't be passed.</summary>
    public LaneModel GetLaneByRisk(int riskIndex) =>
        riskIndex >= 0 && riskIndex < LaneModels.Count ? LaneModels[riskIndex] : LaneModels.FirstOrDefault() ?? new LaneModel();
}

public sealed class RoadModel : JsonModel
{
    public List<LaneChanceItem> ChanceItems { get; set; } = [];
}
