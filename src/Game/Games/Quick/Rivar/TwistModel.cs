// Configuration of Rivar's reel and rings.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Quick.Rivar;

/// <summary>The elements on the reel, named by colour: rocket, black hole, Earth, Saturn and Mars.</summary>
public enum ElementType { Gray = 0, Black = 1, Blue = 2, Green = 3, Red = 4 }

/// <summary>Regular rewards wait until the player collects them; instant rewards are paid at once.</summary>
public enum RingStepType { Regular = 0, InstantReward = 1 }

public sealed class TwistModel(int distributionSampleCount, List<TwistSegmentModel> segments, List<long> bets, int rewindTutorialShowThreshold)
    : PlayCountSegmentedModelContainer<TwistSegmentModel>
{
    public TwistModel() : this(0, [], [], 0) { }

    public int DistributionSampleCount { get; set; } = distributionSampleCount;
    public override List<TwistSegmentModel> Segments { get; set; } = segments;
    public List<long> Bets { get; set; } = bets;

    /// <summary>Number of times the rewind button appears before a tutorial explains it.</summary>
    public int RewindTutorialShowThreshold { get; set; } = rewindTutorialShowThreshold;

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        Require(DistributionSampleCount is >= 5 and <= 100_000);
    }
}

public sealed class TwistSegmentModel(int minPlayCount, List<TwistBoardModel> boards) : PlayCountSegmentedModel(minPlayCount)
{
    public TwistSegmentModel() : this(0, []) { }

    public List<TwistBoardModel> Boards { get; set; } = boards;

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class TwistBoardModel(List<TwistRiskModel> risks) : JsonModel
{
    public TwistBoardModel() : this([]) { }

    public List<TwistRiskModel> Risks { get; set; } = risks;

    public override void Check() => Require(Risks.Count > 0);
}

public sealed class TwistRiskModel(List<float> winPercentages, List<RingModel> rings, float rewindThresholdMultiplier) : JsonModel
{
    public TwistRiskModel() : this([], [], 0) { }

    /// <summary>Relative probability of each element, in the order of ElementType; the sum needn't be 100.</summary>
    [JsonProperty("element_win_percentages")] public List<float> WinPercentages { get; set; } = winPercentages;

    /// <summary>The rings on which Earth, Saturn and Mars move, in this order.</summary>
    public List<RingModel> Rings { get; set; } = rings;

    /// <summary>The player may undo a black hole only if it has left them at least this multiplier.</summary>
    [AnyValue] public float RewindThresholdMultiplier { get; set; } = rewindThresholdMultiplier;

    public override void Check()
    {
        RequireWeights(WinPercentages, TwistRules.Elements.Length);
        Require(Rings.Count == TwistRules.Planets.Length);
    }
}

public sealed class RingModel(int rewindStepCount, List<RingStep> steps) : JsonModel
{
    public RingModel() : this(0, []) { }

    /// <summary>Steps that an instant reward moves the planet back: at least 1, or the reward would repeat forever.</summary>
    public int RewindStepCount { get => Math.Max(1, field); set; } = rewindStepCount;

    public List<RingStep> Steps { get; set; } = steps;

    public override void Check() => Require(Steps.Count is >= 1 and <= 50);
}

public sealed class RingStep(RingStepType type, float value, int stepIndex = 0) : JsonModel
{
    public RingStep() : this(RingStepType.Regular, 0) { }

    public RingStepType Type { get; set; } = type;
    public float Value { get; set; } = value;

    /// <summary>Position on the ring, counted from 1; 0 is the start. Only set in steps that a planet has visited.</summary>
    [JsonIgnore] public int StepIndex { get; } = stepIndex;

    [JsonIgnore] public bool IsInstant => Type == RingStepType.InstantReward;

    public override void Check() => Require(Value <= 1_000_000);
}
