// The kit's ways to tell something: toasts, bubbles and signs of waiting.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    /// <summary>A short message over the screen.</summary>
    public static SceneObject Toast(string text, string? icon = null, float width = 860)
    {
        SceneObject toast = Box(Look.Toast, width, 116, "Toast");
        if (icon != null)
            toast.Add(Icon(icon, 72).Left(30));
        SceneObject label = Paragraph(text, 0, 0, 36, SKColors.White, icon == null ? Align.Center : Align.Left).Named("Text").Stretch(icon == null ? 36 : 122, 8, 36, 8);
        return toast.With(label);
    }

    /// <summary>A speech bubble whose point touches something; the point sits so far from the left edge, at the top or the bottom.</summary>
    public static SceneObject Bubble(string text, float width = 560, float height = 150, float point = 280, bool pointsUp = false) => new("Bubble")
    {
        Size = new Vector2(width, height),
        Components = { new BubbleBody { Point = point, PointsUp = pointsUp } },
        Children = { Paragraph(text, 0, 0, 36, new(0xFF3A2A86)).Named("Text").Stretch(30, 14, 30, 14) },
    };

    /// <summary>Turns while something is on its way.</summary>
    public static SceneObject Spinner(float size = 120) => new("Spinner")
    {
        Size = new Vector2(size),
        Components = { new Ring { Value = 0.72f, DegreesPerSecond = 300, Color = Look.Bright } },
    };

    /// <summary>Time or progress as a ring that fills clockwise.</summary>
    public static SceneObject ProgressRing(float value = 0, float size = 160, Color? color = null, float thickness = 0) => new("Ring")
    {
        Size = new Vector2(size),
        Components = { new Ring { Value = value, Color = color ?? Look.Bright, Thickness = thickness } },
    };
}
