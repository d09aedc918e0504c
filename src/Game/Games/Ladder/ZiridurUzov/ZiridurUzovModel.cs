// Configuration of Ziridur Uzov: its roads, the bets, and the effect of a second chance.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>Second chance after an accident, in return for watching a video.</summary>
public enum RetryStrategy
{
    /// <summary>No video is offered: the round is lost.</summary>
    RestartFromBeginning = 0,

    /// <summary>After the video, the player is paid as if the hop had succeeded.</summary>
    CollectReward = 1,

    /// <summary>After the video, the player goes on as if the hop had succeeded.</summary>
    RespawnNextState = 2,

    /// <summary>After the video, the player may try the same hop again.</summary>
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

    /// <summary>Golden hay in lanes up to this index starts no tutorial.</summary>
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
