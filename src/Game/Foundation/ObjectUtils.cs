// Converts objects to and from JSON.
using System.Globalization;
using Newtonsoft.Json;

namespace Orvel.Foundation;

public static partial class ObjectUtils
{
    /// <summary>JSON settings that read dates as plain strings.</summary>
    public static JsonSerializerSettings PlainSettings { get; } = new() { DateParseHandling = DateParseHandling.None };

    private static readonly JsonSerializerSettings s_settings = new()
    {
        DateParseHandling = DateParseHandling.None,
        Converters = { new Vector2Converter(), new Vector3Converter() },
    };

    public static string ToJson<T>(T value) => JsonConvert.SerializeObject(value, s_settings);

    /// <summary>Parses JSON, and returns the default for "null".</summary>
    public static T FromJson<T>(string json, T defaultValue = default!) => JsonConvert.DeserializeObject<T>(json, s_settings) ?? defaultValue;
}

public static class SerializationUtils
{
    // Replace lists: by default, the serializer appends to existing ones, which would duplicate their entries.
    private static readonly JsonSerializerSettings s_replacing = new(ObjectUtils.PlainSettings) { ObjectCreationHandling = ObjectCreationHandling.Replace };

    /// <summary>A deep copy of an object's public data.</summary>
    public static T DeepClone<T>(T source) where T : notnull =>
        (T)JsonConvert.DeserializeObject(ObjectUtils.ToJson(source), source.GetType(), s_replacing)!;
}

public static partial class JsonDictUtils
{
    /// <summary>Returns the value of a key, converted to T, or the default if that fails.</summary>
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
            Log.Exception(error, $"converting \"{key}\"");
            return defaultValue;
        }
    }
}
