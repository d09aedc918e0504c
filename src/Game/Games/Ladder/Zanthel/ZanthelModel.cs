// Zanthel's configuration: the steps of each board and risk, and what each lane adds to the multiplier.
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
        Require(Rtp > 0 && MaxProbability > 0, "a chance to pass");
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

    // A won round that pays 0 gems refunds the bet, so reject multipliers that could round a win down to 0.
    public override void Check() => Require(
        ChanceItems.Count > 0 && ChanceItems[0].LaneOptions.TrueForAll(static lane => lane.Multiplier >= 1),
        "a first step that is worth the bet");
}

public sealed class ZanthelChanceItemModel : JsonModel
{
    public List<ZanthelLaneOptionModel> LaneOptions { get; set; } = [];

    public override void Check() => Require(LaneOptions.Count >= ZanthelRules.LaneCount, "an option for each lane");
}

public sealed class ZanthelLaneOptionModel : JsonModel
{
    /// <summary>The round's multiplier after passing this lane at the first step.</summary>
    public float Multiplier { get; set; }

    /// <summary>Amount that passing this lane adds to the round's multiplier, at any step after the first.</summary>
    public float AddMultiplier { get; set; }
}
