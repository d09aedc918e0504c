// Creates shuffle bags that return 0, 1, 2 and so on, each as often as its weight says.
namespace Orvel.Play.Chance;

public static class DistributorCreation
{
    public static int[] GenerateIds(int length) => [.. Enumerable.Range(0, length)];

    /// <summary>Counts how often each result occurs in a full shuffle bag, to calculate a game's exact odds.</summary>
    /// <param name="numberOfSamples">Number of results in the bag; rounding can change it slightly.</param>
    public static int[] CountResults(float[] probabilities, int numberOfSamples) =>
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
