// The one place where a multiplier and a stake become gems.
namespace Orvel.Foundation;

public static class Gems
{
    /// <summary>
    /// The stake times the multiplier as it is written (0.7, not the float next to it), cut to whole gems.
    /// What exceeds the largest amount is that amount.
    /// </summary>
    public static long Win(long stake, float multiplier) => ToAmount(decimal.Truncate(Multiply(stake, multiplier)));

    /// <summary>The same, rounded to the nearest gem, halves to the even one.</summary>
    public static long WinRounded(long stake, float multiplier) => ToAmount(decimal.Round(Multiply(stake, multiplier), MidpointRounding.ToEven));

    /// <summary>The same, rounded up.</summary>
    public static long WinRoundedUp(long stake, float multiplier) => ToAmount(decimal.Ceiling(Multiply(stake, multiplier)));

    /// <summary>As <see cref="Win"/>, but a win too small for one gem gives the stake back.</summary>
    public static long WinOrStake(long stake, float multiplier) => Win(stake, multiplier) is > 0 and var win ? win : stake;

    /// <summary>What a video makes of rewards; null, no offer, unless the multiplier is above 0.</summary>
    public static List<ProductItem>? Multiply(IEnumerable<ProductItem> rewards, float multiplier) =>
        multiplier > 0 ? [.. rewards.Select(one => new ProductItem(one.ProductType, Win(one.Value, multiplier)))] : null;

    private static decimal Multiply(long stake, float multiplier)
    {
        double rough = (double)stake * multiplier;
        if (double.IsNaN(rough) || stake == 0)
            return 0;
        return Math.Abs(rough) < 1e19 ? stake * (decimal)multiplier : Math.Sign(rough) * 1e19m;
    }

    private static long ToAmount(decimal gems) => (long)Math.Clamp(gems, long.MinValue, long.MaxValue);
}
