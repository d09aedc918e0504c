// Picks the winning pocket so that the placed bets reach the target return to player.
namespace Orvel.Games.Table.Roulette;

/// <param name="maxWeightRatio">Largest factor by which a pocket's probability may differ from a fair wheel's.</param>
public sealed class RouletteOutcomeSampler(float targetRtp, float maxWeightRatio)
{
    private const int Iterations = 64;
    private const double Tolerance = 1e-12;

    private readonly Random _random = Rng.New();

    /// <param name="payouts">For each pocket, how much all bets together would pay if the ball landed there.</param>
    public int GetWinningNumber(IReadOnlyList<long> payouts, long stake)
    {
        double[] weights = GetWeights(payouts, stake, targetRtp, maxWeightRatio);
        double rest = _random.NextDouble();
        for (int pocket = 0; pocket < weights.Length; pocket++)
            if ((rest -= weights[pocket]) < 0)
                return pocket;
        return weights.Length - 1;
    }

    /// <summary>Calculates the pockets' probabilities that bring the return to player closest to the target.</summary>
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

        // Find how much to favour high payouts, to reach the target return to player: by Newton's method, and by bisection where that fails.
        var wheel = new TiltedWheel(returns, fair, maxWeightRatio);
        double high = (wheel.LogHigh - wheel.LogLow + 20) / gap, low = -high, tilt = 0;
        for (int i = 0; i < Iterations; i++)
        {
            double miss = wheel.Apply(tilt, out double slope) - targetRtp;
            bool isOutOfReach = slope <= 0 && (miss < 0 ? tilt > 0 : tilt < 0);
            if (Math.Abs(miss) <= Tolerance || isOutOfReach)
                break;
            (low, high) = miss < 0 ? (tilt, high) : (low, tilt);
            double step = tilt - miss / slope;
            tilt = slope > 0 && step > low && step < high ? step : (low + high) / 2;
        }
        wheel.CopyTo(weights);
        return weights;
    }

    /// <summary>Smallest difference between unequal payouts, which limits the search for odds; 0 if all are equal.</summary>
    public static double SmallestGap(IEnumerable<double> returns)
    {
        double[] sorted = [.. returns.Order()];
        return sorted.Skip(1).Zip(sorted, static (upper, lower) => upper - lower).Where(static gap => gap > Tolerance).DefaultIfEmpty().Min();
    }

    /// <summary>A wheel that favours high or low payouts, to reach the target return to player.</summary>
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
            _groupOfPocket = [.. returns.Select(value => Array.BinarySearch(_returns, value))];
            _counts = [.. _returns.Select(value => returns.Count(value.Equals))];
            _logs = new double[Count];
            _weights = new double[Count];
            _free = new bool[Count];
            _bends = new double[2 * Count];
        }

        public double LogLow { get; }
        public double LogHigh { get; }

        private int Count => _returns.Length;

        /// <summary>Calculates the pockets' probabilities for this tilt, and returns the resulting return to player.</summary>
        /// <param name="tilt">How strongly to favour pockets with high payouts, to raise the return to player.</param>
        /// <param name="slope">Change in the return to player per unit of tilt.</param>
        public double Apply(double tilt, out double slope)
        {
            for (int group = 0; group < Count; group++)
            {
                _logs[group] = _returns[group] * tilt;
                _bends[2 * group] = LogLow - _logs[group];
                _bends[2 * group + 1] = LogHigh - _logs[group];
            }
            double shift = SolveShift(EstimateShift());
            double total = Total(shift);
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

        // Estimates the factor (as a logarithm) that scales the probabilities to a total of 1.
        private double EstimateShift()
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

        // Refines the estimated factor (as a logarithm), so that the probabilities add up to exactly 1.
        private double SolveShift(double estimate)
        {
            double largest = double.NegativeInfinity;
            for (int group = 0; group < Count; group++)
            {
                _free[group] = LogLow < estimate + _logs[group] && estimate + _logs[group] < LogHigh;
                if (_free[group])
                    largest = Math.Max(largest, _logs[group]);
            }
            if (double.IsInfinity(largest))
                return estimate;
            double clamped = Sum(group => _free[group] ? 0 : Weight(estimate + _logs[group]));
            // Subtract the largest logarithm before each Math.Exp, so that the sum doesn't overflow.
            return Math.Log(1 - clamped) - largest - Math.Log(Sum(group => _free[group] ? Math.Exp(_logs[group] - largest) : 0));
        }

        private double Total(double shift) => Sum(group => Weight(_logs[group] + shift));

        private double Weight(double log)
        {
            if (log <= LogLow)
                return _low;
            return log >= LogHigh ? _high : Math.Exp(log);
        }

        // Sums a value over all pockets; pockets with the same payout have the same value.
        private double Sum(Func<int, double> getValue) => Enumerable.Range(0, Count).Sum(group => _counts[group] * getValue(group));
    }
}
