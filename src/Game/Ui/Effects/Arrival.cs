// Makes a counter bounce, with a sound, when something flies into it.
using Orvel.Engine.Sound;

namespace Orvel.Ui.Effects;

/// <summary>Pass <see cref="Play"/> as the callback for the moment when a flying picture, such as a gem, arrives.</summary>
/// <param name="target">Null for the sound only.</param>
public sealed class Arrival(SceneObject? target, Clip? sound = null)
{
    private readonly RisingSound? _sound = sound == null ? null : new RisingSound(sound);
    private Tween? _nod;

    public void Play()
    {
        _sound?.Play();
        _nod?.Kill();
        _nod = target is { IsAlive: true } ? target.PunchScale(0.12f, 0.16f, 6) : null;
    }
}
