// Calculates what the rings would pay if the player collected now.
namespace Orvel.Games.Quick.Rivar;

public enum PayoutType { All = 0, Partial = 1 }

public sealed class TwistPayoutCalculator(IReadOnlyList<Ring> rings)
{
    public (long Amount, float Multiplier) Calculate(PayoutType type, long bet)
    {
        float multiplier = type switch
        {
            PayoutType.All => CalculateAllMultiplier(),
            PayoutType.Partial => CalculatePartialMultiplier(),
            _ => 0,
        };
        return (Gems.Win(bet, multiplier), multiplier);
    }

    public float CalculateAllMultiplier() => (float)Sum(0);

    /// <summary>Multiplier of a partial payout: what the last step of each ring has added. It is 0 if no win would remain in play.</summary>
    public float CalculatePartialMultiplier() => Sum(-1) > 0 ? (float)(Sum(0) - Sum(-1)) : 0;

    // Sums decimals, because with floats 2 - 1.2 would pay one gem less than shown.
    private decimal Sum(int offset) => rings.Sum(ring => (decimal)ring.GetStep(offset).Value);
}
