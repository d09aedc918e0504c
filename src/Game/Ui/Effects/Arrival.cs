// Makes a counter bounce, with a sound, when a flying gem reaches it.
using Orvel.Engine.Sound;

namespace Orvel.Ui.Effects;

/// <param name="target">The object that bounces; null plays only the sound.</param>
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
