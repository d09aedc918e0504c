// Plays animations when their object is created, started or shown.
namespace Orvel.Ui.Animations;

/// <summary>
/// Each lifecycle hook passes its own moment to PlayAt, which starts the given animations only if
/// that moment equals playTime.
/// </summary>
public sealed class AnimationPlayer(AnimationPlayer.PlayTime playTime, params BaseAnimation[] animations) : Component
{
    public enum PlayTime { OnActivated = 0, OnStarted = 1, OnCreated = 2 }

    protected override void OnCreated() => PlayAt(PlayTime.OnCreated);

    protected override void OnStart() => PlayAt(PlayTime.OnStarted);

    protected override void OnActivated() => PlayAt(PlayTime.OnActivated);

    private void PlayAt(PlayTime moment)
    {
        if (moment != playTime)
            return;
        // No Play is awaited, so the animations run side by side, each until it ends or Lifetime
        // is cancelled.
        foreach (BaseAnimation animation in animations)
            animation.Play(Lifetime).Forget(animation.ToString());
    }
}
