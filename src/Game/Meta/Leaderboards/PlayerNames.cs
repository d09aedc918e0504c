// What a name may be made of, and how any name is shown.
using System.Globalization;
using System.Text.RegularExpressions;

namespace Orvel.Meta.Leaderboards;

public static partial class PlayerNames
{
    public const int MaxLength = 16;

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces { get; }

    [GeneratedRegex(@"[^a-zA-Z0-9_\-]")]
    private static partial Regex Others { get; }

    /// <summary>Emoji and other signs can't even be typed.</summary>
    public static bool CanBeTyped(char letter) => char.GetUnicodeCategory(letter) is not (UnicodeCategory.Surrogate or UnicodeCategory.ModifierSymbol or UnicodeCategory.OtherSymbol);

    /// <summary>What is saved of a typed name; it may be empty.</summary>
    public static string Clean(string typed) => Others.Replace(Spaces.Replace(typed.Trim(), "_"), "");

    /// <summary>One short line without the number that tells namesakes apart, whatever the cloud holds.</summary>
    public static string ToShow(string? name)
    {
        string line = string.Concat((name ?? "").TakeWhile(static letter => letter != '#').Where(static letter => !char.IsControl(letter) && CanBeTyped(letter)));
        return line.Length > MaxLength ? $"{line[..(MaxLength - 1)]}…" : line;
    }
}
