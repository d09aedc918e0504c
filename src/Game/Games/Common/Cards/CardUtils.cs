// Card ids: 0 to 12 are hearts from ace to king, then diamonds, clubs and spades.
namespace Orvel.Games.Common.Cards;

public enum CardSuite { Hearts = 0, Diamonds = 1, Clubs = 2, Spades = 3 }

/// <summary>Calculates a card's id from its rank and suit.</summary>
public static class Cards
{
    public const int AceRank = 1, TenRank = 10, JackRank = 11, QueenRank = 12, KingRank = 13;

    public static int Of(int rank, CardSuite suit) => rank + CardUtils.SuitCardCount * (int)suit - 1;
    public static int Ace(CardSuite suit) => Of(AceRank, suit);
    public static int Ten(CardSuite suit) => Of(TenRank, suit);
    public static int Jack(CardSuite suit) => Of(JackRank, suit);
    public static int Queen(CardSuite suit) => Of(QueenRank, suit);
    public static int King(CardSuite suit) => Of(KingRank, suit);
}

/// <summary>Calculates a card's rank and suit from its id; an ace has rank 1.</summary>
public static class CardUtils
{
    public const int SuitCardCount = 13, SuitCount = 4, TotalCardCount = SuitCardCount * SuitCount;
    public const int RankStart = 1, AceRank = 1, MinRank = 1, MaxRank = 13;

    public static IReadOnlyList<int> Ids { get; } = [.. Enumerable.Range(0, TotalCardCount)];

    public static void EnsureValidId(int id)
    {
        if (id is < 0 or >= TotalCardCount)
            throw new ArithmeticException($"{id} is an invalid id");
    }

    public static int CalculateRank(int id)
    {
        EnsureValidId(id);
        return id % SuitCardCount + RankStart;
    }

    public static int CalculateSuitId(int id)
    {
        EnsureValidId(id);
        return id / SuitCardCount;
    }

    public static CardSuite CalculateSuitType(int id) => (CardSuite)CalculateSuitId(id);

    public static bool IsSameRank(int left, int right) => CalculateRank(left) == CalculateRank(right);
    public static bool IsSameSuit(int left, int right) => CalculateSuitId(left) == CalculateSuitId(right);
    public static bool IsHigherRank(int left, int right) => CalculateRank(left) > CalculateRank(right);
    public static bool IsLowerRank(int left, int right) => CalculateRank(left) < CalculateRank(right);

    /// <summary>The suit's colour in Hi-Lo, which has four colours instead of red and black.</summary>
    public static Color ToColor(this CardSuite cardColor) => cardColor switch
    {
        CardSuite.Hearts => new(0xFFF30C2D),
        CardSuite.Diamonds => new(0xFF03C02E),
        CardSuite.Clubs => new(0xFF0B66DD),
        CardSuite.Spades => new(0xFFFFA30B),
        _ => throw new ArgumentOutOfRangeException(nameof(cardColor), cardColor, message: null),
    };
}
