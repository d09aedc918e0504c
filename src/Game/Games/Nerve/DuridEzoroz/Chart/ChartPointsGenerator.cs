// Generates a price chart: a random walk with a crash at its end.
namespace Orvel.Games.Nerve.DuridEzoroz;

/// <param name="ScrollDuration">Seconds that the chart scrolls, if its line is flat; steep parts take longer.</param>
public readonly record struct RawChartData(List<Vector2> Points, int PointCount, float StepSize, float ScrollDuration, int Smoothness)
{
    /// <summary>
    /// The first point is at X = 0, so n points span n - 1 steps.
    /// </summary>
    public float TotalWidth => StepSize * (PointCount - 1);

    /// <summary>Picks one of the risk's chart types, and generates a random chart of that type.</summary>
    public static RawChartData Draw(StockTraderModel model, StockTraderRiskModel risk, int smoothness = ChartWindow.Smoothness)
    {
        StockTraderChartModel chart = risk.GetChart();
        int count = Rng.Range(chart.MinStep, chart.MaxStep);
        List<Vector2> points = ChartPointsGenerator.Generate(chart, count, model.PointStepSize, model.Scale);
        return new(points, count, model.PointStepSize, model.DurationCoefficient * count, smoothness);
    }
}

public static class Gaussian
{
    /// <summary>
    /// Box-Muller transform: two uniform values give one normally distributed value with mean 0 and
    /// deviation 1. The lower limit keeps the logarithm finite and caps results at about 5.7 either
    /// way.
    /// </summary>
    public static float Generate() => MathF.Sqrt(-2 * MathF.Log(Math.Max(Rng.Value, 0.0000001f))) * MathF.Cos(MathF.Tau * Rng.Value);
}

public static class ChartPointsGenerator
{
    /// <summary>Returns the chart's points in canvas units, from (0, 0) to the crash.</summary>
    public static List<Vector2> Generate(StockTraderChartModel chart, int pointCount, float pointStepSize, float scale)
    {
        StockTraderChartGeneratorSettings settings = chart.GeneratorSettings;
        float stepAmplitude = settings.StepFraction * (chart.MaxMultiplier - chart.MinMultiplier) * scale;
        // The chart's bands limit the price; if none covers the end, the price crashes there.
        bool hasFinalBand = FindBand(chart.Bands, pointCount - 2, pointCount) != null;
        // The walk starts at price 0 with no momentum, and with its volatility already at the
        // target.
        var state = new WalkState(0, 0, settings.Volatility, settings.Volatility);
        var points = new List<Vector2>(Math.Max(0, pointCount));
        for (int i = 0; i < pointCount; i++)
        {
            // Adds the point before stepping, so the first is (0, 0) and the step computed in the
            // last round is dropped. The crash is therefore set at i = pointCount - 2: with 100
            // points, round 98 sets point 99.
            points.Add(new Vector2(i * pointStepSize, state.Point));
            state = hasFinalBand || i + 2 != pointCount
                ? Step(state, FindBand(chart.Bands, i, pointCount), settings, stepAmplitude, chart.MinMultiplier, chart.MaxMultiplier, scale)
                : state with { Point = -chart.MaxMultiplier * scale, PrevDelta = 0 };
        }
        return points;
    }

    /// <summary>
    /// Bands follow one another, each lasting a fraction of the chart and excluding its end. With
    /// bands of 0.25 and 0.5 and 100 points, index 25 is in the second band and index 75 in none,
    /// which returns null.
    /// </summary>
    public static StockTraderChartBandModel? FindBand(List<StockTraderChartBandModel> bands, int pointIndex, int pointCount)
    {
        float position = (float)pointIndex / pointCount;
        float start = 0;
        foreach (StockTraderChartBandModel band in bands)
        {
            if (start <= position && position < start + band.DurationPercentage)
                return band;
            start += band.DurationPercentage;
        }
        return null;
    }

    private static WalkState Step(
        WalkState state, StockTraderChartBandModel? band, StockTraderChartGeneratorSettings settings,
        float stepAmplitude, float chartMin, float chartMax, float scale)
    {
        float volTarget = state.VolTarget;
        // Now and then picks a new volatility target; the current volatility only drifts towards
        // it, so calm and wild stretches blend.
        if (Rng.Value < settings.VolRetargetChance)
            volTarget = Rng.Range(settings.VolMultiplierMin, settings.VolMultiplierMax) * settings.Volatility;
        float vol = float.Lerp(state.CurrentVol, volTarget, Math.Clamp(settings.VolDriftRate, 0, 1));
        float newDelta = (Gaussian.Generate() * vol + settings.TrendFactor) * stepAmplitude;
        // A higher MomentumDamping keeps more of the previous move: at 0.25, a new delta of 8
        // after -4 becomes 5.
        float delta = float.Lerp(newDelta, state.PrevDelta, Math.Clamp(settings.MomentumDamping, 0, 1));
        float micro = settings.MicroNoiseFraction * (Rng.Value - 0.5f) * stepAmplitude;
        float jump = 0;
        if (Rng.Value < settings.EventProbability)
            jump = settings.EventMagnitudeMultiplier * (Rng.Value < 0.5f ? -stepAmplitude : stepAmplitude);
        float next = state.Point + delta + micro + jump;

        float low = (band?.MinMultiplier ?? chartMin) * scale;
        float high = (band?.MaxMultiplier ?? chartMax) * scale;
        // Pulls the price towards the band's middle: with attraction 0.1 and a band from 0 to 100,
        // 80 becomes 77.
        if (band != null)
            next += settings.BandAttraction * ((low + high) / 2 - next);
        // A band that starts away from the price moves it to the band's edge at once. Math.Clamp
        // throws if low exceeds high.
        float point = Math.Clamp(next, low, high);
        float moved = point - state.Point;
        // Clamp returns a value within the limits unchanged, so the exact comparison detects a
        // hit. The momentum then reverses: a move of 6 with a bounce factor of 0.5 is carried on
        // as -3.
        return new WalkState(point, point == next ? moved : -moved * settings.BoundaryBounceFactor, vol, volTarget);
    }

    private readonly record struct WalkState(float Point, float PrevDelta, float CurrentVol, float VolTarget);
}
