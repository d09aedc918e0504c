// The margins of a rect that is stretched over its parent, and their motions.
namespace Orvel.Ui.Layout;

public readonly record struct StretchMargins(float Left, float Right, float Top, float Bottom);

public static class RectTransformTweenExtensions
{
    public static StretchMargins GetStretchMargins(this SceneObject rect)
    {
        Vector2 min = rect.Position - rect.Pivot * rect.Size, max = min + rect.Size;
        return new StretchMargins(min.X, -max.X, -max.Y, min.Y);
    }

    public static void SetStretchMargins(this SceneObject rect, StretchMargins margins)
    {
        var min = new Vector2(margins.Left, margins.Bottom);
        rect.Size = new Vector2(-margins.Right, -margins.Top) - min;
        rect.Position = min + rect.Pivot * rect.Size;
    }

    public static Sequence TweenStretchMargins(this SceneObject rect, float left, float right, float top, float bottom, float duration) => new Sequence()
        .Join(rect.TweenLeft(left, duration))
        .Join(rect.TweenRight(right, duration))
        .Join(rect.TweenTop(top, duration))
        .Join(rect.TweenBottom(bottom, duration))
        .For(rect);

    public static Tween TweenLeft(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Left, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Left = now })).For(rect);

    public static Tween TweenRight(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Right, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Right = now })).For(rect);

    public static Tween TweenTop(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Top, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Top = now })).For(rect);

    public static Tween TweenBottom(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Bottom, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Bottom = now })).For(rect);
}
