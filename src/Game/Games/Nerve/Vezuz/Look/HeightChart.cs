// The height chart on the giraffe's neck, with a garland at the player's target.
using Orvel.Play.Popups;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Turns multipliers into heights and back, and draws the marks, the bar and the target line on
/// that one scale. Setup chooses the scale for a board, and ShowTarget then moves the garland and
/// its tag within it.
/// </summary>
public sealed class HeightChart : Component
{
    /// <summary>Y of the chart's zero, level with the top of the resting ball.</summary>
    public const float Foot = -128;

    // Heights of 1x and the highest multiplier; LogExponent gives low multipliers more room between them.
    private const float HeightOfOne = 104, HeightOfTop = 428, LogExponent = 0.8f;
    private const float MinMarkDistance = 40;

    /// <summary>
    /// Must stay in ascending order, because Setup measures the gap from the last mark that it
    /// kept.
    /// </summary>
    private static readonly float[] s_marks = [1, 1.5f, 2, 3, 5, 10, 20, 30, 50, 100, 200, 500, 1000];

    private readonly SceneObject _marks = new("Marks");
    private readonly SceneObject _targetLine = new("TargetLine");
    private readonly SceneObject _tag = VezuzArt.Part("tag");
    private readonly Label _multiplier, _win;
    private float _top = 10, _target;

    private HeightChart() => _tag.With(
        BuildTagText(52, SKColors.White, outline: 5, y: 26).Out(out _multiplier),
        BuildTagText(36, Look.Brown, outline: 0, y: -28).Out(out _win));

    internal Garland Garland { get; private set; } = null!;
    internal Gauge Gauge { get; } = new();

    public static SceneObject Build()
    {
        var chart = new HeightChart();
        // Garland and tag hang on the same object, so MoveTarget moves both with one tween.
        chart._targetLine.At(0, Foot).With(Garland.Build().Out(out Garland garland), chart._tag.At(Giraffe.NeckX - 166, 0));
        chart.Garland = garland;
        return new SceneObject("Chart").With(chart).With(
            new SceneObject("Gauge") { Size = Vector2.Zero }.With(chart.Gauge).At(Giraffe.NeckX, Foot),
            chart._marks,
            chart._targetLine);
    }

    /// <summary>Height of a multiplier above the chart's foot; any beyond the chart's range are just above its top.</summary>
    public float HeightOf(float value) => value <= 1
        ? HeightOfOne * Math.Max(0, value)
        : HeightOfOne + (HeightOfTop - HeightOfOne) * Math.Min(1.15f, MathF.Pow(MathF.Log(value, _top), LogExponent));

    /// <summary>
    /// Inverse of HeightOf as long as its cap of 1.15 doesn't apply. With a top of 10, height 266
    /// is half way between 104 and 428: 0.5 to the power of 1.25 is 0.42, and 10 to the power of
    /// 0.42 is about 2.63.
    /// </summary>
    public float ValueAt(float height) => height <= HeightOfOne
        ? height / HeightOfOne
        : MathF.Pow(_top, MathF.Pow((height - HeightOfOne) / (HeightOfTop - HeightOfOne), 1 / LogExponent));

    public void Setup(float top)
    {
        // Set this first, since HeightOf uses it as the base of its logarithm for the marks below.
        // It must be greater than 1.
        _top = top;
        // Loops over a copy, because destroying a mark may change the list of children.
        foreach (SceneObject mark in _marks.Children.ToList())
            mark.Destroy();
        float lastHeight = float.NegativeInfinity;
        // Leaves out marks within 40 of the top, so that the top's own label, added last, has
        // room. With a top of 10 this gives x1, x1.5, x2, x3, x5 and x10.
        foreach (float value in s_marks.Where(mark => HeightOf(mark) < HeightOfTop - MinMarkDistance).Append(top))
        {
            // With a top of 100, x2 would stand only about 25 above x1.5, so it is skipped.
            if (HeightOf(value) - lastHeight < MinMarkDistance)
                continue;
            lastHeight = HeightOf(value);
            _marks.Add(Make.Text($"x{value:0.##}", value < 100 ? 38 : 32, VezuzArt.Ink, weight: 800).At(Giraffe.NeckX - 6, Foot + lastHeight)
                .With(VezuzArt.Part("notch").At(54, 0)));
        }
        // The target is the same, but its height has changed with the scale.
        MoveTarget();
    }

    public void ShowTarget(float target, long win)
    {
        _multiplier.Text = $"X{target:0.##}";
        _win.Text = RoundPopup.Short(win);
        // The texts are set before this check, because the win also changes with the bet while the
        // target stays.
        if (target == _target)
            return;
        _target = target;
        MoveTarget();
    }

    private static SceneObject BuildTagText(float size, Color color, float outline, float y)
    {
        SceneObject line = Make.Text("", size, color, weight: 800, outline: outline, outlineColor: Look.Brown).At(-12, y);
        // Gives AutoShrink a fixed box to fit long numbers into.
        line.Size = new Vector2(156, 60);
        line.Require<Label>().AutoShrink = true;
        return line;
    }

    private void MoveTarget()
    {
        // Stops a move that is still running, which would otherwise pull the line towards the old
        // target.
        Tween.Kill(_targetLine);
        _targetLine.MoveYTo(Foot + HeightOf(_target), 0.2f).Ease(Ease.OutBack);
    }
}
