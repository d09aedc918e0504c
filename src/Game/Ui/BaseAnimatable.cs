// Base class of components with optional animations for appearing and disappearing.
namespace Orvel.Ui;

public abstract class BaseAnimatable : OrvelBehaviour
{
    public BaseAnimation? InAnimation { get; set; }
    public BaseAnimation? OutAnimation { get; set; }

    public bool AnimateIn => InAnimation != null;
    public bool AnimateOut => OutAnimation != null;

    /// <summary>Completes when the animation ends or is cancelled.</summary>
    public Task PlayInAnimationAsync(CancellationToken token = default) => PlayAsync(InAnimation, token);

    public Task PlayOutAnimationAsync(CancellationToken token = default) => PlayAsync(OutAnimation, token);

    private static async Task PlayAsync(BaseAnimation? animation, CancellationToken token)
    {
        if (animation == null)
            return;
        try
        {
            await animation.Play(token);
        }
        catch (OperationCanceledException)
        {
        }
    }
}
