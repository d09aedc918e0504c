// What flies: a figure with four states, an engine that sings higher as the number climbs, and a bang.
using Orvel.Engine.Sound;

namespace Orvel.Games.Nerve;

public enum CrashCharacterState { Idle = 0, Fly = 1, Win = 2, Explode = 3 }

public class CrashCharacter : BaseCharacter
{
    private const float FlyVolume = 0.2f, ExplosionVolume = 0.3f;

    private readonly Voice _engine = new() { Loop = true, Volume = FlyVolume };

    /// <summary>Has a pose for each state, by its name.</summary>
    public PoseAnimator Animator { get; } = new();

    public required Clip FlySound { get; init; }
    public required Clip ExplosionSound { get; init; }
    public CrashCharacterState State { get; private set; }

    public virtual void SetState(CrashCharacterState state)
    {
        State = state;
        (_engine.Clip, _engine.Pitch) = (FlySound, 1);
        _engine.Stop();
        if (state == CrashCharacterState.Explode)
            Sounds.Play(ExplosionSound, volume: MathF.Sqrt(ExplosionVolume));
        Animator.SetTrigger(state.ToString());
    }

    /// <param name="progress">The way to the last phase, from 0 to 1.</param>
    public virtual void SetCharacterColor(Color color, float progress) => _engine.Pitch = 0.85f + 1.1f * MathF.Sqrt(progress);

    // The player may switch the sound on or off in the middle of a flight.
    protected override void OnUpdate()
    {
        if (State != CrashCharacterState.Fly || !GameManager.Instance.Account.Sound)
            _engine.Stop();
        else if (!_engine.IsPlaying)
            _engine.Play();
    }

    protected override void OnDeactivated()
    {
        _engine.Stop();
        base.OnDeactivated();
    }
}
