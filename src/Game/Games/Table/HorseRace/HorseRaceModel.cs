// Configuration of Horse Race: the kinds of horses with their odds, the race timing, and the supply of prepared races.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.HorseRace;

public sealed class HorseRaceModel : JsonModel
{
    /// <summary>Length of the track, which only the winner covers in full.</summary>
    public const float PitchLength = 1;

    /// <summary>Number of lanes on the course, and so the most horses in a race.</summary>
    public const int Lanes = 6;

    private const float DefaultSlowerDistance = 0.7f;

    public List<long> BetAmounts { get; set; } = [];
    public List<HorseModel> Horses { get; set; } = [];

    /// <summary>Number of cards in the deck from which the winner is drawn.</summary>
    [JsonProperty("singleSampleSize")] public int SingleSampleSize { get; set; }

    /// <summary>Number of races prepared at a time.</summary>
    [JsonProperty("sampleVariationSize")] public int SampleVariationSize { get; set; }

    /// <summary>Pause before the race and after its result, in milliseconds.</summary>
    [JsonProperty("raceTimeOffset")] public int RaceTimeOffset { get; set; }

    /// <summary>Length of the race in milliseconds.</summary>
    [JsonProperty("raceTime")] public int RaceTime { get; set; }

    [JsonProperty("rewardTime")] public int RewardTime { get; set; } = 500;
    [JsonProperty("maxHorseCount")] public int MaxHorseCount { get; set; }

    /// <summary>The smallest share of the track that a losing horse covers, 0 to 1.</summary>
    [JsonProperty("slowerHorseRunningDistance")] public float SlowerHorseRunningDistance { get; set; } = DefaultSlowerDistance;

    [JsonProperty("numberOfRunPathParts")] public int NumberOfRunPathParts { get; set; }

    [JsonIgnore] public Stack<HorseRace> HorseRaces { get; } = [];

    public void Initialize()
    {
        if (SlowerHorseRunningDistance >= PitchLength)
            SlowerHorseRunningDistance = DefaultSlowerDistance;
        HorseRaces.Clear();
        for (int i = 0; i < SampleVariationSize; i++)
            HorseRaces.Push(new HorseRace(this));
    }

    public HorseRace GetRace()
    {
        if (HorseRaces.Count == 0)
            Initialize();
        return HorseRaces.Pop().Create();
    }

    /// <summary>
    /// Picks the kind of each horse in a race. The kinds add <paramref name="countOf"/> horses in turn until the race is full. After a kind
    /// that adds none, the first one continues.
    /// </summary>
    public List<HorseModel> FillField(Func<HorseModel, int> countOf)
    {
        List<int> kinds = [];
        for (int kind = 0; kinds.Count < MaxHorseCount;)
        {
            int added = Math.Clamp(countOf(Horses[kind]), 0, MaxHorseCount - kinds.Count);
            kinds.AddRange(Enumerable.Repeat(kind, added));
            kind = added == 0 ? 0 : (kind + 1) % Horses.Count;
        }
        return [.. kinds.Order().Select(kind => Horses[kind])];
    }

    public override void Check()
    {
        RequireBets(BetAmounts);
        // If the first kind never added a horse, FillField would never end.
        Require(Horses.Count > 0 && Horses[0].MaxHorseNumber > 0);
        Require(MaxHorseCount is > 0 and <= Lanes);
        Require(SingleSampleSize >= MaxHorseCount && SingleSampleSize <= 100_000);
        Require(SampleVariationSize is > 0 and <= 10_000);
        Require(NumberOfRunPathParts is > 0 and <= 1000);
        Require(RaceTime is > 0 and <= 60_000 && RaceTimeOffset is >= 0 and <= 10_000);
        Require(SlowerHorseRunningDistance >= 0);
    }
}

/// <summary>A kind of horse: how many of it start, and the range of their odds. Odds are fractions: 5 to 2 pays 2.5 times the stake.</summary>
public sealed class HorseModel : JsonModel
{
    [JsonProperty("minHorseNumber")] public int MinHorseNumber { get; set; }
    [JsonProperty("maxHorseNumber")] public int MaxHorseNumber { get; set; }
    [JsonProperty("minOddWager")] public int MinOddWager { get; set; }
    [JsonProperty("minOddWin")] public int MinOddWin { get; set; }
    [JsonProperty("maxOddWager")] public int MaxOddWager { get; set; }
    [JsonProperty("maxOddWin")] public int MaxOddWin { get; set; }

    [JsonIgnore] public float MinOdd => (float)MinOddWin / MinOddWager;
    [JsonIgnore] public float MaxOdd => (float)MaxOddWin / MaxOddWager;

    public override void Check()
    {
        Require(MinHorseNumber >= 0 && MinHorseNumber <= MaxHorseNumber && MaxHorseNumber <= 1000);
        Require(MinOddWager > 0 && MaxOddWager > 0);
        Require(MinOdd >= 0.1f && MinOdd <= MaxOdd && MaxOdd <= 10_000);
    }
}
