// Zanthel's configuration, with the multiplier of every lane.
using Orvel.App.Models;

namespace Orvel.Games.Ladder.Zanthel;

public sealed class ZanthelModel : PlayCountSegmentedModelContainer<ZanthelSegmentModel>
{
    public float Rtp { get; set; }
    public float MaxProbability { get; set; }
    public long LaneSelectionDurationMs { get; set; } = 10_000;
    public List<long> Bets { get; set; } = [];
    public int FirstStepTutorialCount { get; set; }
    public override List<ZanthelSegmentModel> Segments { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        // Small wins could round to 0, which `FinishAndGiveReward` pays as the whole bet: forbid them.
        IEnumerable<ZanthelRiskModel> risks =
            Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.ModelsByRisk);
        IEnumerable<ZanthelLaneOptionModel> firstLanes = risks.SelectMany(static risk => risk.ChanceItems[0].LaneOptions);
        Require(firstLanes.All(lane => Gems.WinRounded(Bets.Min(), lane.Multiplier) > 0), "a gem for the first step");
    }
}

public sealed class ZanthelSegmentModel : PlayCountSegmentedModel
{
    public List<ZanthelBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class ZanthelBoardModel : JsonModel
{
    public List<ZanthelRiskModel> ModelsByRisk { get; set; } = [];

    public override void Check() => Require(ModelsByRisk.Count > 0);
}

public sealed class ZanthelRiskModel : JsonModel
{
    public List<ZanthelChanceItemModel> ChanceItems { get; set; } = [];

    public override void Check() => Require(ChanceItems.Count > 0);
}

public sealed class ZanthelChanceItemModel : JsonModel
{
    public List<ZanthelLaneOptionModel> LaneOptions { get; set; } = [];

    public override void Check() => Require(LaneOptions.Count >= ZanthelRules.LaneCount, "an option for each lane");
}

public sealed class ZanthelLaneOptionModel : JsonModel
{
    /// <summary>The round's multiplier if the player passes this lane in the first step.</summary>
    public float Multiplier { get; set; }

    /// <summary>Added to the round's multiplier if this lane is passed in any step after the first.</summary>
    public float AddMultiplier { get; set; }
}
