// The boosters that are offered automatically between rounds.
using Orvel.App.Models;

namespace Orvel.Play;

public static class TimedOffers
{
    private static Dictionary<AutoLBReason, Offer> Offers => Runtime.Get<Table>().Offers;

    public static void Add<TModel>(AutoLBReason reason, MenuType menu) where TModel : TimedFeatureModel, new() =>
        Offers[reason] = new(menu, static () => GameConfigs.Instance.Get<TModel>(), LastUsageTime: null);

    /// <summary>Adds a booster to the offers that open automatically between rounds.</summary>
    /// <param name="lastUsageTime">Reads the booster's last use, if the account stores it in a separate property.</param>
    public static void Add<TModel>(AutoLBReason reason, MenuType menu, Func<AccountViewModel, long> lastUsageTime)
        where TModel : class, ITimedFeatureModel, new() =>
        Offers[reason] = new(menu, static () => GameConfigs.Instance.Get<TModel>(), lastUsageTime);

    internal static Offer? Find(AutoLBReason reason) => Offers.GetValueOrDefault(reason);

    internal sealed record Offer(MenuType Menu, Func<ITimedFeatureModel> Config, Func<AccountViewModel, long>? LastUsageTime);

    private sealed class Table
    {
        public Dictionary<AutoLBReason, Offer> Offers { get; } = [];
    }
}
