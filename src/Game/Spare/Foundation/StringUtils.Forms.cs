// Converts texts: upper and lower case, numerals, currency symbols, shortening, lists, hashes and hex digits.
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Orvel.Foundation;

public static partial class StringUtils
{
    private static readonly (string Numeral, int Value)[] s_romanNumerals =
    [
        ("M", 1000), ("CM", 900), ("D", 500), ("CD", 400), ("C", 100), ("XC", 90), ("L", 50), ("XL", 40), ("X", 10), ("IX", 9), ("V", 5), ("IV", 4), ("I", 1),
    ];

    // Currency symbols are listed here, because the game runs without the culture data that contains them.
    private static readonly Dictionary<string, string> s_currencySymbols = new(StringComparer.OrdinalIgnoreCase)
    {
        ["USD"] = "$",
        ["EUR"] = "€",
        ["GBP"] = "£",
        ["JPY"] = "¥",
        ["CNY"] = "¥",
        ["KRW"] = "₩",
        ["INR"] = "₹",
        ["TRY"] = "₺",
        ["RUB"] = "₽",
        ["UAH"] = "₴",
        ["BRL"] = "R$",
        ["ILS"] = "₪",
        ["VND"] = "₫",
        ["PLN"] = "zł",
        ["CZK"] = "Kč",
        ["NGN"] = "₦",
        ["PHP"] = "₱",
        ["THB"] = "฿",
    };

    #region Capitals and numerals

    public static string ToDotNumber(long number, bool addDollarSign) => (addDollarSign ? "$" : "") + ToDotNumber(number);

    public static string ToDotNumber(double number) => Math.Round(number, MidpointRounding.AwayFromZero).ToString("#,0", NumberUtils.Format);

    public static string UppercaseFirst(string text) => string.IsNullOrEmpty(text) ? "" : char.ToUpper(text[0]) + text[1..].ToLower();

    public static string UppercaseFirstInvariant(string text) =>
        string.IsNullOrEmpty(text) ? "" : char.ToUpperInvariant(text[0]) + text[1..].ToLowerInvariant();

    /// <summary>Capitalizes the character at this index, and leaves the others unchanged.</summary>
    public static string UppercaseIndexed(string text, int index = 0)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        return index < 0 || index >= text.Length ? text : text[..index] + char.ToUpper(text[index]) + text[(index + 1)..];
    }

    /// <summary>Capitalizes the first letter of every word, and makes all other letters lower case.</summary>
    public static string UppercaseWords(string text) =>
        string.Concat(text.Select((letter, index) => index == 0 || text[index - 1] == ' ' ? char.ToUpper(letter) : char.ToLower(letter)));

    public static string ToRomanNumeral(int number)
    {
        var numerals = new StringBuilder();
        foreach ((string numeral, int value) in s_romanNumerals)
            for (; number >= value; number -= value)
                numerals.Append(numeral);
        return numerals.ToString();
    }

    public static string WithLeadingZeros(int number, int digits = 3) => number.ToString("D" + digits, CultureInfo.InvariantCulture);

    /// <summary>The symbol of a currency, or the currency's code if its symbol isn't known.</summary>
    public static string ToCurrencySymbol(string isoCode) => string.IsNullOrEmpty(isoCode) ? "" : s_currencySymbols.GetValueOrDefault(isoCode, isoCode);

    /// <summary>Puts the whole seconds into {0} of `format`, and the two decimals into {1}.</summary>
    public static string RichTimeText(float seconds, string format)
    {
        long hundredths = (long)Math.Round(seconds * 100d);
        return string.Format(CultureInfo.InvariantCulture, format, hundredths / 100, (hundredths % 100).ToString("00", CultureInfo.InvariantCulture));
    }

    #endregion

    #region Parts

    public static string GetLastChars(string text, int n) => n >= text.Length ? text : text[^n..];

    /// <summary>Shortens a text to the limit, or to one character less if the limit would split an emoji.</summary>
    public static string TruncateLongString(string text, int maxLength)
    {
        if (text.Length <= maxLength)
            return text;
        bool isEmojiCut = maxLength > 0 && char.IsHighSurrogate(text[maxLength - 1]);
        return text[..(isEmojiCut ? maxLength - 1 : maxLength)];
    }

    public static string ConvertStringToPassword(string text) => new('*', text.Length);

    /// <summary>Removes the last character if it is the given one.</summary>
    public static StringBuilder TrimEnd(this StringBuilder text, char character)
    {
        if (text.Length > 0 && text[^1] == character)
            text.Length--;
        return text;
    }

    /// <summary>All indexes at which a part occurs in the text, without overlaps.</summary>
    public static List<int> AllIndexOf(string text, string part, StringComparison comparison)
    {
        var indexes = new List<int>();
        if (part.Length == 0)
            return indexes;
        for (int index = text.IndexOf(part, comparison); index >= 0; index = text.IndexOf(part, index + part.Length, comparison))
            indexes.Add(index);
        return indexes;
    }

    public static bool IsBracketsBalanced(string text)
    {
        int open = 0;
        foreach (char letter in text)
        {
            open += letter switch { '[' => 1, ']' => -1, _ => 0 };
            if (open < 0)
                return false;
        }
        return open == 0;
    }

    /// <summary>The fraction of characters in a Unicode category, 0 to 1.</summary>
    public static float RatioByCategory(string text, UnicodeCategory category) =>
        text.Count(letter => char.GetUnicodeCategory(letter) == category) / (float)text.Length;

    /// <summary>Replaces each run of white space with a single space, and removes leading white space.</summary>
    public static string RemoveWhiteSpaces(string text) => Blanks().Replace(text, " ").TrimStart(' ');

    /// <summary>Removes only emoji and other characters above U+FFFF, despite the method's name.</summary>
    public static string RemoveNonAsciiText(string text) => string.Concat(text.Where(static letter => !char.IsSurrogate(letter)));

    /// <summary>True if the second version is newer than the first.</summary>
    public static bool IsBiggerVersion(string currentVersion, string checkVersion, char splitChar = '.')
    {
        ArgumentException.ThrowIfNullOrEmpty(currentVersion);
        ArgumentException.ThrowIfNullOrEmpty(checkVersion);
        int[] current = [.. currentVersion.Split(splitChar).Select(int.Parse)];
        int[] check = [.. checkVersion.Split(splitChar).Select(int.Parse)];
        for (int i = 0; i < Math.Max(current.Length, check.Length); i++)
        {
            int difference = check.ElementAtOrDefault(i) - current.ElementAtOrDefault(i);
            if (difference != 0)
                return difference > 0;
        }
        return false;
    }

    public static string WrapTextStr(string text, int maxLength) => WrapTextStr(text, maxLength, out _);

    public static string WrapTextStr(string text, int maxLength, out int lineCount)
    {
        List<string> lines = WrapText(text, maxLength);
        lineCount = lines.Count;
        return string.Join('\n', lines);
    }

    #endregion

    #region Lists

    public static string DictionaryToString<T>(IReadOnlyDictionary<string, T>? values) =>
        values == null ? "" : "{" + string.Join(',', values.Select(static one => $"{one.Key}={one.Value}")) + "}";

    public static string IEnumerableToString<T>(IEnumerable<T>? items, string splitter = ",") =>
        items == null ? "" : string.Join(splitter, items).TrimEnd(char.Parse(splitter));

    #endregion

    #region Codes

    /// <summary>The SHA-256 hash as 64 hex digits; empty for an empty text.</summary>
    public static string ToSha256Hash(string text) => string.IsNullOrEmpty(text) ? "" : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    public static string ToHexString(string text) => Convert.ToHexString(Encoding.Unicode.GetBytes(text));

    public static string FromHexString(string hex) => Encoding.Unicode.GetString(Convert.FromHexString(hex.AsSpan(0, hex.Length & ~1)));

    /// <summary>Replaces escapes such as \u00e9 with their characters.</summary>
    public static string DecodeEncodedNonAsciiCharacters(string text) =>
        Escape().Replace(text, static match =>
            ((char)int.Parse(match.Groups["Value"].ValueSpan, NumberStyles.HexNumber, CultureInfo.InvariantCulture)).ToString());

    [GeneratedRegex(@"\\u(?<Value>[a-zA-Z0-9]{4})")]
    private static partial Regex Escape();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();

    #endregion
}
