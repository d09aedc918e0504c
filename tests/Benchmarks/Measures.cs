// What several measures need.
namespace Orvel.Benchmarks;

internal static class Measures
{
    /// <summary>The memory of this process.</summary>
    public static double Megabytes => Environment.WorkingSet / 1048576.0;

    public static double Percentile(this List<double> values, double part) => values.Order().ElementAt((int)(part * (values.Count - 1)));
}
