// Configuration of Horse Race: the kinds of horses, their odds, and the race's timing.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.HorseRace;

public sealed class HorseRaceModel : JsonModel
{
    /// <summary>Length of the track, and so the unit of all distances in a race.</summary>
    public const float PitchLength = 1;

    /// <summary>Number of lanes on the course, and so the most horses in a race.</summary>
    public const int Lanes = 6;

    private const float DefaultSlowerDistance = 0.7f;

    public List<long> BetAmounts { get; set; } = [];
    public List<HorseModel> Horses { get; set; } = [];

    /// <summary>Number of entries in the shuffled list that the winner is picked from.</summary>
    [JsonProperty("singleSampleSize")] public int SingleSampleSize { get; set; }

    /// <summary>Number of races to prepare in advance; when all have been run, as many are prepared again.</summary>
    [JsonProperty("sampleVariationSize")] public int SampleVariationSize { get; set; }

    /// <summary>Milliseconds that the countdown before a race takes. The pause after the result is equally long.</summary>
    [JsonProperty("raceTimeOffset")] public int RaceTimeOffset { get; set; }

    /// <summary>Duration of the race in milliseconds.</summary>
    [JsonProperty("raceTime")] public int RaceTime { get; set; }

    [JsonProperty("rewardTime")] public int RewardTime { get; set; } = 500;
    [JsonProperty("maxHorseCount")] public int MaxHorseCount { get; set; }

    /// <summary>Share of the track that even the slowest horse has covered when the winner finishes.</summary>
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

    /// <summary>Fills a race with <c>countOf</c> horses of each kind (range of odds) in turn. A count of 0 leads back to the first kind.</summary>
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
        // The first kind must have horses, or <c>FillField</c> would never end.
        Require(Horses.Count > 0 && Horses[0].MaxHorseNumber > 0);
        Require(MaxHorseCount is > 0 and <= Lanes);
        Require(SingleSampleSize >= MaxHorseCount && SingleSampleSize <= 100_000);
        Require(SampleVariationSize is > 0 and <= 10_000);
        Require(NumberOfRunPathParts is > 0 and <= 1000);
        Require(RaceTime is > 0 and <= 60_000 && RaceTimeOffset is >= 0 and <= 10_000);
        Require(SlowerHorseRunningDistance >= 0);
    }
}

/// <summary>A kind of horse: how many of them run in a race, and the range of their odds.</summary>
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
