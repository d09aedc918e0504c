// Changes the strength of frequencies, for example to imitate human hearing.
namespace Orvel.Loudness;

/// <summary>
/// Passes each sample through two second-order stages in a row. Ear and Below differ only in the
/// coefficients that they give to the stages. The stages remember earlier samples, so each channel
/// needs its own filter and must feed it every sample in order.
/// </summary>
internal sealed class Filter(Filter.Stage first, Filter.Stage second)
{
    /// <summary>
    /// Not readonly: Next would then change a copy of the struct, and the stage would lose its
    /// memory.
    /// </summary>
    private Stage _first = first, _second = second;

    /// <summary>The weighting of ITU BS.1770, which imitates hearing: boosts high tones and cuts the lowest.</summary>
    public static Filter Ear(int rate)
    {
        double high = Math.Pow(10, 3.999843853973347 / 20);
        double middle = Math.Pow(high, 0.4996667741545416);
        return new Filter(
            new Stage(1681.974450955533, 0.7071752369554196, rate, (k, q) =>
                (high + middle * k / q + k * k, 2 * (k * k - high), high - middle * k / q + k * k)),
            new Stage(38.13547087602444, 0.5003270373238773, rate, static (k, q) =>
                (1 + k / q + k * k, -2 * (1 + k / q + k * k), 1 + k / q + k * k)));
    }

    /// <summary>A low-pass filter.</summary>
    public static Filter Below(double hertz, int rate)
    {
        // At the cutoff, each stage's gain equals its q: 0.541196 * 1.306563 = 0.707, or -3 dB.
        return new Filter(new Stage(hertz, 0.541196, rate, Pass), new Stage(hertz, 1.306563, rate, Pass));

        static (double, double, double) Pass(double k, double q) => (k * k, 2 * k * k, k * k);
    }

    public double Next(double sample) => _second.Next(_first.Next(sample));

    internal struct Stage
    {
        private readonly double _b0, _b1, _b2, _a1, _a2;
        private double _z1, _z2;

        public Stage(double hertz, double q, int rate, Func<double, double, (double, double, double)> shape)
        {
            double k = Math.Tan(Math.PI * hertz / rate);
            double scale = 1 + k / q + k * k;
            (_b0, _b1, _b2) = shape(k, q);
            // Dividing by scale makes the leading feedback coefficient 1, so it needn't be stored.
            // In the second stage of Ear, the results are 1, -2 and 1.
            _b0 /= scale;
            _b1 /= scale;
            _b2 /= scale;
            _a1 = 2 * (k * k - 1) / scale;
            _a2 = (1 - k / q + k * k) / scale;
        }

        public double Next(double sample)
        {
            double result = _b0 * sample + _z1;
            // Uses _z2 from the previous sample, so it must come before the next line.
            _z1 = _b1 * sample - _a1 * result + _z2;
            _z2 = _b2 * sample - _a2 * result;
            return result;
        }
    }
}
