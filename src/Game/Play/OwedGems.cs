// Saves the gems due to the player, so that the next start pays them after a crash.
namespace Orvel.Play;

public static class OwedGems
{
    public static long Amount => GameManager.Instance.Account.OwedGems;

    public static void Change(long by)
    {
        if (by == 0)
            return;
        // Compare with long.MaxValue before adding, because the sum could overflow.
        long owed = Math.Max(0, Amount);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.OwedGems, by > long.MaxValue - owed ? long.MaxValue : Math.Max(0, owed + by)).Raise();
        GameManager.Instance.Account.SaveData(false);
    }

    /// <summary>Pays the gems that were still due to the player when the program last ended.</summary>
    public static void Pay()
    {
        long gems = Amount;
        if (gems == 0)
            return;
        Change(-gems);
        new GemPurchasedEvent(gems, EconomyPlace.None).Raise();
    }
}
