// How amounts are written: 1.234.567, or 1,5M when there is little room.
using System.Globalization;

namespace Orvel.Foundation;

public static class NumberUtils
{
    /// <summary>"." groups the digits, "," stands before the decimals, whatever the player's machine is set to.</summary>
    internal static readonly NumberFormatInfo Format = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    /// <summary>From the threshold upwards in thousands, millions, billions or trillions.</summary>
    public static string ToAbbreviatedValue(long source, long abbreviationThreshold = 100_000)
    {
        decimal amount = Math.Abs((decimal)source);
        string text = amount < abbreviationThreshold ? StringUtils.ToDotNumber((long)amount)
            : amount < 1_000_000 ? FormatNumber(amount, 1_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.THOUSAND"))
            : amount < 1_000_000_000 ? FormatNumber(amount, 1_000_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.MILLION"))
            : amount < 1_000_000_000_000 ? FormatNumber(amount, 1_000_000_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.BILLION"))
            : FormatNumber(amount, 1_000_000_000_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.TRILLION"));
        return source < 0 ? "-" + text : text;
    }

    public static string ToAbbreviatedValue(long source, bool includeDollar) => (includeDollar ? "$" : "") + ToAbbreviatedValue(source);

    /// <summary>"x1.5", "x2", "x0.35": how a multiplier is written unless its place has a form of its own.</summary>
    public static string ToMultiplier(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"x{multiplier:0.##}");

    /// <summary>So many of the divisor, with two decimals at most.</summary>
    public static string FormatNumber(decimal number, decimal divisor, string suffix) =>
        Math.Round(number / divisor, 2, MidpointRounding.AwayFromZero).ToString("0.##", Format) + suffix;
}
