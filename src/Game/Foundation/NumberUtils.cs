// Formats amounts: 1.234.567, or 1,5M where space is tight.
using System.Globalization;

namespace Orvel.Foundation;

public static class NumberUtils
{
    /// <summary>Uses "." between thousands and "," before decimals, whatever the system's settings.</summary>
    internal static readonly NumberFormatInfo Format = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    /// <summary>Shortens amounts from the threshold up, using suffixes for thousands, millions, billions and trillions.</summary>
    public static string ToAbbreviatedValue(long source, long abbreviationThreshold = 100_000)
    {
        decimal amount = Math.Abs((decimal)source);
        string text = amount switch
        {
            _ when amount < abbreviationThreshold => StringUtils.ToDotNumber((long)amount),
            < 1_000_000 => FormatNumber(amount, 1_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.THOUSAND")),
            < 1_000_000_000 => FormatNumber(amount, 1_000_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.MILLION")),
            < 1_000_000_000_000 => FormatNumber(amount, 1_000_000_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.BILLION")),
            _ => FormatNumber(amount, 1_000_000_000_000, LocalizationUtils.GetLocalizedSuffix("NUMBER_ABBREVIATION.TRILLION")),
        };
        return source < 0 ? "-" + text : text;
    }

    public static string ToAbbreviatedValue(long source, bool includeDollar) => (includeDollar ? "$" : "") + ToAbbreviatedValue(source);

    /// <summary>The usual format of a multiplier: "x1.5", "x2" or "x0.35".</summary>
    public static string ToMultiplier(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"x{multiplier:0.##}");

    /// <summary>Divides a number, rounds it to two decimals and adds the suffix: 1500000, divided by a million, becomes "1,5M".</summary>
    public static string FormatNumber(decimal number, decimal divisor, string suffix) =>
        Math.Round(number / divisor, 2, MidpointRounding.AwayFromZero).ToString("0.##", Format) + suffix;
}
