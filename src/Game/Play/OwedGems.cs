// Gems due to the player for a running round or an uncollected win. They are saved with the account: after a crash, the next start pays them.
namespace Orvel.Play;

public static class OwedGems
{
    public static long Amount => GameManager.Instance.Account.OwedGems;

    public static void Change(long by)
    {
        if (by == 0)
            return;
        // Compare before adding, to avoid an overflow. Int128 would be simpler, but it isn't precompiled and would delay the first tap.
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
