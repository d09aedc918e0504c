// Tutorial panel that compares two boards or risk levels by fading between their pictures.
using Orvel.Ui.Selection;

namespace Orvel.Tutorial;

public sealed class CrossFade(SceneObject before, SceneObject after, bool followsTap) : Component
{
    private const float Margin = 28;

    /// <param name="followsTap">Switches pictures when the tutorial's hand taps, instead of fading slowly.</param>
    public static SceneObject Build(SceneObject before, SceneObject after, bool followsTap = false)
    {
        Vector2 size = Vector2.Max(before.Size, after.Size) + new Vector2(2 * Margin);
        SurfaceLook look = Look.PopupPanel with { Top = new(0xFF6B4FE6), Rim = new(0xFFE4DCFF), Shadow = 0.7f };
        return Make.Box(look, size.X, size.Y, "Preview").With(before, after).With(new CrossFade(before, after, followsTap));
    }

    /// <summary>Builds a preview that fades between the selected option and the one that the tutorial suggests.</summary>
    public static SceneObject Compare<T>(BasePoolSelector<T> selector, Func<int, SceneObject> card) where T : BaseButtonRewardedSelectionItem =>
        Build(card(selector.SelectedIndex), card(BaseSelectionTutorial.OptionToTry(selector)!.Index), followsTap: true);

    /// <summary>A picture with the option's name below, for options that look alike.</summary>
    public static SceneObject Named(SceneObject picture, string option) => new SceneObject("Card") { Size = picture.Size + new Vector2(0, 76) }
        .With(picture.Top(0), Make.Text(option, 60, weight: 800).Bottom(24));

    protected override void OnCreated()
    {
        (float wait, float blend, float stay) = followsTap ? (1, 0.15f, 1) : (0.5f, 0.8f, 0.35f);
        UpdateImages(0);
        new Sequence()
            .Interval(wait)
            .Append(Tween.Value(0f, 1f, blend, UpdateImages).Ease(Ease.InOutSine))
            .Interval(stay)
            .Append(Tween.Value(1f, 0f, 0.15f, UpdateImages))
            .Loops(-1).Real().For(this);
    }

    private void UpdateImages(float progress)
    {
        before.Alpha = 1 - progress;
        after.Alpha = progress;
    }
}
