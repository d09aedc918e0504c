// Multiplies stakes: every payout is calculated here, so all games round alike.
namespace Orvel.Foundation;

public static class Gems
{
    /// <summary>
    /// The stake times the multiplier, cut off to whole gems. The multiplier counts as written: 0.7, not the float next to it.
    /// Capped at the largest possible amount.
    /// </summary>
    public static long Win(long stake, float multiplier) => ToAmount(decimal.Truncate(Multiply(stake, multiplier)));

    /// <summary>Like <see cref="Win"/>, but rounded to the nearest gem, and halves to the even one.</summary>
    public static long WinRounded(long stake, float multiplier) => ToAmount(decimal.Round(Multiply(stake, multiplier), MidpointRounding.ToEven));

    /// <summary>Like <see cref="Win"/>, but rounded up.</summary>
    public static long WinRoundedUp(long stake, float multiplier) => ToAmount(decimal.Ceiling(Multiply(stake, multiplier)));

    /// <summary>Like <see cref="Win"/>, but returns the stake if the win is less than one gem.</summary>
    public static long WinOrStake(long stake, float multiplier) => Win(stake, multiplier) is > 0 and var win ? win : stake;

    /// <summary>Rewards multiplied for watching a video. Null if the multiplier isn't above 0: no video is offered then.</summary>
    public static List<ProductItem>? Multiply(IEnumerable<ProductItem> rewards, float multiplier) =>
        multiplier > 0 ? [.. rewards.Select(reward => new ProductItem(reward.ProductType, Win(reward.Value, multiplier)))] : null;

    private static decimal Multiply(long stake, float multiplier)
    {
        double estimate = (double)stake * multiplier;
        if (double.IsNaN(estimate) || stake == 0)
            return 0;
        return Math.Abs(estimate) < 1e19 ? stake * (decimal)multiplier : Math.Sign(estimate) * 1e19m;
    }

    private static long ToAmount(decimal gems) => (long)Math.Clamp(gems, long.MinValue, long.MaxValue);
}
