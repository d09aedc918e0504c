// Makes a counter react when something flies into it: it bounces, with a sound that rises in pitch while more objects keep arriving.
using Orvel.Engine.Sound;

namespace Orvel.Ui.Effects;

/// <summary>Pass <see cref="Play"/> as the completion callback of a picture that flies to the target.</summary>
/// <param name="target">The object that bounces, or null for the sound only.</param>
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
