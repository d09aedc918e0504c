// Configuration of Andar Bahar: the chips, and for each player segment the dealing speed, the two sides and the ranges.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.AndarBahar;

public sealed class AndarBaharModel : PlayCountSegmentedModelContainer<AndarBaharSegmentModel>
{
    public override List<AndarBaharSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
    }
}

public sealed class AndarBaharSegmentModel : PlayCountSegmentedModel
{
    /// <summary>Milliseconds before each side card.</summary>
    public int DealTime { get; set; }

    /// <summary>Chance that the player's side wins. That is Andar if it has a chip, else Bahar.</summary>
    public float WinChanceOnSides { get; set; }

    public List<float> MultipliersOfSides { get; set; } = [];
    public List<RangeBet> RangeBets { get; set; } = [];

    /// <summary>Number of range bets that are open from the start. The others are unlocked by videos.</summary>
    public int FreeRangeBetCount { get; set; } = 3;

    /// <summary>Weights of a loss and of a win for the player's side.</summary>
    [JsonIgnore] public float[] SideWeights => [1 - WinChanceOnSides, WinChanceOnSides];

    [JsonIgnore] public float[] RangeWeights => [.. RangeBets.Select(static range => range.Probability)];

    public override void Check()
    {
        Require(DealTime is >= 0 and <= 3000);
        Require(WinChanceOnSides is >= 0 and <= 1);
        Require(MultipliersOfSides is [> 0, > 0]);
        Require(RangeBets.Count <= AndarBaharRules.MaxRanges);
        RequireWeights(RangeWeights, RangeBets.Count);
    }
}

/// <summary>A bet on the number of side cards dealt, including the matching one.</summary>
public sealed class RangeBet : BaseChanceItem
{
    public int Min { get; set; }
    public int Max { get; set; }

    // A range needs at least two numbers, so that either side can win within it.
    public override void Check()
    {
        Require(Min >= 1 && Min < Max && Max <= AndarBaharRules.MaxSideCards);
        Require(Probability >= 0 && Multiplier > 0);
    }
}
