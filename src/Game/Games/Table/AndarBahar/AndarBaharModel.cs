// Configuration of Andar Bahar: the chips, the dealing speed, and the odds.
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
    /// <summary>Pause before each side card is dealt, in milliseconds.</summary>
    public int DealTime { get; set; }

    /// <summary>Chance that the player's side wins: Andar if they bet on it, otherwise Bahar.</summary>
    public float WinChanceOnSides { get; set; }

    public List<float> MultipliersOfSides { get; set; } = [];
    public List<RangeBet> RangeBets { get; set; } = [];

    /// <summary>Number of range bets that are unlocked without watching a rewarded video.</summary>
    public int FreeRangeBetCount { get; set; } = 3;

    /// <summary>Weights for drawing whether the player's side loses (first) or wins (second).</summary>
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

    // Requires at least two numbers in a range: with one, the same side would always win.
    public override void Check()
    {
        Require(Min >= 1 && Min < Max && Max <= AndarBaharRules.MaxSideCards);
        Require(Probability >= 0 && Multiplier > 0);
    }
}
