// Configuration of the crash games: the crash points and the climb of the multiplier.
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

    /// <summary>The multiplier at take-off: 0 on boards whose flights can crash below 1x, otherwise 1.</summary>
    public float GetStartMultiplier(int riskFactorIndex, int boardIndex) =>
        riskFactorIndex >= 0 && riskFactorIndex < ModelsByRisk.Count ? ModelsByRisk[riskFactorIndex].Boards[boardIndex].StartMultiplier : 1;

    public override void Check()
    {
        RequireBets(BetAmounts);
        Require(ModelsByRisk.Count > 0);
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(ModelsByRisk.TrueForAll(HasResults), "a result in every shuffle bag");

        bool HasResults(FlightRiskModel risk) =>
            risk.Boards.TrueForAll(board => board.FlightData.CountResults(DistributionSampleCount).Sum() > 0);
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

    /// <summary>The highest multiplier that a flight can reach; it always crashes there.</summary>
    public float MaxMultiplier { get; set; }

    /// <summary>A distance, despite its name: how often the whole background scrolls past in the longest flight.</summary>
    public float Speed { get; set; }

    [JsonProperty("max_time_ms")] public long MaxFlightDurationMs { get; set; }

    /// <summary>Shape of the multiplier's climb: its relative heights at equal time steps.</summary>
    public float[] EaseArray { get; set; } = [];

    [JsonIgnore] public float StartMultiplier => FlightData.Exists(static range => range.MinMultiplier < 1) ? 0 : 1;

    /// <summary>Creates a flight that crashes at a random multiplier.</summary>
    /// <param name="rangeIndex">Index of the range in <see cref="FlightData"/> from which the crash point is picked.</param>
    /// <param name="insurance">Added to the crash point, so that an insured flight lasts longer; 0 without insurance.</param>
    public FlightConfig CreateFlight(int rangeIndex, float insurance = 0)
    {
        // Round down to hundredths, like the number that the player sees.
        float crashPoint = Gems.Win(100, Math.Min(FlightData[rangeIndex].RandomMultiplier, MaxMultiplier) + insurance) / 100f;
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

/// <summary>A range of equally likely crash points.</summary>
public class FlightData(float minMultiplier, float maxMultiplier, float winProbability) : JsonModel
{
    public FlightData() : this(0, 0, 0) { }

    public float MinMultiplier { get; set; } = minMultiplier;
    public float MaxMultiplier { get; set; } = maxMultiplier;

    /// <summary>Weight for picking the crash point from this range, not a chance to win.</summary>
    public float WinProbability { get; set; } = winProbability;

    [JsonIgnore] public float RandomMultiplier => Rng.Range(MinMultiplier, MaxMultiplier);

    public override void Check() => Require(MinMultiplier <= MaxMultiplier);
}

public static class FlightBags
{
    /// <summary>Loads or creates the shuffle bag that picks each flight's range of crash points.</summary>
    public static CachedRandomDistribution CreateBag(this IEnumerable<FlightData> ranges, int sampleCount, string key) =>
        DistributorCreation.CreateCachedRandomDistribution(Weights(ranges), sampleCount, key, 1);

    public static int[] CountResults(this IEnumerable<FlightData> ranges, int sampleCount) => DistributorCreation.CountResults(Weights(ranges), sampleCount);

    private static float[] Weights(IEnumerable<FlightData> ranges) => [.. ranges.Select(static range => range.WinProbability)];
}

public class BasePlayCountRelatedModel : JsonModel
{
    /// <summary>Rounds between two offers of insurance or a free flight; negative turns them off.</summary>
    public int PlayCountInterval { get; set; } = -1;
}

public sealed class FlightInsuranceModel : BasePlayCountRelatedModel
{
    /// <summary>Added to the crash point of an insured flight: 0.5 turns a crash at 2x into one at 2.5x.</summary>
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
    /// <summary>The multiplier at which the displayed number has exactly this phase's colour; between two phases, the colours blend.</summary>
    public float Threshold { get; set; }

    /// <summary>How much the multiplier climbs between two pulses of its label, on the way up to this threshold.</summary>
    [AnyValue] public float PulseInterval { get; set; } = 1;

    [JsonProperty("color")] public string? ColorHex { get; set; }
}
