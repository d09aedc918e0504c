// One source of sound: plays a clip of its own, looped if wanted, and any number of clips once.
namespace Orvel.Engine.Sound;

public sealed class Voice
{
    private readonly Mixer _mixer = Mixer.Current;
    private int _playing;

    /// <summary>What <see cref="Play"/> plays.</summary>
    public Clip? Clip { get; set; }

    /// <summary>The speed: 2 is an octave higher and half as long. Also heard by a loop that already plays.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>How much of its loudness a clip keeps. Also heard by a loop that already plays.</summary>
    public float Volume { get; set; } = 1;

    public bool Loop { get; set; }
    public bool IsPlaying => _playing > 0;

    public void Play()
    {
        Stop();
        if (Clip != null)
            _mixer.Start(this, Clip, Loop);
    }

    /// <summary>Plays a clip once over whatever this voice plays.</summary>
    public void PlayOneShot(Clip clip) => _mixer.Start(this, clip, loop: false);

    public void Stop() => _mixer.Stop(this);

    internal void Begin() => _playing++;

    internal void End() => _playing--;
}
