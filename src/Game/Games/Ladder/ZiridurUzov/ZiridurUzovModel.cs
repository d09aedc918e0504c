// Configuration of Ziridur Uzov: its roads, the bets, and the effect of a second chance.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>What a player gets for watching a video after an accident.</summary>
public enum RetryStrategy
{
    /// <summary>No video is offered after an accident: the round is lost, and the next one starts at the beginning of the road.</summary>
    RestartFromBeginning = 0,

    /// <summary>For watching a video after an accident, the player is paid as if the hop had succeeded.</summary>
    CollectReward = 1,

    /// <summary>For watching a video after an accident, the player goes on as if the hop had succeeded.</summary>
    RespawnNextState = 2,

    /// <summary>For watching a video after an accident, the player may try the same hop again.</summary>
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

    /// <summary>The tutorial about the golden hay, which the configuration calls iron hay, starts only at lanes with a higher index than this.</summary>
    public int IronHayTutorialMinLane { get; set; } = 4;

    /// <summary>After an accident: the chance, 0 to 1, of the finish popup, which offers a second chance for watching a video.</summary>
    public float FinishShowChance { get; set; } = 1;

    public override void Check()
    {
        RequireBets(Bets);
        Require(Roads.Count > 0);
        Require(Roads.TrueForAll(static road => road.ChanceItems.Count <= MostLanes), $"at most {MostLanes} lanes in a road");
    }
}
