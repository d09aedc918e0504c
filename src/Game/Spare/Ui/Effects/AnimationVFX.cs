// A visual effect that plays the "Play" state of an animated figure once.
namespace Orvel.Ui.Effects;

public sealed class AnimationVFX(PoseAnimator animator) : VFX
{
    public const string PlayTrigger = "Play";

    protected override Sequence CreateSequence()
    {
        animator.SetTrigger(PlayTrigger);
        return new Sequence().Interval(animator.Length(PlayTrigger));
    }
}
