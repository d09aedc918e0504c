// The numbers of a wheel with two zeros, and which of them each bet covers.
namespace Orvel.Games.Table.Roulette;

public enum RouletteBetType
{
    Straight = 0, Split = 1, SplitUp = 2, Street = 3, Trio = 4, Corner = 5, SixLine = 6, Dozen = 7, Column = 8,
    Red = 9, Black = 10, Odd = 11, Even = 12, Low = 13, High = 14, SplitZero = 15, SplitDoubleZero = 16, TopLine = 17,
}

public static class RouletteWheelUtils
{
    public const int DoubleZero = 37, PocketCount = 38, MaxTableNumber = 36;

    public static readonly IReadOnlySet<int> RedNumbers = Set(1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36);

    public static string Name(int pocket) => pocket == DoubleZero ? "00" : $"{pocket}";

    public static bool IsZero(int number) => number is 0 or DoubleZero;

    public static bool IsRed(int number) => RedNumbers.Contains(number);

    public static bool IsBlack(int number) => number is >= 1 and <= MaxTableNumber && !IsRed(number);

    /// <summary>The first of three numbers that stand side by side on the table.</summary>
    public static bool IsStreetStart(int anchor) => anchor is >= 1 and <= 34 && anchor % 3 == 1;

    public static IEnumerable<int> Numbers(int min, int max) => Enumerable.Range(min, max - min + 1);

    /// <param name="anchor">The lowest number of an inside bet, or which of the trios, dozens and columns. One that doesn't fit covers nothing.</param>
    public static IReadOnlySet<int> GetCoveredNumbers(RouletteBetType type, int anchor) => (type, anchor) switch
    {
        (RouletteBetType.Straight, >= 0 and <= DoubleZero) => Set(anchor),
        (RouletteBetType.Split, >= 1 and <= 33) => Set(anchor, anchor + 3),
        (RouletteBetType.SplitUp, >= 1 and <= 35) when anchor % 3 != 0 => Set(anchor, anchor + 1),
        (RouletteBetType.Street, _) when IsStreetStart(anchor) => Set(Numbers(anchor, anchor + 2)),
        (RouletteBetType.Trio, 1) => Set(0, 1, 2),
        (RouletteBetType.Trio, 2) => Set(0, DoubleZero, 2),
        (RouletteBetType.Trio, 3) => Set(DoubleZero, 2, 3),
        (RouletteBetType.Corner, >= 1 and <= 32) when anchor % 3 != 0 => Set(anchor, anchor + 1, anchor + 3, anchor + 4),
        (RouletteBetType.SixLine, <= 31) when IsStreetStart(anchor) => Set(Numbers(anchor, anchor + 5)),
        (RouletteBetType.Dozen, >= 1 and <= 3) => Set(Numbers(12 * anchor - 11, 12 * anchor)),
        (RouletteBetType.Column, >= 1 and <= 3) => Where(number => number % 3 == anchor % 3),
        (RouletteBetType.Red, _) => RedNumbers,
        (RouletteBetType.Black, _) => Where(IsBlack),
        (RouletteBetType.Odd, _) => Where(static number => number % 2 == 1),
        (RouletteBetType.Even, _) => Where(static number => number % 2 == 0),
        (RouletteBetType.Low, _) => Set(Numbers(1, 18)),
        (RouletteBetType.High, _) => Set(Numbers(19, MaxTableNumber)),
        (RouletteBetType.SplitZero, 1 or 2 or DoubleZero) => Set(0, anchor),
        (RouletteBetType.SplitDoubleZero, 2 or 3) => Set(DoubleZero, anchor),
        (RouletteBetType.TopLine, _) => Set(0, DoubleZero, 1, 2, 3),
        _ => Set(),
    };

    /// <summary>The stake is a part of it.</summary>
    public static float GetDefaultMultiplier(RouletteBetType type) => type switch
    {
        RouletteBetType.Straight => 36,
        RouletteBetType.Split or RouletteBetType.SplitUp or RouletteBetType.SplitZero or RouletteBetType.SplitDoubleZero => 18,
        RouletteBetType.Street or RouletteBetType.Trio => 12,
        RouletteBetType.Corner => 9,
        RouletteBetType.TopLine => 7,
        RouletteBetType.SixLine => 6,
        RouletteBetType.Dozen or RouletteBetType.Column => 3,
        _ => 2,
    };

    public static bool IsOutside(RouletteBetType type) => type is >= RouletteBetType.Dozen and <= RouletteBetType.High;

    private static HashSet<int> Set(params IEnumerable<int> numbers) => [.. numbers];

    private static HashSet<int> Where(Func<int, bool> isCovered) => [.. Numbers(1, MaxTableNumber).Where(isCovered)];
}
