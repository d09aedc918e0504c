// Picks cards that complete a given poker combination.
using Orvel.Play.Chance;
using static Orvel.Games.Common.Cards.CardUtils;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Finds the cards that are missing from a held hand, for the generators of poker combinations. The
/// builders count what is held, choose ranks or suits at random, and return just the new cards, or
/// null if the deck cannot supply them. Among cards of a chosen rank they take the first in the
/// deck's order, so it is the caller who shuffles the deck to vary the suits.
/// </summary>
internal static class ComboGeneratorUtils
{
    /// <summary>
    /// Shuffles a copy, so the source keeps its order.
    /// </summary>
    public static List<T> Shuffled<T>(IEnumerable<T> source)
    {
        List<T> list = [.. source];
        EnumerableUtils.Shuffle(list);
        return list;
    }

    public static HashSet<int> GetRanks(IEnumerable<int> cards) => [.. cards.Select(CalculateRank)];

    /// <summary>
    /// Ranks that do not occur have no entry, so callers read the counts with a default of 0.
    /// </summary>
    public static Dictionary<int, int> GetRankCounts(IEnumerable<int> cards) => cards.CountBy(CalculateRank).ToDictionary();

    public static Dictionary<int, int> GetSuitCounts(IEnumerable<int> cards) => cards.CountBy(CalculateSuitId).ToDictionary();

    /// <summary>Suits in which the held cards can still become a flush, in random order.</summary>
    public static List<int> GetOpenSuits(IReadOnlyList<int> heldCards)
    {
        Dictionary<int, int> held = GetSuitCounts(heldCards);
        // A suit is open if it holds all the held cards. With none held, 0 == 0 opens every suit;
        // with two suits held, none is open.
        return Shuffled(Enumerable.Range(0, SuitCount).Where(suit => held.GetValueOrDefault(suit) == heldCards.Count));
    }

    /// <summary>All runs of five ranks that make a straight: from ace-to-five up to ten-to-ace, the royal one.</summary>
    public static int[][] BuildAllWindows(bool excludeRoyal) =>
        [
            .. Enumerable.Range(0, excludeRoyal ? 9 : 10).Select(static start =>
                Enumerable.Range(start, ComboGeneratorBase.HandSize).Select(static step => step % SuitCardCount + MinRank).ToArray()),
        ];

    /// <summary>Picks cards that complete groups of equal rank, such as two pairs.</summary>
    public static List<int>? BuildRankGroups(IReadOnlyList<int> heldCards, List<int> deck, int groupSize, int groupCount, out HashSet<int> usedRanks)
    {
        Dictionary<int, int> held = GetRankCounts(heldCards);
        ILookup<int, int> pools = deck.ToLookup(CalculateRank);
        // Ranks that need the fewest cards come first, so held cards are used before new ranks;
        // the stable sort keeps the random order among equals. For one pair with 7, 7, K held, the
        // needs are 0 for the seven, 1 for the king and 2 for others: the seven is chosen and no
        // card is added. A negative need means that too many are held.
        int[] ranks =
        [
            .. Shuffled(Enumerable.Range(MinRank, SuitCardCount))
                .Where(rank => Need(rank) >= 0 && Need(rank) <= pools[rank].Count())
                .OrderBy(Need)
                .Take(groupCount),
        ];
        // Held ranks count as used as well, or a filler card could pair up with one of them.
        usedRanks = [.. GetRanks(heldCards), .. ranks];
        return ranks.Length == groupCount ? [.. ranks.SelectMany(rank => pools[rank].Take(Need(rank)))] : null;

        int Need(int rank) => groupSize - held.GetValueOrDefault(rank);
    }

    public static List<int>? BuildTwoRoleRankGroups(IReadOnlyList<int> heldCards, List<int> deck, int primarySize, int secondarySize)
    {
        Dictionary<int, int> held = GetRankCounts(heldCards);
        ILookup<int, int> pools = deck.ToLookup(CalculateRank);
        List<int> ranks = Shuffled(Enumerable.Range(MinRank, SuitCardCount));
        // Tries ranks in both roles until the two cover every held card. With 9, 9, 4 held for a
        // full house, either a nine and a four or two fours can come back, depending on the
        // shuffle.
        foreach (int primary in ranks.Where(rank => Fits(rank, primarySize)))
            foreach (int secondary in ranks.Where(rank => rank != primary && Fits(rank, secondarySize)))
                if (Held(primary) + Held(secondary) == heldCards.Count)
                    return [.. Complete(primary, primarySize), .. Complete(secondary, secondarySize)];
        return null;

        int Held(int rank) => held.GetValueOrDefault(rank);
        bool Fits(int rank, int size) => Held(rank) <= size && Held(rank) + pools[rank].Count() >= size;
        IEnumerable<int> Complete(int rank, int size) => pools[rank].Take(size - Held(rank));
    }

    public static List<int>? TryBuildFromWindows(IReadOnlyList<int> heldCards, List<int> deck, int[][] windows, int count, bool requireSameSuit)
    {
        HashSet<int> heldRanks = GetRanks(heldCards);
        // Fewer ranks than cards means a held pair, which no straight can contain.
        if (heldRanks.Count < heldCards.Count)
            return null;
        List<int[]> open = Shuffled(windows.Where(heldRanks.IsSubsetOf));
        IEnumerable<IEnumerable<int>> sources = requireSameSuit
            ? GetOpenSuits(heldCards).Select(suit => deck.Where(card => CalculateSuitId(card) == suit))
            : [deck];
        // Evaluated lazily, so the search ends at the first window that works. A window must lack
        // exactly `count` ranks: with 5, 6, 7 held, the run 4 to 8 lacks 4 and 8 and fits a count
        // of 2. A count that does not fill the hand to five gives null.
        return (from source in sources
                let pools = source.ToLookup(CalculateRank)
                from window in open
                let missing = window.Except(heldRanks).ToArray()
                where missing.Length == count && missing.All(pools.Contains)
                select missing.Select(rank => pools[rank].First()).ToList()).FirstOrDefault();
    }
}
