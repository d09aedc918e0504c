// The configuration of the games whose number climbs until it crashes: by risk and board, where flights end and how fast they get there.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;
using Orvel.Play.Flight;
using Orvel.Ui.Animations;

namespace Orvel.Games.Nerve;

public sealed class FlightModel : RewardedClaimEnabledModel
{
    public List<long> BetAmounts { get; set; } = [];
    public FlightInsuranceModel Insurance { get; set; } = new();
    public FreeFlightModel FreeFlight { get; set; } = new();
    public List<FlightRiskModel> ModelsByRisk { get; set; } = [];
    public int RewardedBetStartIndex { get; set; } = ushort.MaxValue;
    public List<FlightVisualPhase> VisualPhases { get; set; } = [];
    public int DistributionSampleCount { get; set; } = 1000;

    /// <summary>A board whose flights can end below 1x starts at 0x.</summary>
    public float GetStartMultiplier(int riskFactorIndex, int boardIndex) =>
        riskFactorIndex >= 0 && riskFactorIndex < ModelsByRisk.Count ? ModelsByRisk[riskFactorIndex].Boards[boardIndex].StartMultiplier : 1;

    public override void Check()
    {
        RequireBets(BetAmounts);
        Require(ModelsByRisk.Count > 0);
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(ModelsByRisk.TrueForAll(risk => risk.Boards.TrueForAll(board => board.FlightData.CountCards(DistributionSampleCount).Sum() > 0)), "a card in every deck");
    }
}

public sealed class FlightRiskModel : JsonModel
{
    public List<FlightBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class FlightBoardModel : JsonModel
{
    public List<FlightData> FlightData { get; set; } = [];

    /// <summary>Where the curve ends: no flight goes further.</summary>
    public float MaxMultiplier { get; set; }

    /// <summary>How far the background travels over the whole curve.</summary>
    public float Speed { get; set; }

    [JsonProperty("max_time_ms")] public long MaxFlightDurationMs { get; set; }

    /// <summary>The shape of the curve, at equal steps of time.</summary>
    public float[] EaseArray { get; set; } = [];

    [JsonIgnore] public float StartMultiplier => FlightData.Exists(static range => range.MinMultiplier < 1) ? 0 : 1;

    /// <summary>The flight of a card. It ends on a whole hundredth, so that the last number shown is one that is paid.</summary>
    /// <param name="insurance">Moves the crash point further out.</param>
    public FlightConfig CreateFlight(int card, float insurance = 0)
    {
        float crashPoint = Gems.Win(100, Math.Min(FlightData[card].RandomMultiplier, MaxMultiplier) + insurance) / 100f;
        return new FlightConfig(crashPoint, MaxMultiplier, MaxFlightDurationMs / 1000f, Speed)
        {
            EaseCurve = TweenUtils.GetCustomCurve(EaseArray, EaseArray.Max()),
            StartMultiplier = StartMultiplier,
        };
    }

    public override void Check()
    {
        RequireWeights([.. FlightData.Select(static range => range.WinProbability)], FlightData.Count);
        Require(MaxMultiplier > StartMultiplier && MaxMultiplier <= 100_000);
        Require(MaxFlightDurationMs is > 0 and <= 600_000);
        Require(EaseArray is [.., > 0] && EaseArray.SequenceEqual(EaseArray.Order()), "an ease_array that rises");
    }
}

/// <summary>A range of crash points, all equally likely, and its weight in the deck.</summary>
public class FlightData(float minMultiplier, float maxMultiplier, float winProbability) : JsonModel
{
    public FlightData() : this(0, 0, 0) { }

    public float MinMultiplier { get; set; } = minMultiplier;
    public float MaxMultiplier { get; set; } = maxMultiplier;
    public float WinProbability { get; set; } = winProbability;

    [JsonIgnore] public float RandomMultiplier => Rng.Range(MinMultiplier, MaxMultiplier);

    public override void Check() => Require(MinMultiplier <= MaxMultiplier);
}

public static class FlightDecks
{
    /// <summary>The stored deck of these ranges; a card is the index of one.</summary>
    public static CachedRandomDistribution CreateDeck(this IEnumerable<FlightData> ranges, int sampleCount, string key) =>
        DistributorCreation.CreateCachedRandomDistribution(Weights(ranges), sampleCount, key, 1);

    public static int[] CountCards(this IEnumerable<FlightData> ranges, int sampleCount) => DistributorCreation.CountCards(Weights(ranges), sampleCount);

    private static float[] Weights(IEnumerable<FlightData> ranges) => [.. ranges.Select(static range => range.WinProbability)];
}

public class BasePlayCountRelatedModel : JsonModel
{
    /// <summary>The rounds between two offers; a negative number makes none.</summary>
    [AnyValue] public int PlayCountInterval { get; set; } = -1;
}

public sealed class FlightInsuranceModel : BasePlayCountRelatedModel
{
    /// <summary>Added to the crash point of the insured flight.</summary>
    public float InsuranceMultiplier { get; set; }

    public override void Check() => Require(PlayCountInterval < 0 || InsuranceMultiplier > 0);
}

public sealed class FreeFlightModel : BasePlayCountRelatedModel
{
    public long BetAmount { get; set; }

    public override void Check() => Require(PlayCountInterval < 0 || BetAmount > 0);
}

public sealed class FlightVisualPhase : JsonModel
{
    /// <summary>At this multiplier the colour is fully reached.</summary>
    public float Threshold { get; set; }

    /// <summary>The multiplier's step from pulse to pulse on the way to the threshold.</summary>
    [AnyValue] public float PulseInterval { get; set; } = 1;

    [JsonProperty("color")] public string? ColorHex { get; set; }
}
