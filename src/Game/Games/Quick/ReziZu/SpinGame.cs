// A toss with its predetermined result: the side on which each coin lands.
namespace Orvel.Games.Quick.ReziZu;

/// <param name="ResultIndex">The side that ends up in front: 0 is tails, 1 is heads.</param>
public readonly record struct CoinSpinData(float Duration, int Loops, int ResultIndex);

public sealed record SpinGame(IReadOnlyList<CoinSpinData> Coins, bool IsDead, bool UserPickedHead)
{
    /// <summary>Lands all coins on the called side; if the toss is lost, the first coin lands on the other side.</summary>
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
