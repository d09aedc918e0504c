// Formats and compares texts, names and version numbers.
using System.Text.RegularExpressions;

namespace Orvel.Foundation;

public static partial class StringUtils
{
    private const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>Formats a number with dots: 1.234.567.</summary>
    public static string ToDotNumber(long number) => number.ToString("#,0", NumberUtils.Format);

    public static string ToLowerEnglish(Enum value) => value.ToString().ToLowerInvariant();

    /// <summary>"RewardedVideo" becomes "rewarded_video".</summary>
    public static string ToSnakeCase(string text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        // Splits between a small letter and a capital or digit, and between a digit and a capital.
        // Just one half of the pattern matches at a time, so the groups of the other half insert
        // nothing.
        string parted = WordStart().Replace(text, "$1$3_$2$4");
        // Splits a run of capitals before its last one if a word begins there: "HTMLParser"
        // becomes "html_parser".
        return CapitalsEnd().Replace(parted, "$1_$2").ToLowerInvariant();
    }

    /// <summary>Packs a version such as "1.2.3" into one number, larger for newer versions.</summary>
    public static long ToVersionCode(string versionText)
    {
        if (string.IsNullOrWhiteSpace(versionText))
            throw new ArgumentException("Version string is null or empty", nameof(versionText));
        string[] parts = versionText.Split('.');
        if (parts.Length > 4)
            throw new FormatException("Maximum of four numeric components supported.");
        long code = 0;
        // Each part takes 16 bits, the first one highest, so "1.10" is above "1.9". Missing parts
        // count as 0, so "1.2" equals "1.2.0".
        for (int i = 0; i < 4; i++)
            code = code << 16 | (i < parts.Length ? ToVersionPart(parts[i]) : 0L);
        return code;
    }

    public static bool NeedsUpdate(string current, string latest) => ToVersionCode(current) < ToVersionCode(latest);

    public static string GetRandomString(int count)
    {
        Random random = Rng.New();
        return string.Create(count, random, static (text, source) =>
        {
            for (int i = 0; i < text.Length; i++)
                text[i] = Alphabet[source.Next(Alphabet.Length)];
        });
    }

    /// <summary>
    /// The digit check rejects signs and spaces, which TryParse alone would accept. An empty part,
    /// as in "1..2", passes that check but fails to parse.
    /// </summary>
    private static ushort ToVersionPart(string part) =>
        part.All(char.IsAsciiDigit) && ushort.TryParse(part, out ushort number)
            ? number
            : throw new FormatException($"Segment '{part}' is not a valid non-negative integer (0-65535).");

    [GeneratedRegex("([a-z])([A-Z0-9])|([0-9])([A-Z])")]
    private static partial Regex WordStart();

    [GeneratedRegex("([A-Z]+)([A-Z][a-z0-9])")]
    private static partial Regex CapitalsEnd();
}
