// Measures how loud a recording is, by ITU BS.1770: weighted like human hearing, without the pauses.
namespace Orvel.Loudness;

internal sealed class Meter
{
    /// <summary>Times are counted in blocks of 10 ms.</summary>
    public const int BlocksPerSecond = 100;

    /// <summary>Blocks in 400 ms, the shortest time over which loudness is measured.</summary>
    public const int Moment = 2 * BlocksPerSecond / 5;

    // Total energy from the start of the recording up to each block.
    private readonly double[] _energy;

    /// <param name="samples">Left and right channel interleaved.</param>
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

    /// <summary>Loudness of the 400 ms that start at a block, in LUFS.</summary>
    public double At(int block) => ToLufs(Power(block));

    /// <summary>Finds the start of the loudest 400 ms, in blocks of 10 ms.</summary>
    public int FindLoudest(int from, int to) => Enumerable.Range(from, Math.Max(1, to - from)).MaxBy(Power);

    /// <summary>Loudness in LUFS between two times (in blocks of 10 ms), without the pauses.</summary>
    public double Between(int from, int to)
    {
        // Each measured moment overlaps the next by three quarters.
        int count = Math.Max(0, 4 * (to - from) / Moment - 3);
        double[] heard = [.. Enumerable.Range(0, count)
            .Select(i => Power(from + i * Moment / 4))
            .Where(static power => ToLufs(power) > -70)
            .DefaultIfEmpty()];
        double gate = heard.Average() / 10;
        return ToLufs(heard.Where(power => power >= gate).Average());
    }

    /// <summary>The share of a sound's energy below a frequency.</summary>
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
