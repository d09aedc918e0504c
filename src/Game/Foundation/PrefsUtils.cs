// Saves small values of any type between runs, each as JSON: {"d":value}.
using System.Globalization;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Foundation;

public static class PrefsUtils
{
    /// <summary>The file in which this class saves, for storing numbers and texts directly, without JSON.</summary>
    public static PreferenceFile Store => Runtime.Get<PreferenceFile>();

    private static Dictionary<string, object?> Cache => Runtime.Get<ValueCache>().Values;

    public static bool HasKey(string key) => Store.Has(key);

    public static void DeleteKey(string key)
    {
        Cache.Remove(key);
        Store.Delete(key);
    }

    public static void SetValue<T>(string key, T value)
    {
        Cache[key] = value;
        Store.SetText(key, Serialize(value));
    }

    /// <summary>Returns a saved value, or the default if it's missing or unreadable. Save an object again after changing it.</summary>
    public static T GetValue<T>(string key, T defaultValue)
    {
        if (Cache.TryGetValue(key, out object? cached))
            return (T)cached!;
        if (!HasKey(key))
            return defaultValue;
        if (TryDeserializeNewFormat(Store.GetText(key), out T value))
        {
            // Treat null as damaged, because it's never saved on purpose.
            if (value == null)
                return defaultValue;
            Cache[key] = value;
            return value;
        }
        value = ReadLegacyFormat(key, defaultValue);
        if (!EqualityComparer<T>.Default.Equals(value, defaultValue))
            SetValue(key, value);
        return value;
    }

    /// <summary>Saves a dictionary as one string of JSON, which the caller must read as a string and parse.</summary>
    public static void Save<TKey, TValue>(string key, IReadOnlyDictionary<TKey, TValue> values) => SetValue(key, JsonConvert.SerializeObject(values));

    private static T ReadLegacyFormat<T>(string key, T defaultValue)
    {
        try
        {
            return PrefsUtilsLegacy.GetValue(key, defaultValue);
        }
        catch (Exception error) when (error is InvalidOperationException or FormatException or OverflowException)
        {
            return defaultValue;
        }
    }

    private static string Serialize<T>(T value) => value switch
    {
        null => "",
        DateTime date => Serialize(date.ToString("O", CultureInfo.InvariantCulture)),
        _ => JsonConvert.SerializeObject(new DataWrapper<T>(value)),
    };

    private static bool TryDeserializeNewFormat<T>(string json, out T value)
    {
        value = default!;
        if (!json.Contains("\"d\"", StringComparison.Ordinal))
            return false;
        try
        {
            if (typeof(T) == typeof(DateTime))
                value = (T)(object)DateTime.ParseExact(Read<string>(json), "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
            else
                value = Read<T>(json);
            return true;
        }
        catch (Exception error) when (error is JsonException or FormatException or ArgumentNullException)
        {
            return false;
        }
    }

    private static T Read<T>(string json) => JsonConvert.DeserializeObject<DataWrapper<T>>(json, ObjectUtils.PlainSettings)!.Value;

    private sealed record DataWrapper<T>([property: JsonProperty("d")] T Value);

    private sealed class ValueCache
    {
        public Dictionary<string, object?> Values { get; } = [];
    }
}
