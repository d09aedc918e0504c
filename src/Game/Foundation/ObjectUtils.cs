// Objects to JSON and back.
using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Orvel.Foundation;

public static class ObjectUtils
{
    /// <summary>Dates stay texts; whole numbers are read with 64 bits.</summary>
    public static JsonSerializerSettings PlainSettings { get; } = new() { DateParseHandling = DateParseHandling.None };

    private static readonly JsonSerializerSettings s_settings = new()
    {
        DateParseHandling = DateParseHandling.None,
        Converters = { new Vector2Converter(), new Vector3Converter() },
    };

    public static string ToJson<T>(T value) => JsonConvert.SerializeObject(value, s_settings);

    /// <summary>The default stands in where the text says null.</summary>
    public static T FromJson<T>(string json, T defaultValue = default!) => JsonConvert.DeserializeObject<T>(json, s_settings) ?? defaultValue;

    /// <summary>The same public data, whatever the objects.</summary>
    public static bool IsEqualWith<T>(this T source, T other) =>
        source == null || other == null ? source == null && other == null : ToJson(source) == ToJson(other);

    public static bool IsPrimitiveType(object? value) => value is string or int or float or double or bool or long or decimal or byte or short;
}

public static class SerializationUtils
{
    // A list that starts with entries would get the copied ones behind them.
    private static readonly JsonSerializerSettings s_replacing = new(ObjectUtils.PlainSettings) { ObjectCreationHandling = ObjectCreationHandling.Replace };

    /// <summary>A copy that shares nothing with its source, made of its public data.</summary>
    public static T DeepClone<T>(T source) where T : notnull =>
        (T)JsonConvert.DeserializeObject(ObjectUtils.ToJson(source), source.GetType(), s_replacing)!;
}

public static class JsonDictUtils
{
    /// <summary>An entry as the wanted type; one that can't be converted is logged and counts as missing.</summary>
    public static T TryToGetOrDefault<T>(this IReadOnlyDictionary<string, object?> dict, string key, T defaultValue = default!)
    {
        if (dict.GetValueOrDefault(key) is not { } value)
            return defaultValue;
        try
        {
            return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
        {
            Log.Exception(error, $"\"{key}\"");
            return defaultValue;
        }
    }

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
