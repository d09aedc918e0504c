// Configuration of Radivavi: the board sets the number of cups, and the risk the number of balls.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// Holds the settings of the shell game as a tree: segments contain boards, boards contain risks.
/// ThimbleMachine picks its board and risk from it by index, so the order of the lists matters.
/// Check on each level rejects values that a round can't be played with.
/// </summary>
public sealed class ThimbleModel : BaseMineLogicModel<RadivaviSegmentModel>
{
    /// <summary>
    /// The last round is the whirl and the earlier ones are swaps, so 8 means seven swaps and one
    /// whirl.
    /// </summary>
    public int ShuffleRoundCount { get; set; } = 8;
    public float ShuffleRoundDuration { get; set; } = 0.2f;
    /// <summary>
    /// Pause after each swap: with the defaults, seven swaps take 7 × (0.2 + 0.05) = 1.75 seconds
    /// before the whirl.
    /// </summary>
    public float ShuffleRoundDelay { get; set; } = 0.05f;

    protected override IEnumerable<MineChanceModel> ChanceModels =>
        Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks);

    public IEnumerable<GameReturn> GetReturns() =>
        from segment in Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        select risk.Item
            .GetReturns($"{risk.Item.ItemCount} of {board.Item.CellCount} cups", DistributionSampleCount, Bets, board.Index, risk.Index)
            // Players can't stop early or late, because the first ball ends the round: keep one return.
            .First();

    public override void Check()
    {
        base.Check();
        // At these limits, 49 swaps of 3 + 3 seconds take 294 seconds.
        Require(ShuffleRoundCount <= 50 && ShuffleRoundDuration <= 3 && ShuffleRoundDelay <= 3, "a shuffle that ends");
    }
}

public sealed class RadivaviSegmentModel : PlayCountSegmentedModel
{
    public List<ThimbleBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class ThimbleBoardModel : JsonModel
{
    public int CellCount { get; set; }
    public List<ThimbleRiskModel> Risks { get; set; } = [];

    public override void Check()
    {
        // Two cups are the least that can hold both a ball and an empty cup.
        Require(CellCount is > 1 and <= 10);
        Require(Risks.Count > 0 && Risks.TrueForAll(risk => risk.ItemCount < CellCount), "risks with an empty cup");
    }
}

public sealed class ThimbleRiskModel : MineChanceModel
{
    /// <summary>Number of balls.</summary>
    public int ItemCount { get; set; }

    public override void Check() => Require(ItemCount > 0 && GetMultiplierByRevealCount(1) > 0, "a ball that pays");
}
