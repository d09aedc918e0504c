// Objects to JSON and back.
using System.Globalization;
using Newtonsoft.Json;

namespace Orvel.Foundation;

public static partial class ObjectUtils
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
}

public static class SerializationUtils
{
    // A list that starts with entries would get the copied ones behind them.
    private static readonly JsonSerializerSettings s_replacing = new(ObjectUtils.PlainSettings) { ObjectCreationHandling = ObjectCreationHandling.Replace };

    /// <summary>A copy that shares nothing with its source, made of its public data.</summary>
    public static T DeepClone<T>(T source) where T : notnull =>
        (T)JsonConvert.DeserializeObject(ObjectUtils.ToJson(source), source.GetType(), s_replacing)!;
}

public static partial class JsonDictUtils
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
}
