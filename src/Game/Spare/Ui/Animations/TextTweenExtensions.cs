// Animates the font size of a label.
namespace Orvel.Ui.Animations;

public static class TextTweenExtensions
{
    public static Tween TweenFontSize(this Label target, float endValue, float duration) =>
        Tween.Value(target.Size, endValue, duration, size => target.Size = size).For(target);
}
