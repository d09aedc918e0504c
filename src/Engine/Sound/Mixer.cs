// Adds up everything that sounds and hands it to the sound device, if there is one.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Orvel.Engine.Sound;

public sealed unsafe class Mixer : IDisposable
{
    public const int Rate = 48000;

    // Volumes glide over this many samples, so that nothing ever starts, stops or changes with a click.
    private const float GlideStep = 1f / 256;

    private readonly Lock _lock = new();
    private readonly List<Playing> _playing = [];
    private readonly float[] _buffer = new float[2048];
    private SDL_AudioStream* _stream;
    private GCHandle _self;
    private float _master = 1;

    public Mixer() => Runtime.Current.Loop.Ticked += AdvanceWithoutDevice;

    public static Mixer Current => Runtime.Get<Mixer>();

    /// <summary>Holds every sound where it is until this is taken back: a full-screen ad is up.</summary>
    public bool Paused { get; set; }

    public bool HasDevice => _stream != null;

    /// <summary>Opens the sound device. A game in a window does so at its start; without a device everything goes on silently.</summary>
    public void Open()
    {
        if (_stream != null)
            return;
        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            Log.Info("No sound: " + SDL3.SDL_GetError());
            return;
        }
        var spec = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = Rate };
        _self = GCHandle.Alloc(this);
        _stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Fill, GCHandle.ToIntPtr(_self));
        if (_stream == null)
        {
            Log.Info("No sound: " + SDL3.SDL_GetError());
            Close();
            return;
        }
        SDL3.SDL_ResumeAudioStreamDevice(_stream);
    }

    public void Dispose()
    {
        if (_self.IsAllocated)
            Close();
    }

    internal void Start(Voice voice, Clip clip, float scale, bool loop)
    {
        if (_stream != null)
            clip.Prepare();
        lock (_lock)
            _playing.Add(new Playing(voice, clip, scale, loop));
    }

    internal void Stop(Voice voice)
    {
        lock (_lock)
            foreach (Playing playing in _playing)
                if (playing.Voice == voice)
                    playing.IsEnding = true;
    }

    internal bool IsPlaying(Voice voice)
    {
        lock (_lock)
            foreach (Playing playing in _playing)
                if (playing.Voice == voice && !playing.IsEnding)
                    return true;
        return false;
    }

    /// <summary>Writes the next samples, left and right in turns.</summary>
    internal void Mix(Span<float> output)
    {
        output.Clear();
        lock (_lock)
        {
            if (!Paused || _master > 0)
            {
                foreach (Playing playing in _playing)
                    playing.AddTo(output);
                _playing.RemoveAll(static one => one.IsOver);
            }
        }
        float target = Paused ? 0 : 1;
        for (int i = 0; i < output.Length; i += 2)
        {
            _master = Glide(_master, target);
            output[i] = Soften(output[i] * _master);
            output[i + 1] = Soften(output[i + 1] * _master);
        }
    }

    private static float Glide(float from, float to) => from < to ? Math.Min(from + GlideStep, to) : Math.Max(from - GlideStep, to);

    // Many sounds at once bend towards the limit instead of being cut off at it.
    private static float Soften(float value)
    {
        const float Knee = 0.7f;
        float size = Math.Abs(value);
        return size <= Knee ? value : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), value);
    }

    // Sounds take their time also where nobody hears them: a game behaves the same with and without a device.
    private void AdvanceWithoutDevice()
    {
        if (_stream != null || Paused || _playing.Count == 0)
            return;
        foreach (Playing playing in _playing)
            playing.Skip(Time.RealDelta);
        _playing.RemoveAll(static one => one.IsOver);
    }

    private void Close()
    {
        if (_stream != null)
            SDL3.SDL_DestroyAudioStream(_stream);
        _stream = null;
        _self.Free();
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    // Called on the device's own thread.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint self, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var mixer = (Mixer)GCHandle.FromIntPtr(self).Target!;
        for (int left = wantedBytes / sizeof(float); left > 0; left -= mixer._buffer.Length)
        {
            Span<float> part = mixer._buffer.AsSpan(0, Math.Min((left + 1) & ~1, mixer._buffer.Length));
            mixer.Mix(part);
            fixed (float* data = part)
                SDL3.SDL_PutAudioStreamData(stream, (nint)data, part.Length * sizeof(float));
        }
    }

    private sealed class Playing(Voice voice, Clip clip, float scale, bool loop)
    {
        private double _position;
        private float _volume = voice.Volume * scale;

        public Voice Voice => voice;

        /// <summary>Stopped: only its last few milliseconds are still heard.</summary>
        public bool IsEnding { get; set; }

        public bool IsOver { get; private set; }

        public void AddTo(Span<float> output)
        {
            if (clip.Samples is not { } samples)
            {
                IsOver = IsEnding;
                return;
            }
            int frames = samples.Length / 2;
            double step = Math.Max(voice.Pitch, 0.01f);
            float target = IsEnding ? 0 : voice.Volume * scale;
            for (int i = 0; i < output.Length; i += 2)
            {
                if (_position >= frames)
                {
                    if (!loop)
                    {
                        IsOver = true;
                        return;
                    }
                    _position -= frames;
                }
                int at = (int)_position;
                int next = at + 1 < frames ? at + 1 : loop ? 0 : at;
                float part = (float)(_position - at);
                _volume = Glide(_volume, target);
                output[i] += _volume * (samples[2 * at] + part * (samples[2 * next] - samples[2 * at]));
                output[i + 1] += _volume * (samples[2 * at + 1] + part * (samples[2 * next + 1] - samples[2 * at + 1]));
                _position += step;
            }
            IsOver = IsEnding && _volume == 0;
        }

        public void Skip(float seconds)
        {
            _position += seconds * Rate * voice.Pitch;
            IsOver = IsEnding || !loop && _position >= clip.Length * Rate;
        }
    }
}
