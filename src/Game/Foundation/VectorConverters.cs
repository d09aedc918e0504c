// The JSON shape of points: {"x":1,"y":2}. Missing coordinates are 0.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Foundation;

public sealed class Vector2Converter : JsonConverter<Vector2>
{
    public override void WriteJson(JsonWriter writer, Vector2 value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        writer.WritePropertyName("x");
        writer.WriteValue(value.X);
        writer.WritePropertyName("y");
        writer.WriteValue(value.Y);
        writer.WriteEndObject();
    }

    public override Vector2 ReadJson(JsonReader reader, Type objectType, Vector2 existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.Load(reader) is JObject point ? new Vector2(Read(point, "x"), Read(point, "y")) : Vector2.Zero;

    internal static float Read(JObject point, string name) => (float?)point[name] ?? 0;
}

public sealed class Vector3Converter : JsonConverter<Vector3>
{
    public override void WriteJson(JsonWriter writer, Vector3 value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        writer.WritePropertyName("x");
        writer.WriteValue(value.X);
        writer.WritePropertyName("y");
        writer.WriteValue(value.Y);
        writer.WritePropertyName("z");
        writer.WriteValue(value.Z);
        writer.WriteEndObject();
    }

    public override Vector3 ReadJson(JsonReader reader, Type objectType, Vector3 existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.Load(reader) is JObject point ? new Vector3(Vector2Converter.Read(point, "x"), Vector2Converter.Read(point, "y"), Vector2Converter.Read(point, "z")) : Vector3.Zero;
}

/// <summary>Long lists of points, rounded to keep the files small.</summary>
public sealed class Vector2ListConverter(int precision) : JsonConverter<List<Vector2>>
{
    public Vector2ListConverter() : this(4)
    {
    }

    public override void WriteJson(JsonWriter writer, List<Vector2>? value, JsonSerializer serializer)
    {
        writer.WriteStartArray();
        foreach (Vector2 point in value ?? [])
        {
            writer.WriteStartObject();
            writer.WritePropertyName("x");
            writer.WriteValue(Math.Round((double)point.X, precision));
            writer.WritePropertyName("y");
            writer.WriteValue(Math.Round((double)point.Y, precision));
            writer.WriteEndObject();
        }
        writer.WriteEndArray();
    }

    /// <summary>What is no point in the list is passed over; what is no list gives an empty one.</summary>
    public override List<Vector2> ReadJson(JsonReader reader, Type objectType, List<Vector2>? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var points = new List<Vector2>();
        if (reader.TokenType != JsonToken.StartArray)
            return points;
        while (reader.Read() && reader.TokenType != JsonToken.EndArray)
            if (JToken.Load(reader) is JObject point)
                points.Add(new Vector2(Vector2Converter.Read(point, "x"), Vector2Converter.Read(point, "y")));
        return points;
    }
}
