// Compares objects by their data, and formats JSON for reading.
using System.Text;

namespace Orvel.Foundation;

public static partial class ObjectUtils
{
    /// <summary>True if both objects have the same public data.</summary>
    public static bool IsEqualWith<T>(this T source, T other) =>
        source == null || other == null ? source == null && other == null : ToJson(source) == ToJson(other);

    /// <summary>
    /// Null gives false, and so do types missing from this list, such as char or uint.
    /// </summary>
    public static bool IsPrimitiveType(object? value) => value is string or int or float or double or bool or long or decimal or byte or short;
}

public static partial class JsonDictUtils
{
    /// <summary>Adds line breaks and indentation to compact JSON.</summary>
    public static string ToBeautyJSON(string json)
    {
        var text = new StringBuilder();
        int level = 0;
        bool isInText = false, isEscaped = false;
        foreach (char letter in json)
        {
            if (letter == '"' && !isEscaped)
                isInText = !isInText;
            // A backslash that is itself escaped doesn't escape what follows: in "a\\" the last
            // quote therefore ends the text.
            isEscaped = letter == '\\' && !isEscaped;
            // The break comes before a closing bracket, with the level already lowered, so that
            // the bracket lines up with the line that opened it. For example, the 1 in {"a":[1]}
            // is indented by 8 spaces, and the ] after it by 4.
            if (!isInText && letter is '}' or ']')
                Break(--level);
            text.Append(letter);
            // Brackets, commas and colons inside a text are data and must not change the layout.
            if (isInText)
                continue;
            if (letter is '{' or '[')
                Break(++level);
            else if (letter == ',')
                Break(level);
            else if (letter == ':')
                text.Append(' ');
        }
        return text.ToString();

        void Break(int indent) => text.Append('\n').Append(' ', 4 * indent);
    }
}
