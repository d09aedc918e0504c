// A sound that comes again and again, and climbs while it does: gems that arrive, an amount that counts up.
using Orvel.Engine.Sound;

namespace Orvel.Services.Feedbacks;

/// <param name="interval">Seconds between two notes at least.</param>
/// <param name="notes">After so many notes it stays where it is.</param>
public sealed class Climb(Clip clip, float interval = 0.06f, int notes = 10)
{
    private const float Rest = 0.5f;

    private double _last = -Rest;
    private int _note;

    public void Play()
    {
        double passed = Time.Real - _last;
        if (passed < interval)
            return;
        _note = passed >= Rest ? 0 : Math.Min(_note + 1, notes);
        _last = Time.Real;
        Sounds.Play(clip, Sounds.Step(_note));
    }
}
