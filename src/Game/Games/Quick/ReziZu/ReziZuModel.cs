// The configuration of Rezi Zu: a road of one step is a single toss, a longer one a series, and each risk is one coin more.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Quick.ReziZu;

public sealed class ReziZuModel : RewardedClaimEnabledModel
{
    /// <summary>The fountain has room for no more; a further risk is tossed with as many.</summary>
    public const int MostCoins = 3;

    public List<long> Bets { get; set; } = [];
    public List<RoadModel> Roads { get; set; } = [];
    [JsonProperty("idle_speed")] public float IdleDegreesPerSecond { get; set; } = 180;
    public float SpinDuration { get; set; } = 1.5f;
    public int SpinLoops { get; set; } = 5;

    /// <summary>How often a lost toss of a series may be tossed again for a video.</summary>
    public float FinishShowChance { get; set; } = 1;

    public override void Check()
    {
        RequireBets(Bets);
        Require(Roads.Count > 0);
        Require(Roads.SelectMany(static road => road.ChanceItems).SelectMany(static step => step.LaneModels).All(lane => Gems.Win(Bets[0], lane.Multiplier) > 0), "a gem for every toss");
        Require(SpinDuration is > 0 and <= 30 && SpinLoops is >= 0 and <= 100, "a toss that ends");
        Require(IdleDegreesPerSecond is >= 0 and <= 3600 && FinishShowChance is >= 0 and <= 1);
    }
}
