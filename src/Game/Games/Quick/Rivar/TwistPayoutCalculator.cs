// What the rings would pay now.
namespace Orvel.Games.Quick.Rivar;

public enum PayoutType { All = 0, Partial = 1 }

public sealed class TwistPayoutCalculator(IReadOnlyList<Ring> rings)
{
    public (long Amount, float Multiplier) Calculate(PayoutType type, long bet)
    {
        float multiplier = type switch { PayoutType.All => CalculateAllMultiplier(), PayoutType.Partial => CalculatePartialMultiplier(), _ => 0 };
        return (Gems.Win(bet, multiplier), multiplier);
    }

    public float CalculateAllMultiplier() => (float)Sum(0);

    /// <summary>What the last step of each ring has added; 0 where that is all there is.</summary>
    public float CalculatePartialMultiplier() => Sum(-1) > 0 ? (float)(Sum(0) - Sum(-1)) : 0;

    // The values as they are written: as floats, 2 less 1.2 would show as 0.8 and pay a gem less.
    private decimal Sum(int offset) => rings.Sum(ring => (decimal)ring.GetStep(offset).Value);
}
