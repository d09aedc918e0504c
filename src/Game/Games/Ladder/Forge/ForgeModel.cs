// The configuration of Forge: the bets, and for each board a road whose steps are the strikes.
using Orvel.App.Models;

namespace Orvel.Games.Ladder.Forge;

public sealed class ForgeModel : RewardedClaimEnabledModel
{
    public List<long> Bets { get; set; } = [];
    public List<RoadModel> Roads { get; set; } = [];

    public override void Check()
    {
        RequireBets(Bets);
        Require(Roads.Count > 0);
        Require(Roads.TrueForAll(static road => road.ChanceItems.Count <= MultiplierDisplay.MostItems), "no more steps than the strip can show");
        Require(Roads.TrueForAll(static road => road.RiskCount <= Sword.Metals.Count), "a sword for each risk");
        // A won round that is worth nothing would give the bet back.
        Require(Roads.SelectMany(static road => road.ChanceItems).SelectMany(static step => step.LaneModels).All(lane => Gems.WinRounded(Bets[0], lane.Multiplier) > 0), "a gem for every strike");
    }
}
