// A sound source with one main clip, which can play other clips on top.
namespace Orvel.Engine.Sound;

public sealed class Voice
{
    private readonly Mixer _mixer = Mixer.Current;
    private int _playing;

    public Clip? Clip { get; set; }

    /// <summary>Playback speed: 2 is an octave higher and half as long. Of the sounds already playing, only loops follow a change.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>1 is the clip's own loudness. Of the sounds already playing, only loops follow a change.</summary>
    public float Volume { get; set; } = 1;

    public bool Loop { get; set; }
    public bool IsPlaying => _playing > 0;

    public void Play()
    {
        Stop();
        if (Clip != null)
            _mixer.Start(this, Clip, Loop);
    }

    /// <summary>Plays a clip once, on top of whatever this voice is playing.</summary>
    public void PlayOneShot(Clip clip) => _mixer.Start(this, clip, loop: false);

    public void Stop() => _mixer.Stop(this);

    internal void Begin() => _playing++;

    internal void End() => _playing--;
}
