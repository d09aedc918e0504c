// One class per poker combination, which recognises it and picks the cards that give it to the player.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.VideoPoker.ComboGeneratorUtils;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Generates hands by trial and check. Generate shuffles the deck, asks the subclass for a
/// candidate through TryGenerateCandidate, and accepts it only if IsCombo recognises the full hand
/// and VideoPokerHandEvaluator finds nothing stronger in it. A subclass may therefore offer
/// candidates that turn out too strong, since those are thrown away and another shuffle is tried.
/// The subclasses differ in how they choose cards: by groups of equal rank, by suit, or by runs of
/// ranks.
/// </summary>
public abstract class ComboGeneratorBase(VideoPokerCombo targetCombo)
{
    public const int HandSize = 5;

    private const int MaxAttempts = 300;

    public VideoPokerCombo TargetCombo => targetCombo;

    /// <summary>True even if the hand also fits a stronger combination: a straight flush is a straight too.</summary>
    public abstract bool IsCombo(in HandShape hand);

    public bool IsCombo(IReadOnlyList<int> cards) => IsCombo(new HandShape(cards));

    /// <summary>Picks cards that, with the held ones, make this combination and no stronger one; null if none were found.</summary>
    public List<int>? Generate(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count)
    {
        // With nothing to draw, the held cards are not checked at all.
        if (count <= 0)
            return [];
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            if (TryGenerateCandidate(heldCards, Shuffled(availableDeck), count) is not { } candidate)
                continue;
            int[] hand = [.. heldCards, .. candidate];
            // A flush, for instance, can turn out to be a straight flush, which IsCombo still
            // accepts and only the second test refuses.
            if (IsCombo(hand) && !VideoPokerHandEvaluator.ExceedsTarget(hand, targetCombo))
                return Shuffled(candidate);
        }
        return null;
    }

    /// <summary>
    /// Makes a single attempt in the deck's given order. Without a candidate, the held cards alone
    /// must make the combination. Stronger combinations are not ruled out here, so Generate can
    /// still return null after a true result.
    /// </summary>
    public virtual bool CanGenerate(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count) =>
        IsCombo([.. TryGenerateCandidate(heldCards, [.. availableDeck], count) ?? [], .. heldCards]);

    /// <summary>Returns the cards that complete `TargetCombo`, without the held ones; null if the deck has none.</summary>
    protected abstract List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count);

    /// <summary>Adds cards of unused ranks, so that no further pair appears.</summary>
    protected static List<int>? FillRemaining(List<int> deck, HashSet<int> usedRanks, List<int> existing, int count, Func<int, bool>? isEligible = null)
    {
        // `existing` counts towards `count`, so too many cards there give null as well.
        List<int> cards = [.. existing];
        // The size is tested again before each card, which ends the loop as soon as enough are
        // found. Eligibility comes before `usedRanks.Add`, because Add also records the rank, and
        // a refused card must not use it up. The caller's set is changed.
        foreach (int card in deck.TakeWhile(_ => cards.Count < count))
            if (isEligible?.Invoke(card) != false && usedRanks.Add(CardUtils.CalculateRank(card)))
                cards.Add(card);
        return cards.Count == count ? cards : null;
    }
}

public sealed class NoneComboGenerator() : ComboGeneratorBase(VideoPokerCombo.None)
{
    private const int Attempts = 20;

    public override bool IsCombo(in HandShape hand) => hand is { HasFiveCards: true, HasEqualRanks: false, IsFlush: false, IsStraight: false };

    /// <summary>
    /// A single order can fail by chance, for example by giving five cards of one suit, so several
    /// shuffles are tried.
    /// </summary>
    public override bool CanGenerate(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count) =>
        Enumerable.Range(0, Attempts).Any(_ => TryGenerateCandidate(heldCards, Shuffled(availableDeck), count) != null);

    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count)
    {
        if (FillRemaining(deck, GetRanks(heldCards), [], count) is not { } cards)
            return null;
        // Straights are not refused here; IsCombo does that in Generate, which then tries again.
        return new HandShape([.. heldCards, .. cards]) is { HasFiveCards: true, HasEqualRanks: false, IsFlush: false } ? cards : null;
    }
}

/// <summary>Picks cards that give the player equal ranks: pairs, three or four of a kind.</summary>
public abstract class RankGroupComboGenerator(VideoPokerCombo combo, int groupSize, int groupCount) : ComboGeneratorBase(combo)
{
    /// <summary>
    /// The groups may need more cards than may be drawn: two pairs from four different held ranks
    /// take two cards, so with a count of 1 FillRemaining returns null.
    /// </summary>
    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        BuildRankGroups(heldCards, deck, groupSize, groupCount, out HashSet<int> usedRanks) is { } groups
            ? FillRemaining(deck, usedRanks, groups, count)
            : null;
}

public sealed class PairComboGenerator() : RankGroupComboGenerator(VideoPokerCombo.Pair, groupSize: 2, groupCount: 1)
{
    /// <summary>
    /// Does not ask for five cards, so a shorter hand can count as a pair too. The same goes for
    /// two pairs and three of a kind.
    /// </summary>
    public override bool IsCombo(in HandShape hand) => hand is { Pairs: 1, Triples: 0, HasFour: false };
}

public sealed class TwoPairComboGenerator() : RankGroupComboGenerator(VideoPokerCombo.TwoPair, groupSize: 2, groupCount: 2)
{
    public override bool IsCombo(in HandShape hand) => hand is { Pairs: 2, Triples: 0, HasFour: false };
}

public sealed class ThreeOfAKindComboGenerator() : RankGroupComboGenerator(VideoPokerCombo.ThreeOfAKind, groupSize: 3, groupCount: 1)
{
    public override bool IsCombo(in HandShape hand) => hand is { Triples: 1, Pairs: 0, HasFour: false };
}

public sealed class FourOfAKindComboGenerator() : RankGroupComboGenerator(VideoPokerCombo.FourOfAKind, groupSize: 4, groupCount: 1)
{
    public override bool IsCombo(in HandShape hand) => hand is { HasFiveCards: true, HasFour: true };
}

public sealed class FullHouseComboGenerator() : ComboGeneratorBase(VideoPokerCombo.FullHouse)
{
    public override bool IsCombo(in HandShape hand) => hand is { HasFiveCards: true, Triples: 1, Pairs: 1 };

    /// <summary>
    /// The builder always completes all five cards and knows nothing of `count`, so any other count
    /// is turned away first.
    /// </summary>
    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        heldCards.Count + count == HandSize ? BuildTwoRoleRankGroups(heldCards, deck, primarySize: 3, secondarySize: 2) : null;
}

public sealed class FlushComboGenerator() : ComboGeneratorBase(VideoPokerCombo.Flush)
{
    public override bool IsCombo(in HandShape hand) => hand.IsFlush;

    /// <summary>
    /// Each suit starts with an empty set of used ranks. Held ranks need not be in it, because a
    /// held card of the same suit is itself the only one of its rank. Suits are tried one by one
    /// until one has enough cards.
    /// </summary>
    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) => GetOpenSuits(heldCards)
        .Select(suit => FillRemaining(deck, [], [], count, card => CardUtils.CalculateSuitId(card) == suit))
        .FirstOrDefault(static cards => cards != null);
}

/// <summary>Picks cards that give the player five consecutive ranks. `windows` lists the accepted runs, such as ten to ace.</summary>
public abstract class WindowComboGenerator(VideoPokerCombo combo, int[][] windows, bool requireSameSuit) : ComboGeneratorBase(combo)
{
    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        TryBuildFromWindows(heldCards, deck, windows, count, requireSameSuit);
}

/// <summary>
/// The run from ten to ace is included, since it is a plain straight in mixed suits. If it comes
/// out in one suit, Generate refuses it as too strong.
/// </summary>
public sealed class StraightComboGenerator() : WindowComboGenerator(VideoPokerCombo.Straight, BuildAllWindows(excludeRoyal: false), requireSameSuit: false)
{
    public override bool IsCombo(in HandShape hand) => hand.IsStraight;
}

/// <summary>
/// Leaves out the run from ten to ace, which in one suit belongs to RoyalFlushComboGenerator.
/// </summary>
public sealed class StraightFlushComboGenerator()
    : WindowComboGenerator(VideoPokerCombo.StraightFlush, BuildAllWindows(excludeRoyal: true), requireSameSuit: true)
{
    public override bool IsCombo(in HandShape hand) => hand is { IsFlush: true, IsStraight: true, IsRoyal: false };
}

public sealed class RoyalFlushComboGenerator() : WindowComboGenerator(VideoPokerCombo.RoyalFlush, [RoyalWindow], requireSameSuit: true)
{
    /// <summary>
    /// The ace has rank 1 although it ends the run, as in the last window of BuildAllWindows.
    /// </summary>
    public static readonly int[] RoyalWindow = [10, 11, 12, 13, 1];

    public override bool IsCombo(in HandShape hand) => hand is { IsFlush: true, IsRoyal: true };
}
