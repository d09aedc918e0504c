// The configuration of Tower Block: its towers, its bets and the speed of its crane.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.TowerBlock;

public sealed class TowerBlockModel : RewardedClaimEnabledModel
{
    private const int DefaultSpeed = 70;

    public List<long> Bets { get; set; } = [];
    [JsonProperty("roads")] public List<RoadModel> Towers { get; set; } = [];

    /// <summary>Speed of the crane for each risk, in degrees per second along its arc.</summary>
    [JsonProperty("speed")] public List<int> Speeds { get; set; } = [];

    /// <summary>Probability, 0 to 1, of a second-chance offer after a floor has fallen.</summary>
    public float FinishShowChance { get; set; } = 1;

    public int GetSpeed(int riskIndex) => riskIndex >= 0 && riskIndex < Speeds.Count ? Speeds[riskIndex] : DefaultSpeed;

    /// <summary>The tower's multiplier after each floor, starting with the first.</summary>
    public List<float> GetMultipliers(int boardIndex, int riskIndex) =>
        [.. Towers[boardIndex].GetLanes(riskIndex).Select(static floor => floor.Multiplier)];

    public override void Check()
    {
        RequireBets(Bets);
        Require(Towers.Count > 0);
        Require(Towers.TrueForAll(tower => tower.PaysInEveryLane(Bets.Min())), "a gem for every floor");
        Require(Speeds.TrueForAll(static speed => speed is > 0 and <= 1000), "speeds from 1 to 1000");
    }
}
