// The common buttons of all game screens. Each feature registers its own button here.
using Orvel.Ui.Screens;

namespace Orvel.Ui;

/// <summary>The offers beside every game's board, in the order in which they are shown.</summary>
public enum Offer { FreeGems, FortuneWheel, FreePlay, EndlessChain }

/// <summary>The entries of the header's folding menu, from top to bottom.</summary>
public enum MenuEntry { Settings, Leaderboard, Achievements, RemoveAds }

public static class ScreenButtons
{
    /// <param name="build">Returns a <see cref="Widgets.SideButton"/>, or an object that contains one.</param>
    public static void Add(Offer offer, Func<SceneObject> build) => Runtime.Get<Table>().Offers[offer] = build;

    /// <param name="build">Returns a button built with <see cref="Entry"/>, so that it fits into the folding menu.</param>
    public static void Add(MenuEntry entry, Func<SceneObject> build) => Runtime.Get<Table>().Entries[entry] = build;

    /// <summary>Builds a button for the header's folding menu.</summary>
    public static SceneObject Entry(string icon, string textKey, ButtonLook? look = null) => HeaderMenu.Entry(icon, textKey, look ?? Look.Violet);

    internal static IEnumerable<SceneObject> BuildOffers(IEnumerable<Offer> wanted) =>
        Runtime.Get<Table>().Offers.IntersectBy(wanted, static offer => offer.Key).Select(static offer => BuildOffer(offer.Value));

    internal static IEnumerable<SceneObject> BuildEntries() => Runtime.Get<Table>().Entries.Select(static entry => entry.Value().Named(entry.Key.ToString()));

    private static SceneObject BuildOffer(Func<SceneObject> build)
    {
        SceneObject offer = build();
        offer.Find<Widgets.SideButton>()!.IsCommonOffer = true;
        return offer;
    }

    private sealed class Table
    {
        public SortedDictionary<Offer, Func<SceneObject>> Offers { get; } = [];
        public SortedDictionary<MenuEntry, Func<SceneObject>> Entries { get; } = [];
    }
}
