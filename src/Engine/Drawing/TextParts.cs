// Splits a label's text into pieces of one style, line breaks and inline pictures.
using System.Globalization;

namespace Orvel.Engine.Drawing;

/// <summary>
/// Cuts label text into a list of parts, each with the size and colour in force where it stands.
/// Parse scans for line ends and tags, while textStart marks the first character not yet added;
/// TryAddTag handles a tag, and AddText adds the pending text. AddText must run before a tag
/// changes the size or colour, because the pending text still has the old style.
/// </summary>
internal enum TextPartKind { Text, Picture, Break }

/// <param name="Text">The characters, or the name of an inline picture.</param>
/// <param name="Scale">Relative to the label's font size.</param>
internal readonly record struct TextPart(TextPartKind Kind, string Text, float Scale, Color? Color);

internal static class TextParts
{
    /// <summary>Leaves unknown tags as text, since a player's name may contain angle brackets.</summary>
    public static void Parse(string text, List<TextPart> parts, bool isPlain = false)
    {
        parts.Clear();
        // Separate stacks let size and colour tags close in any order.
        Stack<float>? sizes = null;
        Stack<Color?>? colors = null;
        float size = 1;
        Color? color = null;
        int textStart = 0;
        // Plain text skips the loop and becomes one part, with tags and line ends left in.
        for (int i = 0; i < text.Length && !isPlain; i++)
        {
            if (text[i] == '\n')
            {
                AddText(i);
                parts.Add(new TextPart(TextPartKind.Break, "", size, color));
                textStart = i + 1;
                continue;
            }
            if (text[i] != '<')
                continue;
            int end = text.IndexOf('>', i);
            if (end < 0)
                break;
            // An unknown tag is passed by one character only, so a tag inside it is still found:
            // "<Bob <size=50>" keeps "<Bob " as text and applies the size.
            if (!TryAddTag(text.AsSpan(i + 1, end - i - 1), i))
                continue;
            textStart = end + 1;
            i = end;
        }
        AddText(text.Length);

        void AddText(int textEnd)
        {
            if (textEnd > textStart)
                parts.Add(new TextPart(TextPartKind.Text, text[textStart..textEnd].Replace("\r", ""), size, color));
        }

        bool TryAddTag(ReadOnlySpan<char> tag, int tagStart)
        {
            int equals = tag.IndexOf('=');
            string value = equals < 0 ? "" : tag[(equals + 1)..].Trim().Trim('"').ToString();
            switch ((equals < 0 ? tag : tag[..equals]).Trim())
            {
                case "sprite name" or "sprite":
                    AddText(tagStart);
                    parts.Add(new TextPart(TextPartKind.Picture, value, size, color));
                    return true;
                // Both "50" and "50%" give 0.5. The size replaces an outer one instead of
                // multiplying it; if the number can't be read, the tag stays as text.
                case "size" when float.TryParse(value.Trim('%'), CultureInfo.InvariantCulture, out float percent):
                    AddText(tagStart);
                    (sizes ??= []).Push(size);
                    size = percent / 100;
                    return true;
                case "/size":
                    AddText(tagStart);
                    // A closing tag without an opening one resets the size to 1.
                    size = sizes is { Count: > 0 } ? sizes.Pop() : 1;
                    return true;
                case "color" when Colors.TryParse(value, out Color parsed):
                    AddText(tagStart);
                    (colors ??= []).Push(color);
                    color = parsed;
                    return true;
                case "/color":
                    AddText(tagStart);
                    color = colors is { Count: > 0 } ? colors.Pop() : null;
                    return true;
                case "br":
                    AddText(tagStart);
                    parts.Add(new TextPart(TextPartKind.Break, "", size, color));
                    return true;
                default:
                    return false;
            }
        }
    }
}
