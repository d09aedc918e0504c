// Plays clips on the sound device, or silently without one.
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Sound;

public sealed unsafe class Mixer : IDisposable
{
    /// <summary>Maximum number of sounds heard at once.</summary>
    private const int MaxAudible = 32;

    /// <summary>If more sounds than this play at once, each gets quieter.</summary>
    private const float FullCrowd = 4;

    /// <summary>When many sounds play at once, only clips up to this many seconds get quieter.</summary>
    private const float LongestQuietedClip = 1;

    /// <summary>Minimum seconds between two starts of a clip, because both together would sound harsh.</summary>
    private const double ClosestRepeat = 0.03;

    /// <summary>Seconds to fade out a stopped or paused sound, so that it doesn't end with a click.</summary>
    private const float FadeTime = 0.2f;

    /// <summary>A sound whose clip isn't rendered within this many seconds stays silent, because it would come too late.</summary>
    private const float MaxStartDelay = 0.1f;

    /// <summary>Tolerated delay of a long clip whose rendering takes time, as a fraction of its length.</summary>
    private const float MaxStartDelayShare = 0.2f;

    private readonly List<Sounding> _sounding = [];
    private readonly Stack<Sounding> _spare = new();
    private SoundDevice? _device;
    private float _masterGain = 1;
    private float _pauseFadeTime = FadeTime;
    private bool _isPaused;

    public Mixer() => Runtime.Current.Loop.Ticked += Tick;

    public static Mixer Current => Runtime.Get<Mixer>();

    /// <summary>Fades out and pauses all sounds, for example during a full-screen ad.</summary>
    public bool Paused { get; set; }

    public bool HasDevice => _device != null;

    /// <summary>Number of sounds in progress, including those that can't be heard, for example because too many play at once.</summary>
    public int PlayingCount => _sounding.Count(static sounding => !sounding.IsEnding);

    /// <summary>Number of sounds that can be heard now; others may be silenced because too many play at once.</summary>
    public int AudibleCount { get; private set; }

    /// <summary>Connects the sound device, which may open after the game has started.</summary>
    public void Use(SoundDevice device)
    {
        _device = device;
        // When the player switches games, the previous game leaves the device silent and paused: undo that.
        SDL_SetAudioDeviceGain(device.Id, _masterGain);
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

    /// <summary>Fades out all sounds when the player leaves for another mini-game.</summary>
    public void FadeOut(float seconds)
    {
        _pauseFadeTime = seconds;
        Paused = true;
    }

    internal void Start(Voice voice, Clip clip, bool loop)
    {
        Sounding sounding = _spare.TryPop(out Sounding? spare) ? spare : new Sounding();
        sounding.Begin(voice, clip, loop);
        if (HasDevice)
        {
            clip.Prepare();
            sounding.IsSilenced = !loop && HasJustStarted(clip);
            sounding.CrowdGain = loop || clip.Length > LongestQuietedClip ? 1 : MathF.Min(1, MathF.Sqrt(FullCrowd / (AudibleCount + 1)));
            if (!sounding.IsSilenced && AudibleCount >= MaxAudible)
                ReleaseNearestToEnd();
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

    private void ReleaseNearestToEnd()
    {
        Sounding? nearest = null;
        foreach (Sounding sounding in _sounding)
            if (sounding is { Loop: false, Stream: not null } && sounding.Progress >= (nearest?.Progress ?? 0))
                nearest = sounding;
        if (nearest != null)
            Release(nearest);
    }

    private void Tick()
    {
        PauseOrResume();
        if (_isPaused)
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

    private void PauseOrResume()
    {
        float target = Paused ? 0 : 1;
        if (_masterGain == target)
            return;
        if (_isPaused && _device != null)
            SDL_ResumeAudioDevice(_device.Id);
        _masterGain = Fade(_masterGain, target, _pauseFadeTime);
        _isPaused = _masterGain == 0;
        if (_device == null)
            return;
        SDL_SetAudioDeviceGain(_device.Id, _masterGain);
        if (_isPaused)
            SDL_PauseAudioDevice(_device.Id);
    }

    private static float Fade(float from, float to, float seconds = FadeTime)
    {
        float step = Time.RealDelta / seconds;
        return from < to ? Math.Min(from + step, to) : Math.Max(from - step, to);
    }

    // True once the sound has faded out, or the device has played it to its end.
    private static bool IsOver(Sounding sounding) =>
        sounding.IsEnding && sounding.FadeGain == 0
        || sounding.HasFinished && (sounding.Stream == null || SDL_GetAudioStreamAvailable(sounding.Stream) <= 0);

    // Sends a clip's samples to the device, repeatedly for a loop.
    private void Feed(Sounding sounding)
    {
        if (sounding.IsSilenced || sounding.Clip.Samples is not { } samples)
            return;
        if (sounding.Stream == null)
        {
            if (!sounding.Loop && sounding.Position > MathF.Max(MaxStartDelay, MaxStartDelayShare * sounding.Clip.Length))
                return;
            sounding.Stream = TakeStream(sounding.Clip.Rate);
            AudibleCount++;
        }
        sounding.Tune();
        int length = samples.Length * sizeof(short);
        for (int rounds = sounding.Loop ? 2 : 1; rounds > 0 && NeedsSamples(); rounds--)
        {
            // The clip's array is allocated as pinned, so SDL can read it without a copy.
            fixed (short* data = samples)
                SDL_PutAudioStreamDataNoCopy(sounding.Stream, (IntPtr)data, length, callback: null, userdata: 0);
            sounding.IsFed = true;
            if (!sounding.Loop)
                SDL_FlushAudioStream(sounding.Stream);
        }

        bool NeedsSamples() => !sounding.IsFed || sounding.Loop && SDL_GetAudioStreamQueued(sounding.Stream) < length;
    }

    private SDL_AudioStream* TakeStream(int rate)
    {
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = 2, freq = rate };
        if (_device!.FreeStreams.TryPop(out IntPtr free))
        {
            SDL_SetAudioStreamFormat((SDL_AudioStream*)free, &spec, dst_spec: null);
            return (SDL_AudioStream*)free;
        }
        SDL_AudioStream* stream = SDL_CreateAudioStream(&spec, null);
        SDL_BindAudioStream(_device.Id, stream);
        return stream;
    }

    private void Release(Sounding sounding)
    {
        sounding.IsSilenced = true;
        if (sounding.Stream == null)
            return;
        SDL_ClearAudioStream(sounding.Stream);
        _device!.FreeStreams.Push((IntPtr)sounding.Stream);
        sounding.Stream = null;
        AudibleCount--;
    }

    // A sound in progress. The objects are reused, because a busy game starts hundreds of sounds a second.
    private sealed class Sounding
    {
        private float _pitch, _volume;
        private float _sentPitch, _sentVolume;

        public Voice Voice { get; private set; } = null!;
        public Clip Clip { get; private set; } = null!;
        public bool Loop { get; private set; }
        public double Start { get; private set; }
        public SDL_AudioStream* Stream { get; set; }
        public bool IsFed { get; set; }

        /// <summary>Muted to limit how many sounds are heard; it runs on silently to its clip's end.</summary>
        public bool IsSilenced { get; set; }

        /// <summary>Lowers the volume when many sounds play at once; 1 is full volume.</summary>
        public float CrowdGain { get; set; }

        /// <summary>True after the sound was stopped: it is only fading out.</summary>
        public bool IsEnding { get; set; }

        public float FadeGain { get; private set; }

        /// <summary>Seconds into the clip.</summary>
        public float Position { get; private set; }

        public float Progress => Position / Clip.Length;

        public bool HasFinished => !Loop && Progress >= 1;

        public void Begin(Voice voice, Clip clip, bool loop)
        {
            Voice = voice;
            Clip = clip;
            Loop = loop;
            Start = Time.Real;
            _sentPitch = 0;
            _sentVolume = -1;
            Position = 0;
            CrowdGain = 1;
            FadeGain = 1;
            IsFed = IsSilenced = IsEnding = false;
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
            if (volume != _sentVolume)
                SDL_SetAudioStreamGain(Stream, _sentVolume = volume);
            if (_pitch != _sentPitch)
                SDL_SetAudioStreamFrequencyRatio(Stream, _sentPitch = _pitch);
        }

        // Updates pitch and volume: in every frame for a loop. Other sounds keep theirs, because the voice may play a new one.
        private void FollowVoice()
        {
            _pitch = Math.Clamp(Voice.Pitch, 0.1f, 10);
            _volume = Voice.Volume;
        }
    }
}
