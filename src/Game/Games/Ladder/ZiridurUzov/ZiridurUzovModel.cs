// Configuration of Ziridur Uzov: its roads, the bets, and the effect of a second chance.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.ZiridurUzov;

public enum RetryStrategy
{
    /// <summary>The round is lost, and no second chance is offered.</summary>
    RestartFromBeginning = 0,

    /// <summary>The round ends, and is paid as if the fatal lane had been passed.</summary>
    CollectReward = 1,

    /// <summary>The fatal lane counts as passed, and the round goes on.</summary>
    RespawnNextState = 2,

    /// <summary>The round goes on from the lane before the fatal one.</summary>
    RespawnSameState = 3,
}

public sealed class ZiridurUzovModel : RewardedClaimEnabledModel
{
    public const int MostLanes = 150;

    /// <summary>Seconds until the view returns to the character after the player has dragged it.</summary>
    public float ScrollIntervalSeconds { get; set; }

    public RetryStrategy RetryStrategy { get; set; } = RetryStrategy.RespawnNextState;
    public List<long> Bets { get; set; } = [];
    public List<RoadModel> Roads { get; set; } = [];

    /// <summary>The golden-hay tutorial only appears on lanes with a higher index than this.</summary>
    public int IronHayTutorialMinLane { get; set; } = 4;

    /// <summary>Probability of a second-chance offer after an accident, 0 to 1.</summary>
    public float FinishShowChance { get; set; } = 1;

    public override void Check()
    {
        RequireBets(Bets);
        Require(Roads.Count > 0);
        Require(Roads.TrueForAll(static road => road.ChanceItems.Count <= MostLanes), $"at most {MostLanes} lanes in a road");
    }
}
