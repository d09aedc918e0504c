// Creates shuffle bags whose values are the indexes of the given weights.
namespace Orvel.Play.Chance;

public static class DistributorCreation
{
    public static int[] GenerateIds(int length) => [.. Enumerable.Range(0, length)];

    /// <summary>Counts how often each result occurs in a full shuffle bag, to calculate a game's exact odds.</summary>
    public static int[] CountCards(float[] probabilities, int numberOfSamples) =>
        RandomDistribution.ComputeCounts(GenerateIds(probabilities.Length), probabilities, numberOfSamples);

    public static RandomDistribution CreateRandomDistribution(float[] probabilities, int numberOfSamples) =>
        new(GenerateIds(probabilities.Length), probabilities, numberOfSamples);

    public static CachedRandomDistribution CreateCachedRandomDistribution(
        float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold) =>
        new(GenerateIds(probabilities.Length), probabilities, numberOfSamples, samplePrefKey, saveThreshold);

    public static MultipleCachedRandomDistribution CreateMultipleCachedRandomDistribution(
        float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold) =>
        new(GenerateIds(probabilities.Length), probabilities, numberOfSamples, samplePrefKey, saveThreshold);

    public static MultipleCachedRandomDistribution CreateMultipleCachedRandomDistribution(
        IReadOnlyList<float[]> probabilities, IReadOnlyList<int> numberOfSamples, IReadOnlyList<string> samplePrefKey, int saveThreshold)
    {
        int[][] ids = [.. probabilities.Select(static weights => GenerateIds(weights.Length))];
        return new(ids, probabilities, numberOfSamples, samplePrefKey, saveThreshold);
    }
}
