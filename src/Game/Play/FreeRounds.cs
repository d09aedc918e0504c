// The rounds that videos brought and that aren't played yet. They are stored with the account, so they outlast the end of the program.
namespace Orvel.Play;

internal static class FreeRounds
{
    /// <summary>The bet of the one that has waited longest.</summary>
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
