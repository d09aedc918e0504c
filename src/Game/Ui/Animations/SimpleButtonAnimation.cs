// Shrinks a control's content on a press, for controls without a ButtonFace, which has its own press animation.
namespace Orvel.Ui.Animations;

public sealed class SimpleButtonAnimation : Component
{
    private readonly Control _control;
    private bool _wasPressed;

    /// <param name="animatable">Object that shrinks while the control is pressed, such as its text.</param>
    public SimpleButtonAnimation(Control control, SceneObject animatable)
    {
        _control = control;
        Animatable = animatable;
        control.StateChanged += Refresh;
    }

    public SceneObject Animatable { get; }
    public float OriginalScale { get; init; } = 1;
    public float TargetScale { get; init; } = 0.88f;

    /// <summary>Seconds to spring back; shrinking takes no time.</summary>
    public float Duration { get; init; } = 0.16f;

    public Feedback Feedback { get; init; } = Feedback.ButtonClickLight;

    public void PlayAnimation(float scale)
    {
        Tween.Kill(Animatable);
        if (IsActive)
            Animatable.ScaleTo(scale, Duration).Ease(Ease.OutBack, 2.5f).Real();
        else
            Animatable.Scale = new Vector2(scale);
    }

    private void Refresh()
    {
        if (_control.IsPressed == _wasPressed)
            return;
        _wasPressed = _control.IsPressed;
        if (!_wasPressed)
        {
            PlayAnimation(OriginalScale);
            return;
        }
        Tween.Kill(Animatable);
        Animatable.Scale = new Vector2(TargetScale);
        if (ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
            feedbacks.Feed(Feedback);
    }
}
