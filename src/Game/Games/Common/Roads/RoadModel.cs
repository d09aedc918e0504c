// The steps of the ladder games: on each one the player goes on with a higher multiplier, or loses all.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Roads;

/// <summary>One step at one risk. Its probability is the chance to pass.</summary>
public class BaseLaneModel : BaseChanceItem
{
    private const int Samples = 1000;

    private RandomDistribution? _deck;

    /// <summary>Draws whether the step is lost. Over each 1000 draws the share of lost ones is exact.</summary>
    [JsonIgnore]
    public bool IsDead => (_deck ??= DistributorCreation.CreateRandomDistribution(Weights, Samples)).GetValue() == 0;

    /// <summary>The share of passed steps in the deck that is really dealt.</summary>
    [JsonIgnore]
    public double DealtChance => DistributorCreation.CountCards(Weights, Samples) is var cards ? (double)cards[1] / cards.Sum() : 0;

    private float[] Weights => [1 - Probability, Probability];

    public override void Check() => Require(Multiplier > 0 && Probability is >= 0 and <= 1);
}

public sealed class LaneModel : BaseLaneModel
{
    /// <summary>How often the lane's protection is offered when it is next.</summary>
    public float GoldenHayProbability { get; set; }

    /// <summary>Draws whether the protection is offered.</summary>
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

    /// <summary>The first risk stands in for one that the step hasn't; a step without any can't be passed.</summary>
    public LaneModel GetLaneByRisk(int riskIndex) =>
        riskIndex >= 0 && riskIndex < LaneModels.Count ? LaneModels[riskIndex] : LaneModels.FirstOrDefault() ?? new LaneModel();
}

public sealed class RoadModel : JsonModel
{
    public List<LaneChanceItem> ChanceItems { get; set; } = [];

    [JsonIgnore] public int RiskCount => ChanceItems[0].LaneModels.Count;

    /// <summary>The steps at one risk, the first one first.</summary>
    public List<LaneModel> GetLanes(int riskIndex) => [.. ChanceItems.Select(step => step.GetLaneByRisk(riskIndex))];

    /// <summary>A won round that is worth nothing would give the bet back, so a game requires this of its lowest bet.</summary>
    public bool PaysAtEveryStep(long bet) => ChanceItems.SelectMany(static step => step.LaneModels).All(lane => Gems.WinRounded(bet, lane.Multiplier) > 0);

    public override void Check()
    {
        Require(ChanceItems.Count > 0 && RiskCount > 0, "a step with a risk");
        Require(ChanceItems.TrueForAll(step => step.LaneModels.Count == RiskCount), "as many risks in every step as in the first");
    }
}
