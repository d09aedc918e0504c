// The flying character of a crash game, with a pose for each state.
using Orvel.Engine.Sound;

namespace Orvel.Games.Nerve;

public enum CrashCharacterState { Idle = 0, Fly = 1, Win = 2, Explode = 3 }

public class CrashCharacter : BaseCharacter
{
    private const float FlyVolume = 0.2f, ExplosionVolume = 0.3f;

    /// <summary>Needs one pose for each <see cref="CrashCharacterState"/>, with the same name.</summary>
    public PoseAnimator Animator { get; } = new();

    public required Clip FlySound { get; init; }
    public required Clip ExplosionSound { get; init; }
    public CrashCharacterState State { get; private set; }

    public virtual void SetState(CrashCharacterState state)
    {
        State = state;
        if (state == CrashCharacterState.Fly)
            Sounds.Loop(FlySound, volume: FlyVolume);
        else
            Sounds.Stop(FlySound);
        if (state == CrashCharacterState.Explode)
            Sounds.Play(ExplosionSound, volume: ExplosionVolume);
        Animator.SetTrigger(state.ToString());
    }

    protected override void OnDeactivated()
    {
        Sounds.Stop(FlySound);
        base.OnDeactivated();
    }
}
