// Builds the indicators for loading and progress.
namespace Orvel.Ui.Kit;

public static partial class Make
{
    public static SceneObject Spinner(float size = 120) => new("Spinner")
    {
        Size = new Vector2(size),
        Components = { new Ring { Value = 0.72f, DegreesPerSecond = 300, Color = Look.Bright } },
    };

    /// <summary>Shows time or progress, from 0 to 1, as a ring that fills clockwise.</summary>
    public static SceneObject ProgressRing(float value = 0, float size = 160, Color? color = null, float thickness = 0) => new("Ring")
    {
        Size = new Vector2(size),
        Components = { new Ring { Value = value, Color = color ?? Look.Bright, Thickness = thickness } },
    };
}
