// The numbers of a wheel with two zeros, and which of them each bet covers.
namespace Orvel.Games.Table.Roulette;

/// <summary>
/// IsOutside tests a range of these values, so Dozen to High must stay together, with the other
/// types outside that range.
/// </summary>
public enum RouletteBetType
{
    Straight = 0, Split = 1, SplitUp = 2, Street = 3, Trio = 4, Corner = 5, SixLine = 6, Dozen = 7, Column = 8,
    Red = 9, Black = 10, Odd = 11, Even = 12, Low = 13, High = 14, SplitZero = 15, SplitDoubleZero = 16, TopLine = 17,
}

public static class RouletteWheelUtils
{
    /// <summary>
    /// 00 is stored as 37, right after the table's highest number, so pockets 0 to 37 can serve
    /// directly as array indexes.
    /// </summary>
    public const int DoubleZero = 37, PocketCount = 38, MaxTableNumber = 36;

    public static readonly IReadOnlySet<int> RedNumbers = Set(1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36);

    public static string Name(int pocket) => pocket == DoubleZero ? "00" : $"{pocket}";

    public static bool IsZero(int number) => number is 0 or DoubleZero;

    public static bool IsRed(int number) => RedNumbers.Contains(number);

    /// <summary>
    /// The range check keeps out 0 and 00, which aren't red either and would otherwise count as
    /// black.
    /// </summary>
    public static bool IsBlack(int number) => number is >= 1 and <= MaxTableNumber && !IsRed(number);

    /// <summary>Whether the number is the first of a street: three numbers side by side on the table.</summary>
    public static bool IsStreetStart(int anchor) => anchor is >= 1 and <= 34 && anchor % 3 == 1;

    /// <summary>
    /// Both ends are included, hence the + 1: Numbers(4, 6) gives 4, 5 and 6.
    /// </summary>
    public static IEnumerable<int> Numbers(int min, int max) => Enumerable.Range(min, max - min + 1);

    /// <param name="anchor">Usually the lowest covered number. Trios, dozens and columns are simply numbered from 1 to 3.</param>
    public static IReadOnlySet<int> GetCoveredNumbers(RouletteBetType type, int anchor) => type switch
    {
        RouletteBetType.Straight => Straight(anchor),
        RouletteBetType.Split => Split(anchor),
        RouletteBetType.SplitUp => SplitUp(anchor),
        RouletteBetType.Street => Street(anchor),
        RouletteBetType.Trio => Trio(anchor),
        RouletteBetType.Corner => Corner(anchor),
        RouletteBetType.SixLine => SixLine(anchor),
        RouletteBetType.Dozen => Dozen(anchor),
        RouletteBetType.Column => Column(anchor),
        RouletteBetType.Red => RedNumbers,
        RouletteBetType.Black => Where(IsBlack),
        RouletteBetType.Odd => Where(static number => number % 2 == 1),
        RouletteBetType.Even => Where(static number => number % 2 == 0),
        RouletteBetType.Low => Set(Numbers(1, 18)),
        RouletteBetType.High => Set(Numbers(19, MaxTableNumber)),
        RouletteBetType.SplitZero => SplitZero(anchor),
        RouletteBetType.SplitDoubleZero => SplitDoubleZero(anchor),
        RouletteBetType.TopLine => Set(0, DoubleZero, 1, 2, 3),
        _ => Set(),
    };

    /// <summary>
    /// Unlike the bets that span streets, this one also accepts 0 and 37, the two zeros.
    /// </summary>
    public static IReadOnlySet<int> Straight(int anchor) => anchor is >= 0 and <= DoubleZero ? Set(anchor) : Set();

    /// <summary>Split bet on a number and its neighbour in the next street.</summary>
    public static IReadOnlySet<int> Split(int anchor) => anchor is >= 1 and <= 33 ? Set(anchor, anchor + 3) : Set();

    /// <summary>Split bet on a number and the next one in the same street.</summary>
    public static IReadOnlySet<int> SplitUp(int anchor) => anchor is >= 1 and <= 35 && anchor % 3 != 0 ? Set(anchor, anchor + 1) : Set();

    /// <summary>
    /// Anchor 37 makes the split between the two zeros; 1 and 2 pair a table number with 0.
    /// </summary>
    public static IReadOnlySet<int> SplitZero(int anchor) => anchor is 1 or 2 or DoubleZero ? Set(0, anchor) : Set();

    public static IReadOnlySet<int> SplitDoubleZero(int anchor) => anchor is 2 or 3 ? Set(DoubleZero, anchor) : Set();

    /// <summary>
    /// The anchor is only an index here. Number 2 is in all three trios, and the middle one joins
    /// it with both zeros.
    /// </summary>
    public static IReadOnlySet<int> Trio(int anchor) => anchor switch
    {
        1 => Set(0, 1, 2),
        2 => Set(0, DoubleZero, 2),
        3 => Set(DoubleZero, 2, 3),
        _ => Set(),
    };

    public static IReadOnlySet<int> Street(int anchor) => IsStreetStart(anchor) ? Set(Numbers(anchor, anchor + 2)) : Set();

    /// <summary>
    /// Multiples of 3 end their street, so anchor 3 would wrongly join 3 and 4. The last corner
    /// starts at 32 and covers 32, 33, 35 and 36.
    /// </summary>
    public static IReadOnlySet<int> Corner(int anchor) => anchor is >= 1 and <= 32 && anchor % 3 != 0 ? Set(anchor, anchor + 1, anchor + 3, anchor + 4) : Set();

    /// <summary>
    /// 34 also starts a street, but six numbers from there would run to 39, so the last valid
    /// anchor is 31.
    /// </summary>
    public static IReadOnlySet<int> SixLine(int anchor) => anchor <= 31 && IsStreetStart(anchor) ? Set(Numbers(anchor, anchor + 5)) : Set();

    /// <summary>
    /// Dozen 2 runs from 12 * 2 - 11 = 13 to 12 * 2 = 24.
    /// </summary>
    public static IReadOnlySet<int> Dozen(int anchor) => anchor is >= 1 and <= 3 ? Set(Numbers(12 * anchor - 11, 12 * anchor)) : Set();

    /// <summary>
    /// The anchor is reduced too, because the third column holds multiples of 3, whose remainder is
    /// 0 and never 3.
    /// </summary>
    public static IReadOnlySet<int> Column(int anchor) => anchor is >= 1 and <= 3 ? Where(number => number % 3 == anchor % 3) : Set();

    /// <summary>Multiplier of a bet, stake included: 2 doubles it.</summary>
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

    /// <summary>
    /// Compares the enum's numeric values, so a type added between Dozen and High counts as an
    /// outside bet.
    /// </summary>
    public static bool IsOutside(RouletteBetType type) => type is >= RouletteBetType.Dozen and <= RouletteBetType.High;

    /// <summary>
    /// Accepts single numbers as well as a sequence, and drops duplicates. With no arguments it
    /// gives the empty set that stands for an invalid anchor.
    /// </summary>
    private static HashSet<int> Set(params IEnumerable<int> numbers) => [.. numbers];

    /// <summary>
    /// Starts at 1, so the zeros are never covered: otherwise 0 would pass the test for Even, and
    /// 37 the one for Odd.
    /// </summary>
    private static HashSet<int> Where(Func<int, bool> isCovered) => [.. Numbers(1, MaxTableNumber).Where(isCovered)];
}
