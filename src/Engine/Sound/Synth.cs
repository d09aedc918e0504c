// Synthesises the samples of a clip: tones, noise, and effects such as an echo.
namespace Orvel.Engine.Sound;

/// <summary>A sine wave within a tone; its values are multiples of the tone's.</summary>
public readonly record struct Partial(float Ratio, float Level, float Length);

public sealed class Synth
{
    public static readonly Partial[]
        Sine = [new(1, 1, 1)],
        Wood = [new(1, 1, 1), new(3.93f, 0.2f, 0.3f), new(9.2f, 0.03f, 0.12f)],
        Glass = [new(1, 1, 1), new(2.01f, 0.28f, 0.7f), new(4.1f, 0.12f, 0.4f), new(6.8f, 0.03f, 0.2f)],
        Warm = [new(1, 1, 1), new(2, 0.3f, 1), new(3, 0.12f, 1), new(4, 0.04f, 1)];

    private readonly int _rate;
    private readonly int _frames;
    private readonly bool _loops;

    // With a fixed seed, a clip sounds the same in every run of the game.
    private readonly Random _random = new(7);
    private float[] _samples;

    internal Synth(float seconds, int rate, bool loops)
    {
        _rate = rate;
        _frames = (int)(seconds * _rate);
        _samples = new float[_frames * 2];
        _loops = loops;
    }

    /// <summary>Frequency of a piano key, numbered as in MIDI: 69 is the A at 440 Hz.</summary>
    public static float Key(float key) => 440 * MathF.Pow(2, (key - 69) / 12);

    /// <summary>Adds a tone that starts loud and dies away, like a struck bell.</summary>
    /// <param name="bend">The frequency glides to this multiple of its start.</param>
    /// <param name="pan">-1 (left) to 1 (right).</param>
    public Synth Tone(
        float at, float hertz, float length, float volume, Partial[]? timbre = null, float attack = 0.002f, float bend = 1, float pan = 0)
    {
        foreach (Partial partial in timbre ?? Sine)
        {
            int count = (int)(length * partial.Length * _rate);
            var sine = new Oscillator(hertz * partial.Ratio, _rate);
            float loudness = volume * partial.Level;
            float decay = DecayPerSample(count);
            for (int i = 0; i < count; i++, loudness *= decay)
            {
                if (bend != 1 && i % 32 == 0)
                    sine.Tune(hertz * partial.Ratio * MathF.Pow(bend, (float)i / count), _rate);
                Add(at, i, sine.Next() * loudness * Smooth(i / (attack * _rate)), pan);
            }
        }
        return this;
    }

    /// <summary>Adds a held tone with a wide, floating sound.</summary>
    /// <param name="fade">Seconds to fade in and out.</param>
    public Synth Pad(float at, float hertz, float length, float fade, float volume)
    {
        int count = (int)(length * _rate);
        Oscillator middle = new(hertz, _rate);
        Oscillator octave = new(2 * hertz, _rate);
        Oscillator left = new(hertz * 0.9983f, _rate);
        Oscillator right = new(hertz * 1.0023f, _rate);
        for (int i = 0; i < count; i++)
        {
            float loudness = volume * MathF.Sqrt(Smooth(Math.Min(i, count - i) / (fade * _rate)));
            Add(at, i, (middle.Next() + 0.25f * octave.Next()) * loudness, 0);
            Add(at, i, 0.3f * left.Next() * loudness, -1);
            Add(at, i, 0.3f * right.Next() * loudness, 1);
        }
        return this;
    }

    /// <summary>Adds noise around a frequency: a width of 0.1 sounds like a whistle, 1 like wind.</summary>
    public Synth Noise(float at, float hertz, float width, float length, float volume, float attack = 0.001f, float bend = 1, float pan = 0)
    {
        int count = (int)(length * _rate);
        float loudness = volume;
        float decay = DecayPerSample(count);
        float low = 0, band = 0, cut = 0;
        for (int i = 0; i < count; i++, loudness *= decay)
        {
            if (i % 32 == 0)
                cut = 2 * MathF.Sin(MathF.PI * Math.Min(hertz * MathF.Pow(bend, (float)i / count) / _rate, 0.15f));
            low += cut * band;
            band += cut * (_random.NextSingle() * 2 - 1 - low - width * band);
            Add(at, i, band * loudness * Smooth(i / (attack * _rate)), pan);
        }
        return this;
    }

    /// <summary>Mixes a waveform into the whole clip: the function returns its value at each time in seconds.</summary>
    public Synth Wave(Func<double, double> value)
    {
        for (int i = 0; i < _frames; i++)
            Add(0, i, (float)value((double)i / _rate), 0);
        return this;
    }

    /// <summary>Applies a low-pass filter to everything so far: frequencies above this one fade away.</summary>
    public Synth LowPass(float hertz)
    {
        float follow = 1 - MathF.Exp(-MathF.Tau * hertz / _rate);
        Vector2 once = default;
        Vector2 twice = default;
        return Apply((ref float l, ref float r) =>
        {
            once += follow * (new Vector2(l, r) - once);
            twice += follow * (once - twice);
            l = twice.X;
            r = twice.Y;
        });
    }

    /// <summary>Adds an echo to everything so far.</summary>
    public Synth Echo(float delay, float amount)
    {
        var left = new float[(int)(delay * _rate)];
        var right = new float[left.Length];
        int position = 0;
        return Apply((ref float l, ref float r) =>
        {
            l += right[position] * amount;
            r += left[position] * amount;
            left[position] = l;
            right[position] = r;
            position = (position + 1) % left.Length;
        });
    }

    /// <summary>Adds the reverb of a small, soft room to everything so far.</summary>
    public Synth Reverb(float amount, float length = 0.6f)
    {
        // Four echoes whose lengths share no factor: otherwise, some pitches would get louder.
        float[][] lines = [new float[1427], new float[1801], new float[2251], new float[2791]];
        int[] positions = new int[4];
        float[] damped = new float[4], output = new float[4];
        float feedback = MathF.Pow(0.001f, 2000 / (length * _rate));
        return Apply((ref float l, ref float r) =>
        {
            float sum = 0;
            for (int i = 0; i < 4; i++)
            {
                damped[i] += 0.45f * (lines[i][positions[i]] - damped[i]);
                output[i] = damped[i];
                sum += output[i];
            }
            for (int i = 0; i < 4; i++)
            {
                lines[i][positions[i]] = (i % 2 == 0 ? l : r) + feedback * (output[i] - sum / 2);
                positions[i] = (positions[i] + 1) % lines[i].Length;
            }
            l += amount * (output[0] + output[2]);
            r += amount * (output[1] + output[3]);
        });
    }

    internal short[] Play(Action<Synth> recipe, float peak)
    {
        recipe(this);
        float loudest = 0;
        foreach (float sample in _samples)
            loudest = Math.Max(loudest, Math.Abs(sample));
        float gain = loudest > 0 ? peak * short.MaxValue / loudest : 0;
        short[] result = GC.AllocateUninitializedArray<short>(_samples.Length, pinned: true);
        for (int i = 0; i < result.Length; i++)
        {
            // Fade out the end, so that a tone that still rings doesn't stop with a click.
            float end = _loops ? 1 : Smooth((_frames - 1 - i / 2) / (0.02f * _rate));
            result[i] = (short)MathF.Round(_samples[i] * gain * end);
        }
        return result;
    }

    private static float DecayPerSample(int count) => MathF.Pow(0.001f, 1f / count);

    private static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    private void Add(float seconds, int i, float value, float pan)
    {
        int frame = (int)(seconds * _rate) + i;
        if (_loops)
            frame %= _frames;
        else if (frame >= _frames)
            return;
        _samples[2 * frame] += value * Math.Min(1, 1 - pan);
        _samples[2 * frame + 1] += value * Math.Min(1, 1 + pan);
    }

    private Synth Apply(Effect effect)
    {
        float[] result = _loops ? new float[_samples.Length] : _samples;
        // If the clip loops, a second pass adds the echo of its end to its start.
        for (int round = _loops ? 2 : 1; round > 0; round--)
        {
            for (int i = 0; i < _samples.Length; i += 2)
            {
                result[i] = _samples[i];
                result[i + 1] = _samples[i + 1];
                effect(ref result[i], ref result[i + 1]);
            }
        }
        _samples = result;
        return this;
    }

    private delegate void Effect(ref float left, ref float right);

    // Generates a sine wave by rotating a point, which is much cheaper than calling Sin.
    private struct Oscillator
    {
        private double _x = 0, _y = -1, _cos, _sin;

        public Oscillator(float hertz, int rate) => Tune(hertz, rate);

        public void Tune(float hertz, int rate) => (_sin, _cos) = Math.SinCos(2 * Math.PI * hertz / rate);

        public float Next()
        {
            (_x, _y) = (_x * _cos - _y * _sin, _x * _sin + _y * _cos);
            return (float)_x;
        }
    }
}
