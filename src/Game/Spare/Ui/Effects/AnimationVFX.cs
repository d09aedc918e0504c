// An effect that is a posed figure: its state "Play" is shown once.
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
