// Objects compared by their data, and JSON laid out for reading.
using System.Text;

namespace Orvel.Foundation;

public static partial class ObjectUtils
{
    /// <summary>The same public data, whatever the objects.</summary>
    public static bool IsEqualWith<T>(this T source, T other) =>
        source == null || other == null ? source == null && other == null : ToJson(source) == ToJson(other);

    public static bool IsPrimitiveType(object? value) => value is string or int or float or double or bool or long or decimal or byte or short;
}

public static partial class JsonDictUtils
{
    /// <summary>Compact JSON with a line for each entry.</summary>
    public static string ToBeautyJSON(string json)
    {
        var text = new StringBuilder();
        int level = 0;
        bool isInText = false, isEscaped = false;
        foreach (char letter in json)
        {
            if (letter == '"' && !isEscaped)
                isInText = !isInText;
            isEscaped = letter == '\\' && !isEscaped;
            if (!isInText && letter is '}' or ']')
                Break(--level);
            text.Append(letter);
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
