// Calculates where the moving tip of a price chart's line is at each moment.
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>Size of the part of a price chart that is visible at a time; the rest scrolls into view.</summary>
public static class ChartWindow
{
    public const float Width = 820, Height = 600;

    /// <summary>How far the line's moving tip can rise or fall from the middle before the chart scrolls vertically.</summary>
    public const float FollowOffsetY = 0.4f * Height;

    /// <summary>Number of points on the smoothed line for each point of the chart.</summary>
    public const int Smoothness = 10;
}

/// <summary>Length of the chart's line up to each of its points.</summary>
public readonly struct ArcTable
{
    public ArcTable(List<Vector2> points)
    {
        ArcBuffer = new float[points.Count];
        XBuffer = [.. points.Select(static point => point.X)];
        for (int i = 1; i < points.Count; i++)
            ArcBuffer[i] = ArcBuffer[i - 1] + Vector2.Distance(points[i - 1], points[i]);
    }

    public float[] ArcBuffer { get; }
    public float[] XBuffer { get; }
    public int Length => ArcBuffer.Length;

    public float ArcFromX(float x)
    {
        int found = Array.BinarySearch(XBuffer, Math.Clamp(x, XBuffer[0], XBuffer[^1]));
        if (found >= 0)
            return ArcBuffer[found];
        int next = ~found;
        return float.Lerp(ArcBuffer[next - 1], ArcBuffer[next], (x - XBuffer[next - 1]) / (XBuffer[next] - XBuffer[next - 1]));
    }
}

public static class ArcEaseCurveBuilder
{
    /// <summary>X of the line's tip over time, for a constant speed along the line.</summary>
    public static Curve Build(ArcTable table, float startArc, float endArc, float startX, float endX, int sampleInterval = 1)
    {
        List<Vector2> keys = [Vector2.Zero];
        for (int i = 0; i < table.Length && endX > startX; i += Math.Max(1, sampleInterval))
        {
            float time = (table.ArcBuffer[i] - startArc) / (endArc - startArc);
            if (endArc > startArc && time is > 0 and < 1)
                keys.Add(new Vector2(time, Math.Clamp((table.XBuffer[i] - startX) / (endX - startX), 0, 1)));
        }
        keys.Add(Vector2.One);
        return new Curve([.. keys.Select((key, i) =>
        {
            Vector2 tangent = keys[Math.Min(i + 1, keys.Count - 1)] - keys[Math.Max(i - 1, 0)];
            return new Key(key.X, key.Y, tangent.Y / tangent.X, tangent.Y / tangent.X);
        })]);
    }
}

/// <summary>Plans how a price chart is drawn over time. It needs no scene, so tests can simulate thousands of charts.</summary>
public sealed class ChartPlaybackPlan
{
    private const float PointerEndX = ChartWindow.Width / 2;

    private readonly List<Vector2> _smoothedPoints;
    private readonly float _smoothStepSize, _startX, _scrollDist;
    private readonly Curve _introCurve, _scrollCurve;

    public ChartPlaybackPlan(RawChartData raw)
    {
        Raw = raw;
        _smoothedPoints = UILineRenderer.InterpolatePoints(raw.Points, raw.Smoothness);
        _smoothStepSize = raw.StepSize / Math.Max(1, raw.Smoothness);
        // Start after the price's first drop, so that a player who sells at once loses something.
        _startX = raw.StepSize;
        _scrollDist = Math.Max(0, raw.TotalWidth - PointerEndX);
        var table = new ArcTable(_smoothedPoints);
        float startArc = table.ArcFromX(_startX);
        float introArc = table.ArcFromX(PointerEndX);
        float endArc = table.ArcFromX(PointerEndX + _scrollDist);
        float speed = _scrollDist > 0 ? _scrollDist / raw.ScrollDuration : 1;
        IntroDuration = (introArc - startArc) / speed;
        ScrollDuration = (endArc - introArc) / speed;
        _introCurve = ArcEaseCurveBuilder.Build(table, startArc, introArc, _startX, PointerEndX, raw.Smoothness);
        _scrollCurve = ArcEaseCurveBuilder.Build(table, introArc, endArc, PointerEndX, PointerEndX + _scrollDist, raw.Smoothness);
    }

    public RawChartData Raw { get; }
    public float IntroDuration { get; }
    public float ScrollDuration { get; }
    public float Duration => IntroDuration + ScrollDuration;

    /// <summary>Position of the line's moving tip, which marks the current price, this many seconds after the start.</summary>
    public Vector2 At(float seconds)
    {
        float x = seconds <= IntroDuration || _scrollDist <= 0
            ? float.Lerp(_startX, PointerEndX, _introCurve.At(seconds / IntroDuration))
            : PointerEndX + _scrollDist * _scrollCurve.At((seconds - IntroDuration) / ScrollDuration);
        return new Vector2(x, InterpolateY(x));
    }

    private float InterpolateY(float x)
    {
        float index = Math.Clamp(x / _smoothStepSize, 0, _smoothedPoints.Count - 1);
        return float.Lerp(_smoothedPoints[(int)index].Y, _smoothedPoints[(int)MathF.Ceiling(index)].Y, index % 1);
    }
}
