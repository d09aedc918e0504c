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

    /// <summary>A partial payout pays each ring's last step, but only if a win remains.</summary>
    public float CalculatePartialMultiplier() => Sum(-1) > 0 ? (float)(Sum(0) - Sum(-1)) : 0;

    // Floats would round 2 - 1.2 down, and pay a gem too little.
    private decimal Sum(int offset) => rings.Sum(ring => (decimal)ring.GetStep(offset).Value);
}
