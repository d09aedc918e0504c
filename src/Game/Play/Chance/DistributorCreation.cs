// Makes shuffle bags whose drawn value is the index of its weight.
namespace Orvel.Play.Chance;

public static class DistributorCreation
{
    public static int[] GenerateIds(int length) => [.. Enumerable.Range(0, length)];

    /// <summary>How many cards each outcome has in such a deck: what a game's returns are counted over.</summary>
    public static int[] CountCards(float[] probabilities, int numberOfSamples) =>
        RandomDistribution.ComputeCounts(GenerateIds(probabilities.Length), probabilities, numberOfSamples);

    public static RandomDistribution CreateRandomDistribution(float[] probabilities, int numberOfSamples) =>
        new(GenerateIds(probabilities.Length), probabilities, numberOfSamples);

    public static CachedRandomDistribution CreateCachedRandomDistribution(float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold) =>
        new(GenerateIds(probabilities.Length), probabilities, numberOfSamples, samplePrefKey, saveThreshold);

    public static MultipleCachedRandomDistribution CreateMultipleCachedRandomDistribution(float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold) =>
        new(GenerateIds(probabilities.Length), probabilities, numberOfSamples, samplePrefKey, saveThreshold);

    public static MultipleCachedRandomDistribution CreateMultipleCachedRandomDistribution(IReadOnlyList<float[]> probabilities, IReadOnlyList<int> numberOfSamples, IReadOnlyList<string> samplePrefKey, int saveThreshold) =>
        new([.. probabilities.Select(static weights => GenerateIds(weights.Length))], probabilities, numberOfSamples, samplePrefKey, saveThreshold);
}
