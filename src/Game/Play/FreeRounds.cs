// Free rounds earned but not played yet, saved with the account.
namespace Orvel.Play;

internal static class FreeRounds
{
    /// <summary>Bet of the free round that was earned first; null if there is none.</summary>
    public static long? Next => Waiting is [var bet, ..] ? bet : null;

    private static List<long> Waiting => GameManager.Instance.Account.WaitingFreeRounds;

    public static void Add(long bet) => Store([.. Waiting, bet]);

    public static void Use(long bet)
    {
        List<long> left = [.. Waiting];
        left.Remove(bet);
        Store(left);
    }

    private static void Store(List<long> bets)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.WaitingFreeRounds, bets).Raise();
        GameManager.Instance.Account.SaveData(false);
    }
}
