// Finds the combination that a hand makes, and its display name.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Classifies a hand by reducing it to a HandShape in one pass and asking the combination
/// generators, from strongest to weakest, whether they recognise that shape. GetCombo does this
/// work, and ExceedsTarget and IsPartOfCombo build on its answer. Get hands out the same
/// generators, with which the resolver makes cards for a chosen combination. Combinations are
/// compared by their numeric values, so the enum must rise with strength.
/// </summary>
public static class VideoPokerHandEvaluator
{
    /// <summary>
    /// Keep these from weakest to strongest, since GetCombo scans from the end, and above All,
    /// since static initialisers run in textual order.
    /// </summary>
    private static readonly ComboGeneratorBase[] s_generators =
    [
        new NoneComboGenerator(), new PairComboGenerator(), new TwoPairComboGenerator(), new ThreeOfAKindComboGenerator(),
        new StraightComboGenerator(), new FlushComboGenerator(), new FullHouseComboGenerator(), new FourOfAKindComboGenerator(),
        new StraightFlushComboGenerator(), new RoyalFlushComboGenerator(),
    ];

    public static IReadOnlyDictionary<VideoPokerCombo, ComboGeneratorBase> All { get; } = s_generators.ToDictionary(static generator => generator.TargetCombo);

    /// <summary>All combinations, the strongest first.</summary>
    public static IReadOnlyList<VideoPokerCombo> StrengthOrder { get; } = [.. Enum.GetValues<VideoPokerCombo>().OrderDescending()];

    public static ComboGeneratorBase Get(VideoPokerCombo combo) =>
        All.GetValueOrDefault(combo) ?? throw new ArgumentException($"No generator registered for combo: {combo}");

    public static VideoPokerCombo GetCombo(IReadOnlyList<int> cards)
    {
        var shape = new HandShape(cards);
        // The first match wins: a straight flush also has IsFlush and IsStraight set, so it must
        // be tested before either. Index 0 is left out because None is the fallback.
        for (int i = s_generators.Length - 1; i > 0; i--)
            if (s_generators[i].IsCombo(shape))
                return s_generators[i].TargetCombo;
        return VideoPokerCombo.None;
    }

    public static bool ExceedsTarget(IReadOnlyList<int> cards, VideoPokerCombo target) => GetCombo(cards) > target;

    /// <summary>
    /// In the last case the card counts itself, so it must be in the hand: in K K 7 4 2 a king
    /// counts 2 and belongs, the 7 counts 1 and doesn't.
    /// </summary>
    public static bool IsPartOfCombo(IReadOnlyList<int> cards, int card) => GetCombo(cards) switch
    {
        VideoPokerCombo.None => false,
        VideoPokerCombo.Straight or VideoPokerCombo.Flush or >= VideoPokerCombo.StraightFlush => true,
        _ => cards.Count(other => CardUtils.IsSameRank(card, other)) > 1,
    };
}

/// <summary>Features that tell a hand's combination: groups of equal rank, same suit, ranks in a row.</summary>
public readonly struct HandShape
{
    // Bit masks of ranks, with the ace as the lowest bit.
    private const uint FiveInARow = 0b11111, TenToAce = 0b1_1110_0000_0001;

    public readonly int Count, Pairs, Triples;

    /// <summary>True for four cards of one rank, or even five, which several decks make possible.</summary>
    public readonly bool HasFour;

    private readonly uint _ranks, _suits;

    public HandShape(IReadOnlyList<int> cards)
    {
        Span<int> counts = stackalloc int[CardUtils.SuitCardCount];
        Count = cards.Count;
        for (int i = 0; i < Count; i++)
        {
            int rank = CardUtils.CalculateRank(cards[i]) - CardUtils.MinRank;
            _ranks |= 1u << rank;
            _suits |= 1u << CardUtils.CalculateSuitId(cards[i]);
            // A growing group moves up a class, so it is counted once: 7 7 7 K K ends with one
            // triple and one pair.
            switch (++counts[rank])
            {
                case 2: Pairs++; break;
                case 3: Pairs--; Triples++; break;
                case 4: Triples--; HasFour = true; break;
            }
        }
    }

    public bool HasFiveCards => Count == ComboGeneratorBase.HandSize;
    public bool HasEqualRanks => BitOperations.PopCount(_ranks) < Count;
    public bool IsFlush => HasFiveCards && BitOperations.IsPow2(_suits);
    /// <summary>
    /// Looks at ranks alone, so ten to ace in mixed suits passes too.
    /// </summary>
    public bool IsRoyal => HasFiveCards && _ranks == TenToAce;
    /// <summary>
    /// Shifting moves the lowest rank to bit 0: 5 to 9 sets bits 4 to 8, which become 0b11111. Ten
    /// to ace leaves a gap in the mask, hence IsRoyal.
    /// </summary>
    public bool IsStraight => IsRoyal || (HasFiveCards && _ranks >> BitOperations.TrailingZeroCount(_ranks) == FiveInARow);
}

public static class VideoPokerComboLocalizationKeys
{
    public static string? GetLocalizationKey(VideoPokerCombo combo) => combo switch
    {
        VideoPokerCombo.Pair => "VIDEO_POKER.COMBO.PAIR",
        VideoPokerCombo.TwoPair => "VIDEO_POKER.COMBO.TWO_PAIR",
        VideoPokerCombo.ThreeOfAKind => "VIDEO_POKER.COMBO.THREE_OF_A_KIND",
        VideoPokerCombo.Straight => "VIDEO_POKER.COMBO.STRAIGHT",
        VideoPokerCombo.Flush => "VIDEO_POKER.COMBO.FLUSH",
        VideoPokerCombo.FullHouse => "VIDEO_POKER.COMBO.FULL_HOUSE",
        VideoPokerCombo.FourOfAKind => "VIDEO_POKER.COMBO.FOUR_OF_A_KIND",
        VideoPokerCombo.StraightFlush => "VIDEO_POKER.COMBO.STRAIGHT_FLUSH",
        VideoPokerCombo.RoyalFlush => "VIDEO_POKER.COMBO.ROYAL_FLUSH",
        _ => null,
    };

    /// <summary>
    /// None has no key, so asking for its name logs an error and gives null.
    /// </summary>
    public static string? GetLocalizedString(VideoPokerCombo combo)
    {
        if (GetLocalizationKey(combo) is { } key)
            return Text(key);
        Log.Error($"Failed to find localized string for combo {combo}");
        return null;
    }
}
