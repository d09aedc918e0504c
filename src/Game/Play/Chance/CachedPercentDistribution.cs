// Draws hits and misses from saved shuffle bags: of 100 tries, exactly the given percentage are hits.
namespace Orvel.Play.Chance;

public sealed class CachedPercentDistribution(string samplePrefKeyPrefix)
{
    private const int SampleCount = 100;
    private const int SaveThreshold = 1;

    private readonly Dictionary<int, CachedRandomDistribution> _distributions = [];

    /// <summary>Returns 1 for a hit, which has the given probability in percent, or 0 for a miss.</summary>
    public int GetValue(int percent)
    {
        if (percent <= 0)
            return 0;
        if (percent >= 100)
            return 1;
        if (!_distributions.TryGetValue(percent, out CachedRandomDistribution? bag))
        {
            float hit = percent / 100f;
            bag = DistributorCreation.CreateCachedRandomDistribution([1 - hit, hit], SampleCount, $"{samplePrefKeyPrefix}_{percent}", SaveThreshold);
            _distributions.Add(percent, bag);
        }
        return bag.GetValue();
    }

    /// <summary>The same for a probability from 0 to 1, rounded down to whole percent: below 0.01, it never hits.</summary>
    public int GetValue(float probability) => GetValue((int)MathF.Floor(probability * 100));
}
