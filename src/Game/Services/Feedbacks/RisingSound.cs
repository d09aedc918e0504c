// A repeating sound that rises in pitch, for example while an amount counts up.
using Orvel.Engine.Sound;

namespace Orvel.Services.Feedbacks;

/// <param name="interval">Minimum seconds between two notes.</param>
public sealed class RisingSound(Clip clip, float interval = 0.06f)
{
    /// <summary>After this many notes, only the top four repeat: higher ones would sound shrill.</summary>
    public const int HighestNote = 8;

    private const float SecondsUntilReset = 0.5f;

    private double _lastPlayed = -SecondsUntilReset;
    private int _note;

    public void Play()
    {
        double elapsed = Time.Real - _lastPlayed;
        if (elapsed < interval)
            return;
        if (elapsed >= SecondsUntilReset)
            _note = 0;
        else if (_note < HighestNote)
            _note++;
        else
            _note = HighestNote - 3;
        _lastPlayed = Time.Real;
        Sounds.Play(clip, Sounds.Step(_note));
    }
}
