// The predetermined result of a toss of one or more coins.
namespace Orvel.Games.Quick.ReziZu;

/// <param name="ResultIndex">The side that ends up in front: 0 is tails, 1 is heads.</param>
public readonly record struct CoinSpinData(float Duration, int Loops, int ResultIndex);

public sealed record SpinGame(IReadOnlyList<CoinSpinData> Coins, bool IsDead, bool UserPickedHead)
{
    /// <summary>Chooses the coins' sides to match the result; one wrong coin is enough to lose.</summary>
    /// <param name="isDead">True if the toss is lost.</param>
    /// <param name="isHead">True if the player called heads.</param>
    public static SpinGame Of(ReziZuModel model, int coinCount, bool isDead, bool isHead)
    {
        return new SpinGame([.. Enumerable.Range(0, coinCount).Select(Spin)], isDead, isHead);

        CoinSpinData Spin(int index)
        {
            bool landsOnHeads = isHead != (isDead && index == 0);
            return new CoinSpinData(model.SpinDuration, model.SpinLoops, landsOnHeads ? 1 : 0);
        }
    }
}
