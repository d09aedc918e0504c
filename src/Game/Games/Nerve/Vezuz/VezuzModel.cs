// Configuration of Vezuz: the bets, the heights to bet on, and the odds of reaching them.
using Orvel.App.Models;

namespace Orvel.Games.Nerve.Vezuz;

public sealed class VezuzModel : PlayCountSegmentedModelContainer<VezuzSegmentModel>
{
    public List<long> BetAmounts { get; set; } = [];
    public int DistributionSampleCount { get; set; } = 1000;

    /// <summary>A duration, despite its name: the seconds in which the multiplier climbs to the round's result.</summary>
    public float MultiplierSpeed { get; set; } = 1;

    public override List<VezuzSegmentModel> Segments { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(BetAmounts);
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(MultiplierSpeed is > 0 and <= 30);
        IEnumerable<VezuzBoardModel> boards = Segments.SelectMany(static segment => segment.ModelsByRisk).SelectMany(static risk => risk.Boards);
        Require(boards.All(board => board.VezuzData.CountResults(DistributionSampleCount).Sum() > 0), "a result in every shuffle bag");
    }
}

public sealed class VezuzSegmentModel : PlayCountSegmentedModel
{
    public List<VezuzRiskModel> ModelsByRisk { get; set; } = [];

    /// <summary>The board at these indices; an index out of range selects the nearest one.</summary>
    public VezuzBoardModel GetBoard(int riskIndex, int boardIndex)
    {
        List<VezuzBoardModel> boards = ModelsByRisk[Math.Clamp(riskIndex, 0, ModelsByRisk.Count - 1)].Boards;
        return boards[Math.Clamp(boardIndex, 0, boards.Count - 1)];
    }

    public override void Check() => Require(ModelsByRisk.Count > 0);
}

public sealed class VezuzRiskModel : JsonModel
{
    public List<VezuzBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class VezuzBoardModel : JsonModel
{
    /// <summary>Highest multiplier that the player can choose as the target on this board, also shown as the board's name.</summary>
    public float TargetMultiplier { get; set; }

    public List<VezuzRangeStepModel> RangeSteps { get; set; } = [];
    public List<VezuzData> VezuzData { get; set; } = [];

    public override void Check()
    {
        RequireWeights([.. VezuzData.Select(static range => range.WinProbability)], VezuzData.Count);
        Require(TargetMultiplier is > 1 and <= 10_000);
        Require(RangeSteps.TrueForAll(static group => !group.IsValid || group is { Min: >= 0.01f, Step: >= 0.01f }), "targets and steps of at least 0.01");
        Require(RangeSteps.Exists(group => group.IsValid && group.Min <= TargetMultiplier), "range_steps that give a target");
    }
}

/// <summary>A range of multipliers that the player can choose as the target, with an equal step between them.</summary>
public sealed class VezuzRangeStepModel : JsonModel
{
    public float Min { get; set; }
    public float Max { get; set; }
    [AnyValue] public float Step { get; set; }

    internal bool IsValid => Step > 0 && Min < Max;
}

/// <summary>One of the ranges from which a flight's multiplier is picked.</summary>
public sealed class VezuzData : FlightData;
