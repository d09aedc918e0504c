// Tells how loud a sound is, as ITU BS.1770 does: weighted as an ear would, and without the pauses.
namespace Orvel.Loudness;

internal sealed class Meter
{
    public const int BlocksPerSecond = 100, Moment = 2 * BlocksPerSecond / 5;

    // The energy from the start up to each block.
    private readonly double[] _energy;

    /// <param name="samples">Left and right in turns.</param>
    public Meter(ReadOnlySpan<short> samples, int rate)
    {
        int block = 2 * rate / BlocksPerSecond;
        Filter[] ears = [Filter.Ear(rate), Filter.Ear(rate)];
        _energy = new double[samples.Length / block + 2];
        for (int i = 0; i < samples.Length; i++)
            _energy[i / block + 1] += Math.Pow(ears[i % 2].Next(samples[i] / 32768.0), 2) / rate;
        for (int i = 1; i < _energy.Length; i++)
            _energy[i] += _energy[i - 1];
    }

    public int Length => _energy.Length - 1;

    /// <summary>The 400 ms that begin with a block, in LUFS.</summary>
    public double At(int block) => ToLufs(Power(block));

    /// <summary>Where the loudest 400 ms that begin between two blocks are.</summary>
    public int FindLoudest(int from, int to) => Enumerable.Range(from, Math.Max(1, to - from)).MaxBy(Power);

    /// <summary>All between two blocks. What is silent doesn't count, nor what is much softer than the rest.</summary>
    public double Between(int from, int to)
    {
        double[] heard = [.. Enumerable.Range(0, Math.Max(0, 4 * (to - from) / Moment - 3)).Select(i => Power(from + i * Moment / 4)).Where(static power => ToLufs(power) > -70).DefaultIfEmpty()];
        double gate = heard.Average() / 10;
        return ToLufs(heard.Where(power => power >= gate).Average());
    }

    /// <summary>How much of a sound's energy lies below a frequency.</summary>
    public static double ShareBelow(double hertz, ReadOnlySpan<short> samples, int rate)
    {
        Filter[] low = [Filter.Below(hertz, rate), Filter.Below(hertz, rate)];
        double all = 0, below = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            all += Math.Pow(samples[i], 2);
            below += Math.Pow(low[i % 2].Next(samples[i]), 2);
        }
        return below / all;
    }

    private static double ToLufs(double power) => 10 * Math.Log10(power) - 0.691;

    private double Power(int block) => (Sum(block + Moment) - Sum(block)) * BlocksPerSecond / Moment;

    private double Sum(int block) => _energy[Math.Clamp(block, 0, Length)];
}
