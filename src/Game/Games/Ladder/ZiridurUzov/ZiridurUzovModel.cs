// Configuration of Ziridur Uzov: roads, bets, and how a second chance continues a lost round.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>The kinds of second chance after a failed hop, in return for watching a video.</summary>
public enum RetryStrategy
{
    /// <summary>No second chance after a failed hop: the player must start a new round.</summary>
    RestartFromBeginning = 0,

    /// <summary>After a failed hop, watching a video pays out as if the hop had succeeded.</summary>
    CollectReward = 1,

    /// <summary>After a failed hop, watching a video lets the player go on as if it had succeeded.</summary>
    RespawnNextState = 2,

    /// <summary>After a failed hop, watching a video lets the player try the same hop again.</summary>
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

    /// <summary>The tutorial about golden hay (also called iron hay) starts only in lanes after this index.</summary>
    public int IronHayTutorialMinLane { get; set; } = 4;

    /// <summary>Probability, 0 to 1, of a second-chance offer after an accident.</summary>
    public float FinishShowChance { get; set; } = 1;

    public override void Check()
    {
        RequireBets(Bets);
        Require(Roads.Count > 0);
        Require(Roads.TrueForAll(static road => road.ChanceItems.Count <= MostLanes), $"at most {MostLanes} lanes in a road");
    }
}
