// The configuration of Forge: the bets, and for each board a road whose steps are the strikes.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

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
        Require(Roads.TrueForAll(road => road.PaysAtEveryStep(Bets[0])), "a gem for every strike");
    }
}
