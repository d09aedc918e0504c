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
    /// <summary>Pause before each card for Andar or Bahar, in milliseconds.</summary>
    public int DealTime { get; set; }

    /// <summary>Chance that the side with the player's chips wins. With chips on both, that's Andar.</summary>
    public float WinChanceOnSides { get; set; }

    public List<float> MultipliersOfSides { get; set; } = [];
    public List<RangeBet> RangeBets { get; set; } = [];

    /// <summary>How many of the bets on the deal's length (in cards) are unlocked without watching a rewarded video.</summary>
    public int FreeRangeBetCount { get; set; } = 3;

    /// <summary>Chances that the player's side loses (first) and wins (second).</summary>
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

/// <summary>A bet that the deal will take <see cref="Min"/> to <see cref="Max"/> cards, not counting the centre card.</summary>
public sealed class RangeBet : BaseChanceItem
{
    public int Min { get; set; }
    public int Max { get; set; }

    public override void Check()
    {
        // Min < Max: sides get cards in turn, so a single card count would decide the winner.
        Require(Min >= 1 && Min < Max && Max <= AndarBaharRules.MaxSideCards);
        Require(Probability >= 0 && Multiplier > 0);
    }
}
