// Rules for player names: which characters are allowed, and how names are displayed.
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

    /// <summary>False for emoji and other symbols, which the name field rejects.</summary>
    public static bool CanBeTyped(char letter) =>
        char.GetUnicodeCategory(letter) is not (UnicodeCategory.Surrogate or UnicodeCategory.ModifierSymbol or UnicodeCategory.OtherSymbol);

    /// <summary>Replaces spaces by "_", and removes all but English letters, digits, "_" and "-".</summary>
    public static string Clean(string typed) => Others.Replace(Spaces.Replace(typed.Trim(), "_"), "");

    /// <summary>The name as displayed: one short line, without the "#" and number that the leaderboard service appends.</summary>
    public static string ForDisplay(string? name)
    {
        IEnumerable<char> letters = (name ?? "")
            .TakeWhile(static letter => letter != '#')
            .Where(static letter => !char.IsControl(letter) && CanBeTyped(letter));
        string line = string.Concat(letters);
        return line.Length > MaxLength ? $"{line[..(MaxLength - 1)]}…" : line;
    }
}
