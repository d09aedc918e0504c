// Splits a bet into chips.
namespace Orvel.Foundation;

public static class BetUtils
{
    /// <summary>Returns how many chips of each denomination make up a total. A remainder too small for any chip is left out.</summary>
    public static List<long> Distribute(IReadOnlyList<long> denominations, long total)
    {
        var counts = new long[denominations.Count];
        foreach (int i in Enumerable.Range(0, counts.Length).OrderByDescending(i => denominations[i]))
        {
            long denomination = denominations[i];
            if (denomination < 1 || denomination > total)
                continue;
            counts[i] = Math.DivRem(total, denomination, out total);
            if (total <= 0)
                break;
        }
        return [.. counts];
    }
}
