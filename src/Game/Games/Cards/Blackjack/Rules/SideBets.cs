// The two side bets on the opening cards: Perfect Pairs and 21+3.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Main shares the enum with the side bets, but has no SideBetModel and never forms a combination.
/// </summary>
public enum BetSlot { Main = 0, PerfectPairs = 1, TwentyOnePlusThree = 2 }

/// <summary>
/// Each combination belongs to just one side bet, so GetMultiplier can look it up without knowing
/// the slot.
/// </summary>
public enum SideBetCombination
{
    None = 0,
    MixedPair = 1,
    ColoredPair = 2,
    PerfectPair = 3,
    Flush = 4,
    Straight = 5,
    ThreeOfAKind = 6,
    StraightFlush = 7,
    SuitedTrips = 8,
}

public sealed record SideBetOutcome(BetSlot Type, SideBetCombination Combination, long Bet, float Multiplier, long Payout)
{
    /// <summary>
    /// A combination whose multiplier is 0 pays nothing and so isn't a win.
    /// </summary>
    public bool IsWin => Combination != SideBetCombination.None && Payout > 0;
}

/// <summary>Configuration of the side bets, with multipliers that include the stake.</summary>
public sealed class SideBetsModel : PlayCountFeatureModel
{
    public PerfectPairsModel? PerfectPairs { get; set; }
    public TwentyOnePlusThreeModel? TwentyOnePlusThree { get; set; }

    /// <summary>
    /// Null for the main bet and for a side bet that isn't configured, so callers have to handle
    /// both.
    /// </summary>
    public SideBetModel? GetModel(BetSlot slot) => slot switch
    {
        BetSlot.PerfectPairs => PerfectPairs,
        BetSlot.TwentyOnePlusThree => TwentyOnePlusThree,
        _ => null,
    };

    /// <summary>
    /// A missing bet section and the None combination both end as null and become 0, which pays
    /// nothing. A new combination needs a line here, or it silently pays 0 as well.
    /// </summary>
    public float GetMultiplier(SideBetCombination combination) => combination switch
    {
        SideBetCombination.MixedPair => PerfectPairs?.MixedPair,
        SideBetCombination.ColoredPair => PerfectPairs?.ColoredPair,
        SideBetCombination.PerfectPair => PerfectPairs?.PerfectPair,
        SideBetCombination.Flush => TwentyOnePlusThree?.Flush,
        SideBetCombination.Straight => TwentyOnePlusThree?.Straight,
        SideBetCombination.ThreeOfAKind => TwentyOnePlusThree?.ThreeOfAKind,
        SideBetCombination.StraightFlush => TwentyOnePlusThree?.StraightFlush,
        SideBetCombination.SuitedTrips => TwentyOnePlusThree?.SuitedTrips,
        _ => null,
    } ?? 0;

    /// <summary>
    /// Runs through the enum instead of the properties, so a new combination is checked as soon as
    /// GetMultiplier knows it. Sections that aren't configured count as 0 and pass.
    /// </summary>
    public override void Check() =>
        Require(Enum.GetValues<SideBetCombination>().All(combination => GetMultiplier(combination) <= 100_000), "multipliers up to 100000");
}

public abstract class SideBetModel : JsonModel
{
    public bool Enabled { get; set; }

    /// <summary>The amounts to choose from, in gems; the first is preselected.</summary>
    public List<long> Bets { get; set; } = [];

    /// <summary>
    /// A disabled bet may leave its list of amounts empty.
    /// </summary>
    public override void Check()
    {
        if (Enabled)
            RequireBets(Bets);
    }
}

public sealed class PerfectPairsModel : SideBetModel
{
    /// <summary>
    /// As the stake is included, the default of 6 is a net gain of five times the bet.
    /// </summary>
    public float MixedPair { get; set; } = 6;
    public float ColoredPair { get; set; } = 11;
    public float PerfectPair { get; set; } = 31;
}

public sealed class TwentyOnePlusThreeModel : SideBetModel
{
    public float Flush { get; set; } = 6;
    public float Straight { get; set; } = 11;
    public float ThreeOfAKind { get; set; } = 31;
    public float StraightFlush { get; set; } = 41;
    public float SuitedTrips { get; set; } = 101;
}

public static class SideBetEvaluator
{
    /// <summary>
    /// Depends only on its arguments and changes nothing, so BlackjackReturns can call it for every
    /// possible deal with a bet of 1 and read just the multiplier.
    /// </summary>
    public static SideBetOutcome Settle(BetSlot type, long bet, int firstCardId, int secondCardId, int dealerUpCardId, SideBetsModel config)
    {
        SideBetCombination combination = type switch
        {
            BetSlot.PerfectPairs => EvaluatePerfectPairs(firstCardId, secondCardId),
            BetSlot.TwentyOnePlusThree => EvaluateTwentyOnePlusThree(firstCardId, secondCardId, dealerUpCardId),
            _ => SideBetCombination.None,
        };
        float multiplier = config.GetMultiplier(combination);
        return new(type, combination, bet, multiplier, Gems.Win(bet, multiplier));
    }

    /// <summary>
    /// Goes by rank, not points, so a king and a queen are no pair here although they can be split.
    /// Two hearts of one rank, possible with several decks, are a perfect pair; hearts and diamonds
    /// are a colored pair; hearts and spades are a mixed one.
    /// </summary>
    public static SideBetCombination EvaluatePerfectPairs(int firstCardId, int secondCardId)
    {
        if (!CardUtils.IsSameRank(firstCardId, secondCardId))
            return SideBetCombination.None;
        if (CardUtils.IsSameSuit(firstCardId, secondCardId))
            return SideBetCombination.PerfectPair;
        return IsRed(firstCardId) == IsRed(secondCardId) ? SideBetCombination.ColoredPair : SideBetCombination.MixedPair;
    }

    public static SideBetCombination EvaluateTwentyOnePlusThree(int firstCardId, int secondCardId, int dealerUpCardId)
    {
        // Worked out first because it upgrades both of the next results: three of a kind to suited
        // trips, and a straight to a straight flush. The plain flush must be tested last, or it
        // would hide these better combinations.
        bool isFlush = CardUtils.IsSameSuit(firstCardId, secondCardId) && CardUtils.IsSameSuit(firstCardId, dealerUpCardId);
        if (CardUtils.IsSameRank(firstCardId, secondCardId) && CardUtils.IsSameRank(firstCardId, dealerUpCardId))
            return isFlush ? SideBetCombination.SuitedTrips : SideBetCombination.ThreeOfAKind;
        if (IsStraight(firstCardId, secondCardId, dealerUpCardId))
            return isFlush ? SideBetCombination.StraightFlush : SideBetCombination.Straight;
        return isFlush ? SideBetCombination.Flush : SideBetCombination.None;
    }

    public static bool IsRed(int cardId) => CardUtils.CalculateSuitType(cardId) is CardSuite.Hearts or CardSuite.Diamonds;

    /// <summary>The ace counts as low or high, but K-A-2 isn't a straight.</summary>
    public static bool IsStraight(int a, int b, int c)
    {
        // Sorting makes the deal order irrelevant: 9, 7, 8 is checked as 7, 8, 9.
        Span<int> ranks = [CardUtils.CalculateRank(a), CardUtils.CalculateRank(b), CardUtils.CalculateRank(c)];
        ranks.Sort();
        // An ace has rank 1 and sorts first, so Q-K-A appears as 1, 12, 13 and needs its own
        // pattern. A-2-3 passes the ordinary test, while K-A-2 becomes 1, 2, 13 and fails at the
        // last step. Pairs fail too, because each rank must be exactly one higher.
        return ranks is [1, 12, 13] || ranks[1] == ranks[0] + 1 && ranks[2] == ranks[1] + 1;
    }
}
