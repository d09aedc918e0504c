// A sound that comes again and again, and climbs while it does: gems that arrive, an amount that counts up.
using Orvel.Engine.Sound;

namespace Orvel.Services.Feedbacks;

/// <param name="interval">Seconds between two notes at least.</param>
public sealed class Climb(Clip clip, float interval = 0.06f)
{
    /// <summary>Higher would be shrill: from here it falls back a little and climbs again.</summary>
    public const int HighestNote = 8;

    private const float Rest = 0.5f;

    private double _last = -Rest;
    private int _note;

    public void Play()
    {
        double passed = Time.Real - _last;
        if (passed < interval)
            return;
        _note = passed >= Rest ? 0 : _note < HighestNote ? _note + 1 : HighestNote - 3;
        _last = Time.Real;
        Sounds.Play(clip, Sounds.Step(_note));
    }
}
