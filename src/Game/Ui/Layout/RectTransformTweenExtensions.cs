// Reads and sets the margins between a stretched rect and its parent, so that tweens can animate them.
namespace Orvel.Ui.Layout;

public readonly record struct StretchMargins(float Left, float Right, float Top, float Bottom);

public static partial class RectTransformTweenExtensions
{
    public static StretchMargins GetStretchMargins(this SceneObject rect)
    {
        Vector2 min = rect.Position - rect.Pivot * rect.Size;
        Vector2 max = min + rect.Size;
        return new StretchMargins(min.X, -max.X, -max.Y, min.Y);
    }

    public static void SetStretchMargins(this SceneObject rect, StretchMargins margins)
    {
        var min = new Vector2(margins.Left, margins.Bottom);
        rect.Size = new Vector2(-margins.Right, -margins.Top) - min;
        rect.Position = min + rect.Pivot * rect.Size;
    }
}
