// The configuration of Sic Bo: its chips, and for each stage of a player the roll, the odds and the spots that are open.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.SicBo;

public enum SicBoBetType { One = 1, Two, Three, Four, Five, Six, AllDifferent, AnyDouble, AnyTriple, Small, Big, Odd, Even }

public sealed class SicBoModel : PlayCountSegmentedModelContainer<SicBoSegmentModel>
{
    public override List<SicBoSegmentModel> Segments { get; set; } = [];

    /// <summary>Offered in this order.</summary>
    public List<long> Bets { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets([.. Bets.Order()]);
    }
}

public sealed class SicBoSegmentModel : PlayCountSegmentedModel
{
    [JsonProperty("free_bet_count")] private int _freeBetCount;

    /// <summary>Milliseconds until the last die lies.</summary>
    public int RollTime { get; set; } = 1500;

    /// <summary>Milliseconds from one die's stop to the next.</summary>
    public int GapBetweenDices { get; set; } = 700;

    public List<SicBoBetOption>? Multipliers { get; set; }

    /// <summary>Without any, all 216 rolls are equally likely.</summary>
    [JsonProperty("diceChanceItems")] public List<DiceChanceItem>? DiceChanceItems { get; set; }

    /// <summary>So many of the single numbers need no video.</summary>
    [JsonIgnore] public int FreeBetCount { get => Math.Clamp(_freeBetCount, 0, SicBoOutcomeSampler.DieFaceCount); init => _freeBetCount = value; }

    public float GetMultiplier(SicBoBetType type) => Multipliers?.Find(option => option.Type == type)?.Multiplier ?? 0;

    public override void Check()
    {
        Require(RollTime is >= 0 and <= 30_000 && GapBetweenDices >= 0);
        if (DiceChanceItems is { Count: > 0 } items)
            RequireWeights([.. items.Select(static item => item.WinProbability)], items.Count, "winProbability");
    }
}

public sealed class SicBoBetOption : JsonModel
{
    [JsonProperty("type")] public string TypeName { get; set; } = "";
    public float Multiplier { get; set; }

    [JsonIgnore] public SicBoBetType? Type => ParseType(TypeName);

    /// <summary>"any_double", "AnyDouble" or "8"; null for what names no spot.</summary>
    public static SicBoBetType? ParseType(string? typeName) => typeName switch
    {
        "all_different" => SicBoBetType.AllDifferent,
        "any_double" => SicBoBetType.AnyDouble,
        "any_triple" => SicBoBetType.AnyTriple,
        _ => Enum.TryParse(typeName, ignoreCase: true, out SicBoBetType type) && Enum.IsDefined(type) ? type : null,
    };

    public override void Check()
    {
        Require(Type != null, $"a kind of bet in place of \"{TypeName}\"");
        Require(Multiplier is >= 0 and <= 100_000);
    }
}

public sealed class DiceChanceItem : JsonModel
{
    /// <summary>From the left die to the right one.</summary>
    [JsonProperty("diceNumbers")] public List<int> DiceNumbers { get; set; } = [];

    /// <summary>A weight: they needn't add up to 1.</summary>
    [JsonProperty("winProbability")] public float WinProbability { get; set; }

    public override void Check()
    {
        Require(DiceNumbers.Count == 3 && DiceNumbers.TrueForAll(static number => number is >= 1 and <= SicBoOutcomeSampler.DieFaceCount), "three dice from 1 to 6");
        Require(float.IsFinite(WinProbability) && WinProbability >= 0);
    }
}
