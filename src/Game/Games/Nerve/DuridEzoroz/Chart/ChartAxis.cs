/*
 * Draws the chart's percent lines, spaced to suit the zoom. RebuildIndicators resets the pool,
 * then GetMarks chooses a round step and yields labels symmetrical around zero. Each label
 * configures one pooled line at percent times scale, so scale means canvas units per percent and
 * must be above zero.
 */
using Orvel.Ui.Pooling;

namespace Orvel.Games.Nerve.DuridEzoroz;

public enum Sign { Negative = 0, Neutral = 1, Positive = 2 }

/// <summary>Horizontal lines across the price chart, labelled in percent.</summary>
public sealed class ChartAxis : Component
{
    private const int MinIndicatorHeight = 40, MaxVisibleIndicators = 5, MaxIndicators = 500;

    private static readonly int[] s_niceIndicatorSteps = [1, 2, 5, 10, 20, 25, 50, 100, 200, 250, 500, 1000];

    private ObjectPool<ChartIndicator>? _indicatorPool;

    /// <summary>
    /// Takes the first step that is large enough, so the list must stay ascending. Beyond 1000 it
    /// rounds up to whole hundreds: 1001 gives 1100.
    /// </summary>
    public static int CalculateNiceStep(int minStep) => s_niceIndicatorSteps.FirstOrDefault(step => step >= minStep, (minStep + 99) / 100 * 100);

    /// <summary>Labels of the chart's horizontal lines: price changes in percent, from top to bottom.</summary>
    public static IEnumerable<int> GetMarks(long maxPercent, float scale, float height)
    {
        // At height 600 and scale 2, lines need 120 units, or 60 percent, so the step is 100. A
        // maxPercent of 250 then gives three marks per side, from 300 to -300.
        int step = CalculateNiceStep((int)MathF.Ceiling(Math.Max(height / MaxVisibleIndicators, MinIndicatorHeight) / scale));
        int marksPerSide = (int)MathF.Ceiling(Math.Max(maxPercent, height / 2 / scale) / step);
        return Enumerable.Range(0, 2 * marksPerSide + 1).Select(i => (marksPerSide - i) * step);
    }

    public void RebuildIndicators(long maxPercent, float scale)
    {
        // Created on first use, because the pool needs the scene object as parent.
        _indicatorPool ??= new ObjectPool<ChartIndicator>(ChartIndicator.Build, Object, 0, MaxIndicators);
        _indicatorPool.ResetPool();
        foreach (int percent in GetMarks(maxPercent, scale, ChartWindow.Height))
            _indicatorPool.GetObject()!.Configure(percent, percent * scale);
    }
}

public sealed class ChartIndicator(Label label, Graphic rule) : Component
{
    public static SceneObject Build()
    {
        SceneObject text = Make.Text("", 34, weight: 800, align: Align.Right).At(-24, 0).Out(out Label label);
        SceneObject line = Make.Box(SurfaceLook.Plain(SKColors.White), ChartWindow.Width, 3, "Rule").At(ChartWindow.Width / 2, 0).Out(out Surface rule);
        return new SceneObject("Indicator").With(line, text).With(new ChartIndicator(label, rule));
    }

    /// <summary>
    /// Lines are reused, so everything that depends on the percentage is set again, including the
    /// zero line's extra thickness.
    /// </summary>
    public void Configure(int percent, float y)
    {
        Object.Position = new Vector2(0, y);
        label.Text = $"{percent}%";
        label.Color = TraderArt.Neon(TraderArt.SignOf(percent));
        rule.Color = label.Color.Fade(percent == 0 ? 0.75f : 0.16f);
        rule.Object.Size = rule.Object.Size with { Y = percent == 0 ? 5 : 3 };
    }
}
