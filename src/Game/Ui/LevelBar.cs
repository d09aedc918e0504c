// The player's level on a star, in a ring that fills up towards the next level.
namespace Orvel.Ui;

/// <summary>
/// Animates the parts of a level display that Build assembles and attaches the bar to. Show sets
/// the text at once and lets the ring glide to its new value. It doesn't detect a level change, so
/// callers start AnimateLevelUp themselves.
/// </summary>
public sealed class LevelBar : Component
{
    private Ring _ring = null!;
    private SceneObject _star = null!;
    private Label _number = null!;
    private Label? _nextNumber;

    /// <param name="isRangeLevelBar">Also shows the next level, on a smaller star.</param>
    public static SceneObject Build(bool isRangeLevelBar = false)
    {
        SceneObject level = Make.Level(1, 0);
        var bar = new LevelBar { _ring = level.Find<Ring>()!, _star = level.Child("Star")!, _number = level.Child("Number")!.Require<Label>() };
        if (isRangeLevelBar)
        {
            SceneObject nextNumber = Make.Text("2", 26, weight: 800, outline: 4).Named("NextNumber");
            bar._nextNumber = level.Add(Make.Icon("star-empty", 48).Pin(1, 0, -16, 10).With(nextNumber)).Find<Label>();
        }
        return level.With(bar);
    }

    public void Show(int level, float progress)
    {
        // Without a second label the number gets a caption; with one, level 4 shows as 4 and 5.
        _number.Text = _nextNumber == null ? Text("LEVEL", level) : level.ToString();
        _nextNumber?.Text = (level + 1).ToString();
        // Stops a fill that is still running; the new one starts wherever the ring stands.
        Tween.Kill(_ring);
        Tween.Value(_ring.Value, progress, 0.2f, value => _ring.Value = value).Ease(Ease.OutSine).For(_ring);
    }

    public void AnimateLevelUp()
    {
        // Completing the old punches first keeps repeated calls from adding up.
        Tween.Kill(_star, complete: true);
        _star.PunchScale(0.5f, 1, 5, 0.5f).Ease(Ease.OutCubic);
        _star.PunchRotation(-30, 0.6f, 5, 0.5f).Ease(Ease.OutCubic);
    }
}
