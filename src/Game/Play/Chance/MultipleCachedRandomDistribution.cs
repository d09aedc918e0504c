// Several saved shuffle bags, such as one for each board, risk or bet.
namespace Orvel.Play.Chance;

/// <summary>
/// Keeps shuffle bags by their preference key, so that each key has its own order of results and
/// its own saved progress. Bags come from a constructor or from `AddDistribution`, and a key's bag
/// must be there before `GetValue` can draw from it. The bags save and restore themselves; this
/// class only decides which one to use, replace or drop.
/// </summary>
public sealed class MultipleCachedRandomDistribution
{
    private readonly Dictionary<string, CachedRandomDistribution> _cacheMap = [];

    public MultipleCachedRandomDistribution()
    {
    }

    public MultipleCachedRandomDistribution(
        IReadOnlyList<int[]> data, IReadOnlyList<float[]> probabilities, IReadOnlyList<int> numberOfSamples,
        IReadOnlyList<string> samplePrefKeys, int saveThreshold)
    {
        if (data.Count != probabilities.Count || data.Count != numberOfSamples.Count || data.Count != samplePrefKeys.Count)
            throw new ArgumentException("All input lists must have the same length.");
        // If a key occurs twice, the later entry replaces the earlier one.
        for (int i = 0; i < data.Count; i++)
            _cacheMap[samplePrefKeys[i]] = new CachedRandomDistribution(data[i], probabilities[i], numberOfSamples[i], samplePrefKeys[i], saveThreshold);
    }

    public MultipleCachedRandomDistribution(int[] data, float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold)
        : this([data], [probabilities], [numberOfSamples], [samplePrefKey], saveThreshold)
    {
    }

    /// <summary>Adds a shuffle bag, or replaces the key's old one if the weights differ.</summary>
    public void AddDistribution(float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold)
    {
        // Compares the weights themselves, not their proportions, so {1, 1} and {2, 2} differ. The
        // new bag still continues the order saved under this key if the counts match, such as 50
        // and 50 of 100; otherwise it discards that order.
        if (!_cacheMap.TryGetValue(samplePrefKey, out CachedRandomDistribution? bag) || !bag.Probabilities.SequenceEqual(probabilities))
            _cacheMap[samplePrefKey] = DistributorCreation.CreateCachedRandomDistribution(probabilities, numberOfSamples, samplePrefKey, saveThreshold);
    }

    public int GetValue(string key) => _cacheMap.TryGetValue(key, out CachedRandomDistribution? bag)
        ? bag.GetValue()
        : throw new KeyNotFoundException("No CachedRandomDistribution found for key: " + key);

    /// <summary>Reshuffles one shuffle bag, or all for "", then removes every bag: add them again.</summary>
    public void Refresh(string key = "")
    {
        foreach ((string bagKey, CachedRandomDistribution bag) in _cacheMap)
            if (key.Length == 0 || bagKey == key)
                bag.Refresh();
        // Bags that weren't reshuffled keep their saved copy, so they continue from it when added
        // again with the same settings.
        _cacheMap.Clear();
    }
}
