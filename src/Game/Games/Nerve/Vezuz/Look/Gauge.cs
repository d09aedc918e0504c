/*
 * Paints the chart's bar upwards from the origin, where negative y is up, so Level is a height
 * above the chart's foot. Setting Level asks for a repaint, and the static Paint lets the poster
 * draw the same bar without a component.
 */
namespace Orvel.Games.Nerve.Vezuz;

/// <summary>The height chart's bar, which shows how high the ball is.</summary>
internal sealed class Gauge : Graphic
{
    public static readonly Color Rising = new(0xFFA8DCFF), Won = new(0xFF9CF08A), Lost = new(0xFFFFB4C0);

    private const float HalfWidth = 54, Margin = 5, TopLineHeight = 7;

    public float Level
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    public override float Overflow => 520;

    public static void Paint(SKCanvas canvas, float level, Color color)
    {
        // Below 12 units the bar is left out. At exactly 12 its body is 7 high, just enough for
        // the darker top line.
        if (level < Margin + TopLineHeight)
            return;
        canvas.Box(-HalfWidth, -level, 2 * HalfWidth, level - Margin, color, 10);
        canvas.Box(-HalfWidth, -level, 2 * HalfWidth, TopLineHeight, color.Mix(VezuzArt.Ink, 0.22f), 3);
    }

    protected override void Paint(SKCanvas canvas, float width, float height) => Paint(canvas, Level, Color);
}
