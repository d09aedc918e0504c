// Draws the pocket. Each one's chance is tilted by what it would pay, within a band around the fair one, until the stake returns the target.
namespace Orvel.Games.Table.Roulette;

/// <param name="maxWeightRatio">How many times more or less likely than on a fair wheel a pocket may be: with 1 the wheel is fair.</param>
public sealed class RouletteOutcomeSampler(float targetRtp, float maxWeightRatio)
{
    private const int Iterations = 64;
    private const double Tolerance = 1e-12;

    private readonly Random _random = Rng.New();

    /// <param name="payouts">For each pocket, what all bets together would get.</param>
    public int GetWinningNumber(IReadOnlyList<long> payouts, long stake)
    {
        double[] weights = GetWeights(payouts, stake, targetRtp, maxWeightRatio);
        double rest = _random.NextDouble();
        for (int pocket = 0; pocket < weights.Length; pocket++)
            if ((rest -= weights[pocket]) < 0)
                return pocket;
        return weights.Length - 1;
    }

    /// <summary>The chance of each pocket. A target that is out of reach leaves them at the edge of their band.</summary>
    public static double[] GetWeights(IReadOnlyList<long> payouts, long stake, double targetRtp, double maxWeightRatio)
    {
        double fair = 1.0 / payouts.Count;
        double[] weights = [.. payouts.Select(_ => fair)];
        if (stake < 1 || maxWeightRatio <= 1)
            return weights;
        double[] returns = [.. payouts.Select(payout => (double)payout / stake)];
        double gap = SmallestGap(returns);
        if (gap <= 0)
            return weights;

        // Newton's steps, and halving wherever one would leave the bracket.
        var wheel = new TiltedWheel(returns, fair, maxWeightRatio);
        double high = (wheel.LogHigh - wheel.LogLow + 20) / gap, low = -high, tilt = 0;
        for (int i = 0; i < Iterations; i++)
        {
            double miss = wheel.Apply(tilt, out double slope) - targetRtp;
            if (Math.Abs(miss) <= Tolerance || slope <= 0 && (miss < 0 ? tilt > 0 : tilt < 0))
                break;
            (low, high) = miss < 0 ? (tilt, high) : (low, tilt);
            double step = tilt - miss / slope;
            tilt = slope > 0 && step > low && step < high ? step : (low + high) / 2;
        }
        wheel.CopyTo(weights);
        return weights;
    }

    /// <summary>Between two neighbouring returns; 0 when all are the same.</summary>
    public static double SmallestGap(IEnumerable<double> returns)
    {
        double[] sorted = [.. returns.Order()];
        return sorted.Skip(1).Zip(sorted, static (upper, lower) => upper - lower).Where(static gap => gap > Tolerance).DefaultIfEmpty().Min();
    }

    /// <summary>Pockets with the same return are one group, and have the same weight.</summary>
    private sealed class TiltedWheel
    {
        private readonly double _low, _high;
        private readonly double[] _returns, _logs, _weights, _bends;
        private readonly int[] _counts, _groupOfPocket;
        private readonly bool[] _free;

        public TiltedWheel(double[] returns, double fair, double maxWeightRatio)
        {
            (_low, _high) = (fair / maxWeightRatio, fair * maxWeightRatio);
            (LogLow, LogHigh) = (Math.Log(_low), Math.Log(_high));
            _returns = [.. returns.Distinct().Order()];
            _groupOfPocket = [.. returns.Select(one => Array.BinarySearch(_returns, one))];
            _counts = [.. _returns.Select(one => returns.Count(one.Equals))];
            _logs = new double[Count];
            _weights = new double[Count];
            _free = new bool[Count];
            _bends = new double[2 * Count];
        }

        public double LogLow { get; }
        public double LogHigh { get; }

        private int Count => _returns.Length;

        /// <summary>Sets the weights for a tilt, and gives their return and how quickly that grows with the tilt.</summary>
        public double Apply(double tilt, out double slope)
        {
            for (int group = 0; group < Count; group++)
            {
                _logs[group] = _returns[group] * tilt;
                (_bends[2 * group], _bends[2 * group + 1]) = (LogLow - _logs[group], LogHigh - _logs[group]);
            }
            double shift = ExactShift(RoughShift()), total = Total(shift);
            for (int group = 0; group < Count; group++)
                _weights[group] = Weight(shift + _logs[group]) / total;

            double freeMass = Sum(group => _free[group] ? _weights[group] : 0);
            double mean = Sum(group => _free[group] ? _weights[group] * _returns[group] : 0) / freeMass;
            slope = freeMass > 0 ? Sum(group => _free[group] ? _weights[group] * Math.Pow(_returns[group] - mean, 2) : 0) : 0;
            return Sum(group => _weights[group] * _returns[group]);
        }

        public void CopyTo(double[] weights)
        {
            for (int pocket = 0; pocket < weights.Length; pocket++)
                weights[pocket] = _weights[_groupOfPocket[pocket]];
        }

        // A group meets an edge of the band at each bend. This is the middle of the two between which the weights sum to 1.
        private double RoughShift()
        {
            Array.Sort(_bends);
            int low = 0, high = _bends.Length - 1;
            while (high - low >= 2)
            {
                int middle = (low + high) / 2;
                (low, high) = Total(_bends[middle]) < 1 ? (middle, high) : (low, middle);
            }
            return (_bends[low] + _bends[high]) / 2;
        }

        // The free groups share what the clamped ones leave. They are summed relative to the largest, or they would overflow.
        private double ExactShift(double rough)
        {
            double largest = double.NegativeInfinity;
            for (int group = 0; group < Count; group++)
            {
                _free[group] = LogLow < rough + _logs[group] && rough + _logs[group] < LogHigh;
                if (_free[group])
                    largest = Math.Max(largest, _logs[group]);
            }
            if (double.IsInfinity(largest))
                return rough;
            double clamped = Sum(group => _free[group] ? 0 : Weight(rough + _logs[group]));
            return Math.Log(1 - clamped) - largest - Math.Log(Sum(group => _free[group] ? Math.Exp(_logs[group] - largest) : 0));
        }

        private double Total(double shift) => Sum(group => Weight(_logs[group] + shift));

        private double Weight(double log) => log <= LogLow ? _low : log >= LogHigh ? _high : Math.Exp(log);

        // Over all pockets.
        private double Sum(Func<int, double> ofGroup) => Enumerable.Range(0, Count).Sum(group => _counts[group] * ofGroup(group));
    }
}
