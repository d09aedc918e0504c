// Configuration of Durid Ezoroz, with price changes in percent: -100 loses the stake.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Nerve.DuridEzoroz;

public sealed class StockTraderModel : PlayCountSegmentedModelContainer<StockTraderSegmentModel>
{
    /// <summary>Seconds of scrolling for each point of the chart; steep parts of its line take longer.</summary>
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
        // Reject charts that hardly scroll: their price line moves at scrolling speed, so it would crawl.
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

    /// <summary>A percentage, despite its name: the highest rise on any of the charts.</summary>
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

    /// <summary>A percentage, despite its name: how far the price can rise above its start. The final crash falls as far below it.</summary>
    public long MaxMultiplier { get; set; }

    /// <summary>Exclusive limit for the number of points in a chart.</summary>
    public int MaxStep { get; set; }

    /// <summary>Smallest number of points in a chart.</summary>
    public int MinStep { get; set; }

    public float Probability { get; set; }

    /// <summary>Consecutive sections of the chart, each with its own price limits.</summary>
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
    /// <summary>The section's share of the chart, from 0 to 1.</summary>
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

    /// <summary>Smoothness of the line, 0 to 1: how much each step repeats the last.</summary>
    [AnyValue] public float MomentumDamping { get; set; } = 0.55f;

    /// <summary>Size of a typical price step, as a share of the range between the chart's limits.</summary>
    public float StepFraction { get; set; } = 0.055f;

    public float MicroNoiseFraction { get; set; } = 0.004f;
    [AnyValue] public float VolDriftRate { get; set; } = 0.015f;
    public float VolRetargetChance { get; set; } = 0.02f;
    public float VolMultiplierMin { get; set; } = 0.4f;
    public float VolMultiplierMax { get; set; } = 1.8f;
    public float EventProbability { get; set; } = 0.006f;
    public float EventMagnitudeMultiplier { get; set; } = 4;

    /// <summary>How strongly the price tends to the middle of its limits, 0 to 1.</summary>
    public float BandAttraction { get; set; } = 0.18f;

    public float BoundaryBounceFactor { get; set; } = 0.3f;
}
