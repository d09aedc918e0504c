// Objects to JSON and back.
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
}
