// Configuration of Forge: the success chance and multiplier of each strike.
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
        // TrueForAll also holds for an empty list, so the checks below wouldn't notice missing
        // roads.
        Require(Roads.Count > 0);
        Require(Roads.TrueForAll(static road => road.ChanceItems.Count <= MultiplierDisplay.MaxItems), "no more steps than the strip can show");
        // Testing the smallest bet is enough, as a larger one wins no less. Bets.Min() throws on
        // an empty list.
        Require(Roads.TrueForAll(road => road.PaysInEveryLane(Bets.Min())), "a gem for every strike");
    }
}
