// The player's level on its star, and how far the next one is.
using Orvel.Engine.Animation;
using Orvel.Ui.Kit;

namespace Orvel.Ui;

public sealed class LevelBar : Component
{
    private ProgressBar _bar = null!;
    private SceneObject _star = null!;
    private Label _number = null!;

    public static SceneObject Build(float width = 364)
    {
        SceneObject level = Make.Level(1, 0, width);
        var bar = new LevelBar { _bar = level.Find<ProgressBar>()!, _star = level.Child("Star")!, _number = level.Child("Number")!.Require<Label>() };
        return level.With(bar);
    }

    public void Show(int level, float progress)
    {
        _number.Text = level.ToString();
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
