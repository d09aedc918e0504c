// Animates the margins of an object that is stretched over its parent.
namespace Orvel.Ui.Layout;

public static partial class RectTransformTweenExtensions
{
    /// <summary>
    /// The four tweens run at the same time on the same margins, which works only because each of
    /// them writes back the other three sides as it finds them.
    /// </summary>
    public static Sequence TweenStretchMargins(this SceneObject rect, float left, float right, float top, float bottom, float duration) => new Sequence()
        .Join(rect.TweenLeft(left, duration))
        .Join(rect.TweenRight(right, duration))
        .Join(rect.TweenTop(top, duration))
        .Join(rect.TweenBottom(bottom, duration))
        .For(rect);

    /// <summary>
    /// Reads the margins again at each step and replaces only Left, since a copy from the start
    /// would undo changes to the other sides. The start value, however, is read once, when this
    /// method is called.
    /// </summary>
    public static Tween TweenLeft(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Left, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Left = now })).For(rect);

    public static Tween TweenRight(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Right, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Right = now })).For(rect);

    public static Tween TweenTop(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Top, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Top = now })).For(rect);

    public static Tween TweenBottom(this SceneObject rect, float value, float duration) =>
        Tween.Value(rect.GetStretchMargins().Bottom, value, duration, now => rect.SetStretchMargins(rect.GetStretchMargins() with { Bottom = now })).For(rect);
}
