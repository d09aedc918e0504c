// How a counter greets what flies into it: a nod, and a sound that climbs while more keep coming.
using Orvel.Engine.Sound;

namespace Orvel.Ui.Effects;

/// <summary>Its <see cref="Play"/> is given to a flight as its end. It leaves the target's other motions alone.</summary>
/// <param name="target">What nods; nothing with null.</param>
public sealed class Arrival(SceneObject? target, Clip? sound = null)
{
    private readonly Climb? _sound = sound == null ? null : new Climb(sound);
    private Tween? _nod;

    public void Play()
    {
        _sound?.Play();
        _nod?.Kill();
        _nod = target is { IsAlive: true } ? target.PunchScale(0.12f, 0.16f, 6) : null;
    }
}
