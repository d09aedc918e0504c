// Plays animations when their object is created, started or activated, as `PlayTime` says.
namespace Orvel.Ui.Animations;

public sealed class AnimationPlayer(AnimationPlayer.PlayTime playTime, params BaseAnimation[] animations) : Component
{
    private CancellationTokenSource? _playing;

    public enum PlayTime { OnActivated = 0, OnStarted = 1, OnCreated = 2 }

    protected override void OnCreated() => PlayAt(PlayTime.OnCreated);

    protected override void OnStart() => PlayAt(PlayTime.OnStarted);

    protected override void OnActivated() => PlayAt(PlayTime.OnActivated);

    // Stop animations here: they restart on activation, so endless ones would pile up.
    protected override void OnDeactivated()
    {
        if (playTime == PlayTime.OnActivated)
            _playing?.Cancel();
    }

    protected override void OnDestroyed() => _playing?.Cancel();

    private void PlayAt(PlayTime moment)
    {
        if (moment != playTime)
            return;
        _playing = new CancellationTokenSource();
        foreach (BaseAnimation animation in animations)
            animation.Play(_playing.Token).Forget(animation.ToString());
    }
}
