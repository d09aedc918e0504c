// Calculates the payout for how far the planets have moved on their rings.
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

    /// <summary>Multiplier added by the planets' latest steps; 0 if nothing would be left to collect afterwards.</summary>
    public float CalculatePartialMultiplier() => Sum(-1) > 0 ? (float)(Sum(0) - Sum(-1)) : 0;

    // Floats would round 2 - 1.2 down, and pay a gem too little.
    private decimal Sum(int offset) => rings.Sum(ring => (decimal)ring.GetStep(offset).Value);
}
