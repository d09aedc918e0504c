// Configuration of Durid Ezoroz, with price changes in percent: -100 loses the stake.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderModel : PlayCountSegmentedModelContainer<StockTraderSegmentModel>
{
    /// <summary>Seconds of scrolling for each chart point if the line is flat. Ups and downs make the line longer, which takes more time.</summary>
    public float DurationCoefficient { get; set; }

    /// <summary>Vertical scale of the chart: canvas units per percent of price change.</summary>
    public float Scale { get; set; }

    /// <summary>Horizontal distance between two chart points, in canvas units.</summary>
    public float PointStepSize { get; set; }

    public override List<StockTraderSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        Require(DurationCoefficient is > 0 and <= 10 && Scale is >= 0.1f and <= 100 && PointStepSize is >= 1 and <= 1000);
        // Reject short charts: they scroll so little that their line would crawl. Its speed is the scrolled distance, divided by the duration.
        IEnumerable<StockTraderRiskModel> risks = Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks);
        Require(risks.SelectMany(static risk => risk.ChartModels)
            .All(chart => (chart.MinStep - 1) * PointStepSize >= 0.75f * ChartWindow.Width), "charts that are longer than most of their window");
    }
}

public sealed class StockTraderSegmentModel : PlayCountSegmentedModel
{
    public List<StockTraderBoardModel> Boards { get; set; } = [];

    public override void Check() =>
        Require(Boards.Count > 0 && Boards.All(board => board.Risks.Count == Boards[0].Risks.Count), "boards, each with as many risks");
}

public sealed class StockTraderBoardModel : JsonModel
{
    public List<StockTraderRiskModel> Risks { get; set; } = [];

    public override void Check() => Require(Risks.Count > 0);
}

public sealed class StockTraderRiskModel : JsonModel
{
    private const int SampleCount = 1000;

    private RandomDistribution? _distribution;

    public List<StockTraderChartModel> ChartModels { get; set; } = [];

    /// <summary>A percentage, despite its name: the most that the price can rise on any of the charts. 50 % pays 1.5 times the stake.</summary>
    [JsonIgnore] public long MaxMultiplier => Math.Max(0, ChartModels.Max(static chart => chart.MaxMultiplier));

    private float[] Weights => [.. ChartModels.Select(static chart => chart.Probability)];

    public StockTraderChartModel GetChart()
    {
        _distribution ??= DistributorCreation.CreateRandomDistribution(Weights, SampleCount);
        return ChartModels[_distribution.GetValue()];
    }

    public override void Check()
    {
        RequireWeights(Weights, ChartModels.Count);
        Require(ChartModels.Count <= SampleCount);
    }
}

public sealed class StockTraderChartModel : JsonModel
{
    [AnyValue] public long MinMultiplier { get; set; }

    /// <summary>A percentage, despite its name: the most that the price can rise.</summary>
    public long MaxMultiplier { get; set; }

    /// <summary>Upper limit for the random number of chart points, exclusive.</summary>
    public int MaxStep { get; set; }

    /// <summary>Lower limit for the random number of chart points, inclusive.</summary>
    public int MinStep { get; set; }

    public float Probability { get; set; }

    /// <summary>Consecutive sections of the chart, each with its own price limits. If they don't cover the chart's end, the price crashes there.</summary>
    public List<StockTraderChartBandModel> Bands { get; set; } = [];

    public StockTraderChartGeneratorSettings GeneratorSettings { get; set; } = new();

    public override void Check()
    {
        Require(MinMultiplier >= -10_000 && MinMultiplier < MaxMultiplier && MaxMultiplier <= 10_000);
        Require(MinStep >= 2 && MinStep <= MaxStep && MaxStep <= 2000);
        Require(Probability >= 0);
    }
}

public sealed class StockTraderChartBandModel : JsonModel
{
    /// <summary>Length of the part of the chart where these price limits hold, as a share of the whole chart: 0.25 is a quarter.</summary>
    public float DurationPercentage { get; set; }

    [AnyValue] public long MinMultiplier { get; set; }
    [AnyValue] public long MaxMultiplier { get; set; }

    public override void Check() => Require(MinMultiplier >= -10_000 && MinMultiplier <= MaxMultiplier && MaxMultiplier <= 10_000);
}

/// <summary>Parameters of the random walk that creates the prices.</summary>
public sealed class StockTraderChartGeneratorSettings : JsonModel
{
    [AnyValue] public float TrendFactor { get; set; } = 0.0002f;
    public float Volatility { get; set; } = 0.7f;

    /// <summary>How much each price step repeats the last one instead of being random, 0 to 1. This dampens zigzags, so the line gets smoother.</summary>
    public float MomentumDamping { get; set; } = 0.55f;

    /// <summary>Size of a typical price step, as a share of the range between the chart's limits.</summary>
    public float StepFraction { get; set; } = 0.055f;

    public float MicroNoiseFraction { get; set; } = 0.004f;
    public float VolDriftRate { get; set; } = 0.015f;
    public float VolRetargetChance { get; set; } = 0.02f;
    public float VolMultiplierMin { get; set; } = 0.4f;
    public float VolMultiplierMax { get; set; } = 1.8f;
    public float EventProbability { get; set; } = 0.006f;
    public float EventMagnitudeMultiplier { get; set; } = 4;

    /// <summary>How strongly the price is pulled to the middle of the range allowed in this section of the chart, 0 to 1.</summary>
    public float BandAttraction { get; set; } = 0.18f;

    public float BoundaryBounceFactor { get; set; } = 0.3f;
}
