// A shuffle bag: returns each value as often as its weight says, but in random order.
namespace Orvel.Play.Chance;

/// <summary>A shuffle bag, because independent random numbers could give long losing streaks.</summary>
public class RandomDistribution
{
    private readonly int[] _data;
    private readonly float[] _probabilities;
    private readonly int _numberOfSamples;
    private readonly Lock _lock = new();
    private int[]? _samples;
    private int _index;

    public RandomDistribution(int[] data, float[] probabilities, int numberOfSamples)
    {
        if (data.Length != probabilities.Length)
            throw new InvalidOperationException("data.Length and probabilities.Length must be equal");
        _data = data;
        _probabilities = probabilities;
        _numberOfSamples = numberOfSamples;
    }

    /// <summary>Relative probabilities of the values; their sum needn't be 1.</summary>
    public IReadOnlyList<float> Probabilities => _probabilities;

    public int GetValue()
    {
        lock (_lock)
        {
            _index++;
            if (_samples == null || _index >= _samples.Length)
            {
                _samples = GenerateSamples(_data, _probabilities, _numberOfSamples);
                _index = 0;
                OnSamplesGenerated(_samples);
            }
            OnIndexAdvanced(_index);
            return _samples[_index];
        }
    }

    public void ResetSamples()
    {
        lock (_lock)
        {
            _samples = null;
            _index = 0;
        }
    }

    /// <summary>Continues a saved shuffle bag; false if the configured weights have changed since.</summary>
    public bool TryRestore(int[]? restoredSamples, int restoredIndex)
    {
        if (restoredSamples == null || restoredIndex < 0 || restoredIndex >= restoredSamples.Length || !MatchesConfiguration(restoredSamples))
            return false;
        lock (_lock)
        {
            _samples = restoredSamples;
            _index = restoredIndex;
        }
        return true;
    }

    /// <summary>True if the saved list contains each value as often as the configured weights now demand.</summary>
    public bool MatchesConfiguration(int[] savedSamples)
    {
        int[] counts;
        try
        {
            counts = ComputeCounts(_data, _probabilities, _numberOfSamples);
        }
        catch (InvalidOperationException)
        {
            return false;
        }

        var left = new Dictionary<int, int>();
        long total = 0;
        for (int i = 0; i < counts.Length; i++)
        {
            if (counts[i] < 0)
                return false;
            left[_data[i]] = left.GetValueOrDefault(_data[i]) + counts[i];
            total += counts[i];
        }
        if (total != savedSamples.Length)
            return false;
        foreach (int value in savedSamples)
        {
            int count = left.GetValueOrDefault(value);
            if (count == 0)
                return false;
            left[value] = count - 1;
        }
        return true;
    }

    /// <summary>Returns how often a shuffle bag of `sampleSize` values contains each value, rounded to whole numbers.</summary>
    public static int[] ComputeCounts(int[] values, float[] probabilities, int sampleSize)
    {
        double exact = 0;
        foreach (float probability in probabilities)
            exact += probability;
        float sum = (float)exact;
        if (!(sum > 0))
            throw new InvalidOperationException("Total probabilities must be greater than 0");

        // Keep `float`: `double` would round some counts differently, and players' saved shuffle bags would no longer match.
        var counts = new int[values.Length];
        for (int i = 0; i < counts.Length; i++)
        {
            float share = probabilities[i] / sum;
            share *= sampleSize;
            counts[i] = (int)Math.Round((double)share, MidpointRounding.AwayFromZero);
        }
        return counts;
    }

    public static int[] GenerateSamples(int[] values, float[] probabilities, int sampleSize)
    {
        int[] counts = ComputeCounts(values, probabilities, sampleSize);
        int total = 0;
        foreach (int count in counts)
        {
            if (count < 0)
                throw new InvalidOperationException("Probabilities must not be negative");
            total += count;
        }
        if (total == 0)
            throw new InvalidOperationException("Sample count resolved to 0; increase numberOfSamples");

        var samples = new int[total];
        int start = 0;
        for (int i = 0; i < counts.Length; i++)
        {
            samples.AsSpan(start, counts[i]).Fill(values[i]);
            start += counts[i];
        }
        EnumerableUtils.Shuffle(samples);
        return samples;
    }

    /// <summary>Called after each shuffle, with the new order of the values.</summary>
    protected virtual void OnSamplesGenerated(int[] generated) { }

    /// <summary>Called whenever a value is returned, with its index in the shuffled order.</summary>
    protected virtual void OnIndexAdvanced(int currentIndex) { }
}
