// The configuration of Tower Block: its towers, the bets, and how fast the crane swings.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.TowerBlock;

public sealed class TowerBlockModel : RewardedClaimEnabledModel
{
    private const int UsualSpeed = 70;

    public List<long> Bets { get; set; } = [];
    [JsonProperty("roads")] public List<RoadModel> Towers { get; set; } = [];

    /// <summary>Degrees of the crane's sweep a second, for each risk.</summary>
    [JsonProperty("speed")] public List<int> Speeds { get; set; } = [];

    /// <summary>How often a lost round is offered to go on for a video.</summary>
    public float FinishShowChance { get; set; } = 1;

    public int GetSpeed(int riskIndex) => riskIndex >= 0 && riskIndex < Speeds.Count ? Speeds[riskIndex] : UsualSpeed;

    /// <summary>What a tower is worth with one floor, with two, and so on.</summary>
    public List<float> GetMultipliers(int boardIndex, int riskIndex) => [.. Towers[boardIndex].GetLanes(riskIndex).Select(static floor => floor.Multiplier)];

    public override void Check()
    {
        RequireBets(Bets);
        Require(Towers.Count > 0);
        Require(Towers.TrueForAll(tower => tower.PaysAtEveryStep(Bets[0])), "a gem for every floor");
        Require(Speeds.TrueForAll(static speed => speed is > 0 and <= 1000), "speeds from 1 to 1000");
    }
}
