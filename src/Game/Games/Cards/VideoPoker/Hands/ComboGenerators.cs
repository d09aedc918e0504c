// For each combination: how it is recognised, and how cards are found that complete it around the held ones.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.VideoPoker.ComboGeneratorUtils;

namespace Orvel.Games.Cards.VideoPoker;

public abstract class ComboGeneratorBase(VideoPokerCombo targetCombo)
{
    public const int HandSize = 5;

    private const int MaxAttempts = 300;

    public VideoPokerCombo TargetCombo => targetCombo;

    /// <summary>Each test stands alone: a straight flush is a straight too.</summary>
    public abstract bool IsCombo(in HandShape hand);

    public bool IsCombo(IReadOnlyList<int> cards) => IsCombo(new HandShape(cards));

    /// <summary>So many cards of the deck, in random order, with which the held ones show this combination and no stronger. Null if none were found.</summary>
    public List<int>? Generate(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count)
    {
        if (count <= 0)
            return [];
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            if (TryGenerateCandidate(heldCards, Shuffled(availableDeck), count) is not { } candidate)
                continue;
            int[] hand = [.. heldCards, .. candidate];
            if (IsCombo(hand) && !VideoPokerHandEvaluator.ExceedsTarget(hand, targetCombo))
                return Shuffled(candidate);
        }
        return null;
    }

    public virtual bool CanGenerate(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count) =>
        IsCombo([.. TryGenerateCandidate(heldCards, [.. availableDeck], count) ?? [], .. heldCards]);

    /// <summary>One attempt, with the cards of a working copy of the deck in their order.</summary>
    protected abstract List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count);

    /// <summary>Adds cards of ranks that aren't used yet, until there are so many. Null where that doesn't come out.</summary>
    protected static List<int>? FillRemaining(List<int> deck, HashSet<int> usedRanks, List<int> existing, int count, Func<int, bool>? isEligible = null)
    {
        List<int> cards = [.. existing];
        foreach (int card in deck.TakeWhile(_ => cards.Count < count))
            if (isEligible?.Invoke(card) != false && usedRanks.Add(CardUtils.CalculateRank(card)))
                cards.Add(card);
        return cards.Count == count ? cards : null;
    }
}

public sealed class NoneComboGenerator() : ComboGeneratorBase(VideoPokerCombo.None)
{
    private const int Attempts = 20;

    public override bool IsCombo(in HandShape hand) => hand is { IsWhole: true, HasEqualRanks: false, IsFlush: false, IsStraight: false };

    public override bool CanGenerate(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count) =>
        Enumerable.Range(0, Attempts).Any(_ => TryGenerateCandidate(heldCards, Shuffled(availableDeck), count) != null);

    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        FillRemaining(deck, GetRanks(heldCards), [], count) is { } cards && new HandShape([.. heldCards, .. cards]) is { IsWhole: true, HasEqualRanks: false, IsFlush: false } ? cards : null;
}

/// <summary>Groups of one rank, and cards that go with none of them.</summary>
public abstract class RankGroupComboGenerator(VideoPokerCombo combo, int groupSize, int groupCount) : ComboGeneratorBase(combo)
{
    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        BuildRankGroups(heldCards, deck, groupSize, groupCount, out HashSet<int> usedRanks) is { } groups ? FillRemaining(deck, usedRanks, groups, count) : null;
}

public sealed class PairComboGenerator() : RankGroupComboGenerator(VideoPokerCombo.Pair, groupSize: 2, groupCount: 1)
{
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
    public override bool IsCombo(in HandShape hand) => hand is { IsWhole: true, HasFour: true };
}

public sealed class FullHouseComboGenerator() : ComboGeneratorBase(VideoPokerCombo.FullHouse)
{
    public override bool IsCombo(in HandShape hand) => hand is { IsWhole: true, Triples: 1, Pairs: 1 };

    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        heldCards.Count + count == HandSize ? BuildTwoRoleRankGroups(heldCards, deck, primarySize: 3, secondarySize: 2) : null;
}

public sealed class FlushComboGenerator() : ComboGeneratorBase(VideoPokerCombo.Flush)
{
    public override bool IsCombo(in HandShape hand) => hand.IsFlush;

    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) => GetOpenSuits(heldCards)
        .Select(suit => FillRemaining(deck, [], [], count, card => CardUtils.CalculateSuitId(card) == suit))
        .FirstOrDefault(static cards => cards != null);
}

/// <summary>Five ranks in a row, out of these windows.</summary>
public abstract class WindowComboGenerator(VideoPokerCombo combo, int[][] windows, bool requireSameSuit) : ComboGeneratorBase(combo)
{
    protected override List<int>? TryGenerateCandidate(IReadOnlyList<int> heldCards, List<int> deck, int count) =>
        TryBuildFromWindows(heldCards, deck, windows, count, requireSameSuit);
}

public sealed class StraightComboGenerator() : WindowComboGenerator(VideoPokerCombo.Straight, BuildAllWindows(excludeRoyal: false), requireSameSuit: false)
{
    public override bool IsCombo(in HandShape hand) => hand.IsStraight;
}

public sealed class StraightFlushComboGenerator() : WindowComboGenerator(VideoPokerCombo.StraightFlush, BuildAllWindows(excludeRoyal: true), requireSameSuit: true)
{
    public override bool IsCombo(in HandShape hand) => hand is { IsFlush: true, IsStraight: true, IsRoyal: false };
}

public sealed class RoyalFlushComboGenerator() : WindowComboGenerator(VideoPokerCombo.RoyalFlush, [RoyalWindow], requireSameSuit: true)
{
    public static readonly int[] RoyalWindow = [10, 11, 12, 13, 1];

    public override bool IsCombo(in HandShape hand) => hand is { IsFlush: true, IsRoyal: true };
}
