// The steps of a ladder game. Passing one raises the multiplier; failing it loses the round.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Roads;

/// <summary>One step at one risk. Its probability is the chance of passing it.</summary>
public class BaseLaneModel : BaseChanceItem
{
    private const int Samples = 1000;

    private RandomDistribution? _deck;

    /// <summary>Draws whether the step is lost: every read is a new draw. Within each 1000 draws, the share of losses is exact.</summary>
    [JsonIgnore]
    public bool IsDead => (_deck ??= DistributorCreation.CreateRandomDistribution(Weights, Samples)).GetValue() == 0;

    /// <summary>The actual chance of passing, which the deck rounds to whole cards.</summary>
    [JsonIgnore]
    public double DealtChance
    {
        get
        {
            int[] cards = DistributorCreation.CountCards(Weights, Samples);
            return (double)cards[1] / cards.Sum();
        }
    }

    private float[] Weights => [1 - Probability, Probability];

    public override void Check() => Require(Multiplier > 0 && Probability is >= 0 and <= 1);
}

public sealed class LaneModel : BaseLaneModel
{
    /// <summary>Probability of offering the lane's protection when the lane comes next.</summary>
    public float GoldenHayProbability { get; set; }

    /// <summary>Draws whether the protection is offered: every read is a new draw.</summary>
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

    /// <summary>Falls back to the first risk if the step has no lane for this one. A step without any lanes can't be passed.</summary>
    public LaneModel GetLaneByRisk(int riskIndex) =>
        riskIndex >= 0 && riskIndex < LaneModels.Count ? LaneModels[riskIndex] : LaneModels.FirstOrDefault() ?? new LaneModel();
}

public sealed class RoadModel : JsonModel
{
    public List<LaneChanceItem> ChanceItems { get; set; } = [];

    [JsonIgnore] public int RiskCount => ChanceItems[0].LaneModels.Count;

    /// <summary>The steps at one risk, from first to last.</summary>
    public List<LaneModel> GetLanes(int riskIndex) => [.. ChanceItems.Select(step => step.GetLaneByRisk(riskIndex))];

    /// <summary>
    /// True if every step wins at least one gem with this bet. A won round of 0 gems would give the bet back, so games require this of
    /// their lowest bet.
    /// </summary>
    public bool PaysAtEveryStep(long bet) =>
        ChanceItems.SelectMany(static step => step.LaneModels).All(lane => Gems.WinRounded(bet, lane.Multiplier) > 0);

    public override void Check()
    {
        Require(ChanceItems.Count > 0 && RiskCount > 0, "a step with a risk");
        Require(ChanceItems.TrueForAll(step => step.LaneModels.Count == RiskCount), "as many risks in every step as in the first");
    }
}
