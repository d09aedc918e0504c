// Configuration of Sic Bo: the chips, the timing of a roll, and the odds.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.SicBo;

public enum SicBoBetType { One = 1, Two, Three, Four, Five, Six, AllDifferent, AnyDouble, AnyTriple, Small, Big, Odd, Even }

public sealed class SicBoModel : PlayCountSegmentedModelContainer<SicBoSegmentModel>
{
    public override List<SicBoSegmentModel> Segments { get; set; } = [];

    /// <summary>Values of the chips, offered in this order.</summary>
    public List<long> Bets { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
    }
}

public sealed class SicBoSegmentModel : PlayCountSegmentedModel
{
    [JsonProperty("free_bet_count")] private int _freeBetCount;

    /// <summary>Milliseconds from the throw until the last die stops.</summary>
    public int RollTime { get; set; } = 1500;

    /// <summary>Milliseconds between one die's stop and the next.</summary>
    public int GapBetweenDices { get; set; } = 700;

    public List<SicBoBetOption>? Multipliers { get; set; }

    /// <summary>Chances of the rolls; null or empty if all 216 are equally likely.</summary>
    [JsonProperty("diceChanceItems")] public List<DiceChanceItem>? DiceChanceItems { get; set; }

    /// <summary>Number of single-number spots that are unlocked without watching a rewarded video.</summary>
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

    /// <summary>Parses a bet's name or number, and returns null if there is no such bet.</summary>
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
    /// <summary>The roll, from the left die to the right one.</summary>
    [JsonProperty("diceNumbers")] public List<int> DiceNumbers { get; set; } = [];

    /// <summary>Chance that this roll comes up, relative to the others: the values needn't add up to 1.</summary>
    [JsonProperty("winProbability")] public float WinProbability { get; set; }

    public override void Check()
    {
        bool areFaces = DiceNumbers.TrueForAll(static number => number is >= 1 and <= SicBoOutcomeSampler.DieFaceCount);
        Require(DiceNumbers.Count == 3 && areFaces, "three dice from 1 to 6");
        Require(float.IsFinite(WinProbability) && WinProbability >= 0);
    }
}
