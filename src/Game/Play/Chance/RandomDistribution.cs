// A shuffle bag: a deck holds every value as often as its weight says, and draws take one card after another.
namespace Orvel.Play.Chance;

/// <summary>
/// Over each deck the frequencies are exact, so the long streaks of independent draws can't happen.
/// A new deck is dealt when the last card is used.
/// </summary>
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

    /// <summary>The weights, one for each value; they need not sum to 1.</summary>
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

    /// <summary>Takes over a stored deck with the position of its last drawn card, if this bag could have dealt it.</summary>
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

    /// <summary>True when the deck holds the very cards that this bag deals, in any order.</summary>
    public bool MatchesConfiguration(int[] candidate)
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
        if (total != candidate.Length)
            return false;
        foreach (int value in candidate)
        {
            int count = left.GetValueOrDefault(value);
            if (count == 0)
                return false;
            left[value] = count - 1;
        }
        return true;
    }

    /// <summary>How often each value stands in a deck. The sum may miss the sample size by a few: shares are rounded one by one.</summary>
    public static int[] ComputeCounts(int[] values, float[] probabilities, int sampleSize)
    {
        double exact = 0;
        foreach (float probability in probabilities)
            exact += probability;
        float sum = (float)exact;
        if (!(sum > 0))
            throw new InvalidOperationException("Total probabilities must be greater than 0");

        // Single precision throughout: stored decks are compared with these very counts.
        var counts = new int[values.Length];
        for (int i = 0; i < counts.Length; i++)
        {
            float share = probabilities[i] / sum;
            share *= sampleSize;
            counts[i] = (int)Math.Round((double)share, MidpointRounding.AwayFromZero);
        }
        return counts;
    }

    /// <summary>Deals a new shuffled deck.</summary>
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
        int at = 0;
        for (int i = 0; i < counts.Length; i++)
        {
            samples.AsSpan(at, counts[i]).Fill(values[i]);
            at += counts[i];
        }
        EnumerableUtils.Shuffle(samples);
        return samples;
    }

    /// <summary>A new deck was dealt.</summary>
    protected virtual void OnSamplesGenerated(int[] generated) { }

    /// <summary>The card at this position is drawn now.</summary>
    protected virtual void OnIndexAdvanced(int currentIndex) { }
}
