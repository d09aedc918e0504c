// A toss that has been drawn, as the coins are to show it.
namespace Orvel.Games.Quick.ReziZu;

/// <param name="ResultIndex">1 is heads, the face at 180 degrees; 0 is tails.</param>
public readonly record struct CoinSpinData(float Duration, int Loops, int ResultIndex);

public sealed record SpinGame(IReadOnlyList<CoinSpinData> Coins, bool IsDead, bool UserPickedHead)
{
    /// <summary>All coins land on the called side, but for the first one of a lost toss.</summary>
    public static SpinGame Of(ReziZuModel model, int coinCount, bool isDead, bool isHead) => new(
        [.. Enumerable.Range(0, coinCount).Select(i => new CoinSpinData(model.SpinDuration, model.SpinLoops, isHead != (isDead && i == 0) ? 1 : 0))], isDead, isHead);
}
