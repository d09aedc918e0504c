// The marks on the giraffe's neck, the paint that rises behind them, and the garland that hangs at the height of the target.
using Orvel.Play.Popups;

namespace Orvel.Games.Nerve.Vezuz;

public sealed class HeightChart : Component
{
    /// <summary>The height of x0: the top of the resting ball, which is measured as a child is.</summary>
    public const float Foot = -128;

    // Most flights end low, so the low numbers get the most room.
    private const float HeightOfOne = 104, Height = 428, Bend = 0.8f, MarkDistance = 40;

    private static readonly float[] s_marks = [1, 1.5f, 2, 3, 5, 10, 20, 30, 50, 100, 200, 500, 1000];

    private readonly SceneObject _marks = new("Marks"), _target = new("TargetLine"), _tag = VezuzArt.Part("tag");
    private readonly Label _multiplier, _win;
    private float _top = 10, _shown;

    private HeightChart() => _tag.With(Line(52, SKColors.White, 5, 26).Out(out _multiplier), Line(36, Look.Brown, 0, -28).Out(out _win));

    internal Garland Garland { get; private set; } = null!;
    internal Gauge Gauge { get; } = new();

    public static SceneObject Build()
    {
        var chart = new HeightChart();
        chart._target.At(0, Foot).With(Garland.Build().Out(out Garland garland), chart._tag.At(Giraffe.NeckX - 166, 0));
        chart.Garland = garland;
        return new SceneObject("Chart").With(chart).With(new SceneObject("Gauge") { Size = Vector2.Zero }.With(chart.Gauge).At(Giraffe.NeckX, Foot), chart._marks, chart._target);
    }

    /// <summary>Above the foot. What lies beyond the chart stays just over its end.</summary>
    public float HeightOf(float value) => value <= 1
        ? HeightOfOne * Math.Max(0, value)
        : HeightOfOne + (Height - HeightOfOne) * Math.Min(1.15f, MathF.Pow(MathF.Log(value, _top), Bend));

    public float ValueAt(float height) => height <= HeightOfOne
        ? height / HeightOfOne
        : MathF.Pow(_top, MathF.Pow((height - HeightOfOne) / (Height - HeightOfOne), 1 / Bend));

    public void Setup(float top)
    {
        _top = top;
        foreach (SceneObject mark in _marks.Children.ToList())
            mark.Destroy();
        float taken = float.NegativeInfinity;
        foreach (float value in s_marks.Where(mark => HeightOf(mark) < Height - MarkDistance).Append(top))
        {
            if (HeightOf(value) - taken < MarkDistance)
                continue;
            taken = HeightOf(value);
            _marks.Add(Make.Text($"x{value:0.##}", value < 100 ? 38 : 32, VezuzArt.Ink, weight: 800).At(Giraffe.NeckX - 6, Foot + taken).With(VezuzArt.Part("notch").At(54, 0)));
        }
        MoveTarget();
    }

    public void ShowTarget(float target, long win)
    {
        (_multiplier.Text, _win.Text) = ($"X{target:0.##}", RoundPopup.Short(win));
        if (target == _shown)
            return;
        _shown = target;
        MoveTarget();
    }

    private static SceneObject Line(float size, Color color, float outline, float y)
    {
        SceneObject line = Make.Text("", size, color, weight: 800, outline: outline, outlineColor: Look.Brown).At(-12, y);
        (line.Size, line.Require<Label>().AutoShrink) = (new Vector2(156, 60), true);
        return line;
    }

    private void MoveTarget()
    {
        Tween.Kill(_target);
        _target.MoveYTo(Foot + HeightOf(_shown), 0.2f).Ease(Ease.OutBack);
    }
}
