// Plays sounds on the sound device: each on a stream of its own, which SDL resamples and mixes.
// Sounds take their time by the game's clock, so that a game behaves the same where there is no device.
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Sound;

public sealed unsafe class Mixer : IDisposable
{
    /// <summary>More sounds at once are only noise: for a further one the one that has faded most goes silent.</summary>
    private const int MostHeard = 32;

    /// <summary>A crowd is no louder than so many: each further sound is softer, if it isn't long enough to stand out.</summary>
    private const float FullCrowd = 4, LongestInCrowd = 1;

    /// <summary>A clip that starts again this soon after itself would only be harsher: the second one plays unheard.</summary>
    private const double ClosestRepeat = 0.03;

    /// <summary>Whatever is stopped or held fades out within this time, so that nothing ends with a click.</summary>
    private const float FadeTime = 0.2f;

    /// <summary>So many seconds, or this share of a longer clip, may pass until it is rendered: any later it stays silent.</summary>
    private const float LatestStart = 0.1f, LatestShare = 0.2f;

    private readonly List<Sounding> _sounding = [];
    private readonly Stack<Sounding> _spare = new();
    private SoundDevice? _device;
    private float _loudness = 1, _holdTime = FadeTime;
    private bool _held;

    public Mixer() => Runtime.Current.Loop.Ticked += Tick;

    public static Mixer Current => Runtime.Get<Mixer>();

    /// <summary>Holds every sound where it is until this is taken back: a full-screen ad is up.</summary>
    public bool Paused { get; set; }

    public bool HasDevice => _device != null;

    /// <summary>How many sounds play, heard or not.</summary>
    public int Playing => _sounding.Count(static one => !one.IsEnding);

    /// <summary>How many sounds the device has.</summary>
    public int Heard { get; private set; }

    /// <summary>Whoever runs the game lends it the sound device, at any time; without one everything goes on silently.</summary>
    public void Use(SoundDevice device)
    {
        _device = device;
        // The last game may have left it silent.
        SDL_SetAudioDeviceGain(device.Id, _loudness);
        SDL_ResumeAudioDevice(device.Id);
        foreach (Sounding sounding in _sounding)
            sounding.Clip.Prepare();
    }

    public void Dispose()
    {
        foreach (Sounding sounding in _sounding)
            Release(sounding);
        _device = null;
    }

    /// <summary>Silences the game within this time: it is about to end.</summary>
    public void FadeOut(float seconds) => (_holdTime, Paused) = (seconds, true);

    internal void Start(Voice voice, Clip clip, bool loop)
    {
        Sounding sounding = _spare.TryPop(out Sounding? spare) ? spare : new Sounding();
        sounding.Begin(voice, clip, loop);
        if (HasDevice)
        {
            clip.Prepare();
            sounding.IsReleased = !loop && HasJustStarted(clip);
            sounding.CrowdGain = loop || clip.Length > LongestInCrowd ? 1 : MathF.Min(1, MathF.Sqrt(FullCrowd / (Heard + 1)));
            if (!sounding.IsReleased && Heard >= MostHeard)
                ReleaseMostFaded();
            Feed(sounding);
        }
        _sounding.Add(sounding);
        voice.Begin();
    }

    internal void Stop(Voice voice)
    {
        foreach (Sounding sounding in _sounding)
        {
            if (sounding.Voice != voice || sounding.IsEnding)
                continue;
            sounding.IsEnding = true;
            voice.End();
        }
    }

    private bool HasJustStarted(Clip clip)
    {
        foreach (Sounding sounding in _sounding)
            if (sounding.Clip == clip && Time.Real - sounding.Start < ClosestRepeat)
                return true;
        return false;
    }

    private void ReleaseMostFaded()
    {
        Sounding? most = null;
        foreach (Sounding sounding in _sounding)
            if (sounding is { Loop: false, Stream: not null } && sounding.Share >= (most?.Share ?? 0))
                most = sounding;
        if (most != null)
            Release(most);
    }

    private void Tick()
    {
        HoldOrGoOn();
        if (_held)
            return;
        int kept = 0;
        for (int i = 0; i < _sounding.Count; i++)
        {
            Sounding sounding = _sounding[i];
            sounding.Advance(Time.RealDelta);
            if (IsOver(sounding))
            {
                Release(sounding);
                if (!sounding.IsEnding)
                    sounding.Voice.End();
                _spare.Push(sounding);
                continue;
            }
            _sounding[kept++] = sounding;
            if (HasDevice)
                Feed(sounding);
        }
        _sounding.RemoveRange(kept, _sounding.Count - kept);
    }

    private void HoldOrGoOn()
    {
        float target = Paused ? 0 : 1;
        if (_loudness == target)
            return;
        if (_held && _device != null)
            SDL_ResumeAudioDevice(_device.Id);
        _loudness = Fade(_loudness, target, _holdTime);
        _held = _loudness == 0;
        if (_device == null)
            return;
        SDL_SetAudioDeviceGain(_device.Id, _loudness);
        if (_held)
            SDL_PauseAudioDevice(_device.Id);
    }

    private static float Fade(float from, float to, float seconds = FadeTime)
    {
        float step = Time.RealDelta / seconds;
        return from < to ? Math.Min(from + step, to) : Math.Max(from - step, to);
    }

    // The device may still have the last of a sound that is over by the clock.
    private static bool IsOver(Sounding sounding) =>
        sounding.IsEnding && sounding.FadeGain == 0 || sounding.HasFinished && (sounding.Stream == null || SDL_GetAudioStreamAvailable(sounding.Stream) <= 0);

    // Gives the device what it needs for the next moments: the clip as soon as it is rendered, a loop again and again.
    private void Feed(Sounding sounding)
    {
        if (sounding.IsReleased || sounding.Clip.Samples is not { } samples)
            return;
        if (sounding.Stream == null)
        {
            // A short sound that comes too late is worse than none.
            if (!sounding.Loop && sounding.Position > MathF.Max(LatestStart, LatestShare * sounding.Clip.Length))
                return;
            sounding.Stream = TakeStream(sounding.Clip.Rate);
            Heard++;
        }
        sounding.Tune();
        int length = samples.Length * sizeof(short);
        for (int wanted = sounding.Loop ? 2 : 1; wanted > 0 && (!sounding.IsFed || sounding.Loop && SDL_GetAudioStreamQueued(sounding.Stream) < length); wanted--)
        {
            // The clip keeps its samples where they are for as long as this sound knows it.
            fixed (short* data = samples)
                SDL_PutAudioStreamDataNoCopy(sounding.Stream, (IntPtr)data, length, null, 0);
            sounding.IsFed = true;
            if (!sounding.Loop)
                SDL_FlushAudioStream(sounding.Stream);
        }
    }

    private SDL_AudioStream* TakeStream(int rate)
    {
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = 2, freq = rate };
        if (_device!.FreeStreams.TryPop(out IntPtr free))
        {
            SDL_SetAudioStreamFormat((SDL_AudioStream*)free, &spec, null);
            return (SDL_AudioStream*)free;
        }
        SDL_AudioStream* stream = SDL_CreateAudioStream(&spec, null);
        SDL_BindAudioStream(_device.Id, stream);
        return stream;
    }

    private void Release(Sounding sounding)
    {
        sounding.IsReleased = true;
        if (sounding.Stream == null)
            return;
        SDL_ClearAudioStream(sounding.Stream);
        _device!.FreeStreams.Push((IntPtr)sounding.Stream);
        sounding.Stream = null;
        Heard--;
    }

    // Used again and again: a full board starts hundreds of sounds a second.
    private sealed class Sounding
    {
        private float _pitch, _volume, _heardPitch, _heardVolume;

        public Voice Voice { get; private set; } = null!;
        public Clip Clip { get; private set; } = null!;
        public bool Loop { get; private set; }
        public double Start { get; private set; }
        public SDL_AudioStream* Stream { get; set; }
        public bool IsFed { get; set; }

        /// <summary>Not heard, or no more: it only takes its time.</summary>
        public bool IsReleased { get; set; }

        /// <summary>How much of its volume the sounds around it leave.</summary>
        public float CrowdGain { get; set; }

        /// <summary>Stopped: only its fading end is still heard.</summary>
        public bool IsEnding { get; set; }

        public float FadeGain { get; private set; }

        /// <summary>Seconds into the clip.</summary>
        public float Position { get; private set; }

        /// <summary>How much of the clip has played, from 0 to 1.</summary>
        public float Share => Position / Clip.Length;

        public bool HasFinished => !Loop && Share >= 1;

        public void Begin(Voice voice, Clip clip, bool loop)
        {
            Voice = voice;
            Clip = clip;
            Loop = loop;
            Start = Time.Real;
            (_heardPitch, _heardVolume) = (0, -1);
            Position = 0;
            CrowdGain = 1;
            FadeGain = 1;
            IsFed = IsReleased = IsEnding = false;
            FollowVoice();
        }

        public void Advance(float seconds)
        {
            if (IsEnding)
                FadeGain = Fade(FadeGain, 0);
            else if (Loop)
                FollowVoice();
            Position += seconds * _pitch;
        }

        public void Tune()
        {
            float volume = _volume * CrowdGain * FadeGain;
            if (volume != _heardVolume)
                SDL_SetAudioStreamGain(Stream, _heardVolume = volume);
            if (_pitch != _heardPitch)
                SDL_SetAudioStreamFrequencyRatio(Stream, _heardPitch = _pitch);
        }

        // A loop does so for as long as it plays. A sound that plays once, and a loop that fades out, keep their pitch and volume: their voice may play the next one by now.
        private void FollowVoice() => (_pitch, _volume) = (Math.Clamp(Voice.Pitch, 0.1f, 10), Voice.Volume);
    }
}
