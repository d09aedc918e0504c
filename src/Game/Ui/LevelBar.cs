// The player's level on its star, and how far the next one is.
namespace Orvel.Ui;

public sealed class LevelBar : Component
{
    private ProgressBar _bar = null!;
    private SceneObject _star = null!;
    private Label _number = null!;
    private Label? _nextNumber;

    /// <param name="isRangeLevelBar">The next level waits on an empty star at the bar's end.</param>
    public static SceneObject Build(float width = 364, bool isRangeLevelBar = false)
    {
        SceneObject level = Make.Level(1, 0, width);
        var bar = new LevelBar { _bar = level.Find<ProgressBar>()!, _star = level.Child("Star")!, _number = level.Child("Number")!.Require<Label>() };
        if (isRangeLevelBar)
            bar._nextNumber = level.Add(Make.Icon("star-empty", 96).Right(-4, 3).With(Make.Text("2", 38, Look.Quiet, 800).Named("NextNumber"))).Find<Label>();
        return level.With(bar);
    }

    public void Show(int level, float progress)
    {
        _number.Text = _nextNumber == null ? Text("LEVEL", level) : level.ToString();
        _nextNumber?.Text = (level + 1).ToString();
        Tween.Kill(_bar);
        _bar.MoveTo(progress, 0.2f).Ease(Ease.OutSine);
    }

    public void AnimateLevelUp()
    {
        Tween.Kill(_star, complete: true);
        _star.PunchScale(0.5f, 1, 5, 0.5f).Ease(Ease.OutCubic);
        _star.PunchRotation(-30, 0.6f, 5, 0.5f).Ease(Ease.OutCubic);
    }
}
