// Parses the colours in the configuration.
namespace Orvel.App.Models;

/// <summary>
/// Turns a configured colour, written as a name or as hex digits, into a Color by bringing each
/// accepted form to eight digits: red, green, blue, alpha.
/// </summary>
public static class ColorText
{
    private static readonly Dictionary<string, string> s_names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["red"] = "#FF0000",
        ["cyan"] = "#00FFFF",
        ["blue"] = "#0000FF",
        ["darkblue"] = "#0000A0",
        ["lightblue"] = "#ADD8E6",
        ["purple"] = "#800080",
        ["yellow"] = "#FFFF00",
        ["lime"] = "#00FF00",
        ["fuchsia"] = "#FF00FF",
        ["white"] = "#FFFFFF",
        ["silver"] = "#C0C0C0",
        ["grey"] = "#808080",
        ["black"] = "#000000",
        ["orange"] = "#FFA500",
        ["brown"] = "#A52A2A",
        ["maroon"] = "#800000",
        ["green"] = "#008000",
        ["olive"] = "#808000",
        ["navy"] = "#000080",
        ["teal"] = "#008080",
        ["aqua"] = "#00FFFF",
        ["magenta"] = "#FF00FF",
    };

    /// <summary>Parses a colour's name or hex digits such as "#RRGGBBAA"; returns null for anything else.</summary>
    public static Color? Parse(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        // A known name, in any letter case, becomes its hex form; other text passes through
        // unchanged and is checked below.
        text = s_names.GetValueOrDefault(text, text);
        string digits = text[1..];
        if (text[0] != '#' || !digits.All(char.IsAsciiHexDigit))
            return null;
        // Doubling must come before alpha is added: "#F80" becomes FF8800, then FF8800FF, which
        // gives 255, 136, 0, 255.
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(digit => $"{digit}{digit}"));
        if (digits.Length == 6)
            digits += "FF";
        // A lone "#" passes the hex check with no digits and ends here. Eight digits give exactly
        // the four bytes read below.
        if (digits.Length != 8)
            return null;
        byte[] channels = Convert.FromHexString(digits);
        return new Color(channels[0], channels[1], channels[2], channels[3]);
    }
}
