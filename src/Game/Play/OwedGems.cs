// What the player is owed while a round runs or a win waits to be collected. It is stored with the account, so whatever ends the program, the next start pays it.
namespace Orvel.Play;

public static class OwedGems
{
    public static long Amount => GameManager.Instance.Account.OwedGems;

    public static void Change(long by)
    {
        if (by == 0)
            return;
        // Not in 128 bits: these are never compiled ahead, and would hold up the first press.
        long owed = Math.Max(0, Amount);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.OwedGems, by > long.MaxValue - owed ? long.MaxValue : Math.Max(0, owed + by)).Raise();
        GameManager.Instance.Account.SaveData(false);
    }

    /// <summary>Pays everything that is still owed: an earlier run was broken off.</summary>
    public static void Pay()
    {
        long gems = Amount;
        if (gems == 0)
            return;
        Change(-gems);
        new GemPurchasedEvent(gems, EconomyPlace.None).Raise();
    }
}
