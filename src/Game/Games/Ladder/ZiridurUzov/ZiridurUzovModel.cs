// Configuration of Ziridur Uzov: its roads, the bets, and the effect of a second chance.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.ZiridurUzov;

public enum RetryStrategy
{
    /// <summary>No second chance: after an accident, the player loses and starts again at the first lane.</summary>
    RestartFromBeginning = 0,

    /// <summary>The second chance pays the win as if the player had passed the lane of the accident.</summary>
    CollectReward = 1,

    /// <summary>After a second chance, the round continues as if the player had passed the lane of the accident.</summary>
    RespawnNextState = 2,

    /// <summary>After a second chance, the round continues from the lane before the accident.</summary>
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

    /// <summary>Lane index beyond which a tutorial explains the golden hay, a bonus that makes a lane safe.</summary>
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
