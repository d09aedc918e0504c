// Where space is narrow, turns a text to run upwards and changes its font size.
namespace Orvel.Ui.Widgets;

/// <summary>
/// Turns the width of ReferenceRect into one share from 0 to 1 that sets both the angle of
/// TargetRect and the font size of Text. It doesn't watch the width, so Apply must be called again
/// after a change.
/// </summary>
public sealed class WidthDrivenRotation : Component
{
    public SceneObject? ReferenceRect { get; init; }
    public SceneObject? TargetRect { get; init; }
    public float WidthAtMin { get; init; } = 200;
    public float WidthAtMax { get; init; } = 800;
    public float AngleAtMinWidth { get; init; } = 90;
    public float AngleAtMaxWidth { get; init; }
    public int MinFontSize { get; init; } = 14;
    public int MaxFontSize { get; init; } = 36;
    public bool Inverse { get; init; }
    public Curve Response { get; init; } = Curve.Through(Vector2.Zero, Vector2.One);

    /// <summary>Optional label whose font size changes with the rotation.</summary>
    public Label? Text { get; init; }

    public void Apply()
    {
        if (ReferenceRect == null || TargetRect == null)
        {
            Log.Error(ReferenceRect == null ? "Reference rect is not set in WidthDrivenRotation." : "Target rect is not set in WidthDrivenRotation.");
            return;
        }
        float span = WidthAtMax - WidthAtMin;
        // Equal limits would divide by zero, so they give 0. With limits 200 and 800, a width of
        // 500 gives 0.5.
        float share = span == 0 ? 0 : Math.Clamp((ReferenceRect.Width - WidthAtMin) / span, 0, 1);
        // Inverse flips the share before the curve; the second clamp keeps an overshooting curve
        // within the end values.
        share = Math.Clamp(Response.At(Inverse ? 1 - share : share), 0, 1);
        // With the defaults, a final share of 0.5 gives 45 degrees and font size 25.
        TargetRect.Rotation = AngleAtMinWidth + (AngleAtMaxWidth - AngleAtMinWidth) * share;
        if (Text != null)
            Text.Size = MathF.Round(MinFontSize + (MaxFontSize - MinFontSize) * share);
    }
}
