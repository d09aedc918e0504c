// Calculates every payout, so that all games round gems in the same way.
namespace Orvel.Foundation;

public static class Gems
{
    /// <summary>The stake times the multiplier, rounded down to whole gems.</summary>
    public static long Win(long stake, float multiplier) => ToAmount(decimal.Truncate(Multiply(stake, multiplier)));

    /// <summary>Like <see cref="Win"/>, but rounded to the nearest gem, with halves to the nearest even number.</summary>
    public static long WinRounded(long stake, float multiplier) => ToAmount(decimal.Round(Multiply(stake, multiplier), MidpointRounding.ToEven));

    /// <summary>Like <see cref="Win"/>, but rounds up to whole gems.</summary>
    public static long WinRoundedUp(long stake, float multiplier) => ToAmount(decimal.Ceiling(Multiply(stake, multiplier)));

    /// <summary>Like <see cref="Win"/>, but returns the stake if the win is less than one gem.</summary>
    public static long WinOrStake(long stake, float multiplier) => Win(stake, multiplier) is > 0 and var win ? win : stake;

    /// <summary>Returns the rewards multiplied for watching a video, or null if the multiplier is 0, which means no offer.</summary>
    public static List<ProductItem>? Multiply(IEnumerable<ProductItem> rewards, float multiplier) =>
        multiplier > 0 ? [.. rewards.Select(reward => new ProductItem(reward.ProductType, Win(reward.Value, multiplier)))] : null;

    // Use exact decimals: as a float, 0.7 is slightly too small and would cost a gem.
    private static decimal Multiply(long stake, float multiplier)
    {
        double estimate = (double)stake * multiplier;
        if (double.IsNaN(estimate) || stake == 0)
            return 0;
        return Math.Abs(estimate) < 1e19 ? stake * (decimal)multiplier : Math.Sign(estimate) * 1e19m;
    }

    private static long ToAmount(decimal gems) => (long)Math.Clamp(gems, long.MinValue, long.MaxValue);
}
