namespace Orvel.Benchmarks;

internal static class Measures
{
    /// <summary>The memory that this process uses.</summary>
    public static double Megabytes => Environment.WorkingSet / 1048576.0;

    /// <param name="fraction">0 to 1: 0.5 gives the median.</param>
    public static double Percentile(this List<double> values, double fraction) => values.Order().ElementAt((int)(fraction * (values.Count - 1)));
}
