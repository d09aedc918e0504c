// Text with tags, taken apart: pieces of one style, inline pictures and line breaks.
using System.Globalization;

namespace Orvel.Engine.Drawing;

internal enum TextPartKind { Text, Picture, Break }

/// <param name="Text">The characters, or the picture's name.</param>
/// <param name="Scale">The size as a part of the label's.</param>
internal readonly record struct TextPart(TextPartKind Kind, string Text, float Scale, Color? Color);

internal static class TextParts
{
    /// <summary>
    /// Knows sprite name=, size= (percent), color= and br; an unknown tag is text, as a player may be called anything.
    /// </summary>
    public static void Read(string text, List<TextPart> parts, bool isPlain = false)
    {
        parts.Clear();
        Stack<float>? sizes = null;
        Stack<Color?>? colors = null;
        float size = 1;
        Color? color = null;
        int from = 0;
        for (int i = 0; i < text.Length && !isPlain; i++)
        {
            if (text[i] == '\n')
            {
                Text(i);
                parts.Add(new TextPart(TextPartKind.Break, "", size, color));
                from = i + 1;
                continue;
            }
            if (text[i] != '<')
                continue;
            int end = text.IndexOf('>', i);
            if (end < 0)
                break;
            if (!Tag(text.AsSpan(i + 1, end - i - 1), i))
                continue;
            from = end + 1;
            i = end;
        }
        Text(text.Length);

        void Text(int to)
        {
            if (to > from)
                parts.Add(new TextPart(TextPartKind.Text, text[from..to].Replace("\r", ""), size, color));
        }

        bool Tag(ReadOnlySpan<char> tag, int at)
        {
            int split = tag.IndexOf('=');
            string value = split < 0 ? "" : tag[(split + 1)..].Trim().Trim('"').ToString();
            switch ((split < 0 ? tag : tag[..split]).Trim())
            {
                case "sprite name" or "sprite":
                    Text(at);
                    parts.Add(new TextPart(TextPartKind.Picture, value, size, color));
                    return true;
                case "size" when float.TryParse(value.Trim('%'), CultureInfo.InvariantCulture, out float percent):
                    Text(at);
                    (sizes ??= []).Push(size);
                    size = percent / 100;
                    return true;
                case "/size":
                    Text(at);
                    size = sizes is { Count: > 0 } ? sizes.Pop() : 1;
                    return true;
                case "color" when Colors.TryParse(value, out Color parsed):
                    Text(at);
                    (colors ??= []).Push(color);
                    color = parsed;
                    return true;
                case "/color":
                    Text(at);
                    color = colors is { Count: > 0 } ? colors.Pop() : null;
                    return true;
                case "br":
                    Text(at);
                    parts.Add(new TextPart(TextPartKind.Break, "", size, color));
                    return true;
                default:
                    return false;
            }
        }
    }
}
