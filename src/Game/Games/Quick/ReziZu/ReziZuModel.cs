// Configuration of Rezi Zu, a toss of one to three coins.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Quick.ReziZu;

public sealed class ReziZuModel : RewardedClaimEnabledModel
{
    /// <summary>Each higher risk adds a coin, but the fountain has room for only three.</summary>
    public const int MaxCoins = 3;

    public List<long> Bets { get; set; } = [];
    public List<RoadModel> Roads { get; set; } = [];
    [JsonProperty("idle_speed")] public float IdleDegreesPerSecond { get; set; } = 180;
    public float SpinDuration { get; set; } = 1.5f;
    public int SpinLoops { get; set; } = 5;

    /// <summary>Probability that `FinishMenu` offers to continue a lost series of tosses after watching a video.</summary>
    public float FinishShowChance { get; set; } = 1;

    public override void Check()
    {
        RequireBets(Bets);
        Require(Roads.Count > 0);
        IEnumerable<LaneModel> lanes = Roads.SelectMany(static road => road.ChanceItems).SelectMany(static step => step.LaneModels);
        Require(lanes.All(lane => Gems.Win(Bets.Min(), lane.Multiplier) > 0), "a gem for every toss");
        Require(SpinDuration is > 0 and <= 30 && SpinLoops is >= 0 and <= 100, "a toss that ends");
        Require(IdleDegreesPerSecond is >= 0 and <= 3600 && FinishShowChance is >= 0 and <= 1);
    }
}
