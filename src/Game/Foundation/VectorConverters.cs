// Reads and writes vectors as JSON such as {"x":1,"y":2}, where missing coordinates are 0.
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Foundation;

/// <param name="names">The JSON names of the coordinates, in order.</param>
public abstract class BaseVectorConverter<T>(params string[] names) : JsonConverter<T> where T : struct
{
    public override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer)
    {
        float[] coordinates = GetCoordinates(value);
        writer.WriteStartObject();
        for (int i = 0; i < names.Length; i++)
        {
            writer.WritePropertyName(names[i]);
            writer.WriteValue(coordinates[i]);
        }
        writer.WriteEndObject();
    }

    /// <summary>
    /// Loading the whole value first leaves the reader at its end, whatever it holds. Anything but
    /// an object, null included, gives the default vector, and a coordinate that is missing or null
    /// becomes 0.
    /// </summary>
    public override T ReadJson(JsonReader reader, Type objectType, T existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.Load(reader) is JObject point ? CreateVector(Array.ConvertAll(names, name => (float?)point[name] ?? 0)) : default;

    /// <summary>
    /// Must return the coordinates in the order of the names, at least one for each, because
    /// WriteJson pairs them by index.
    /// </summary>
    protected abstract float[] GetCoordinates(T value);

    protected abstract T CreateVector(float[] coordinates);
}

public sealed class Vector2Converter() : BaseVectorConverter<Vector2>("x", "y")
{
    protected override float[] GetCoordinates(Vector2 value) => [value.X, value.Y];

    protected override Vector2 CreateVector(float[] coordinates) => new(coordinates);
}

public sealed class Vector3Converter() : BaseVectorConverter<Vector3>("x", "y", "z")
{
    protected override float[] GetCoordinates(Vector3 value) => [value.X, value.Y, value.Z];

    protected override Vector3 CreateVector(float[] coordinates) => new(coordinates);
}

/// <summary>Reads and writes a list of points as JSON, rounded to keep the file small.</summary>
/// <param name="precision">Decimals of each saved coordinate.</param>
public sealed class Vector2ListConverter(int precision) : JsonConverter<List<Vector2>>
{
    /// <summary>
    /// Json.NET uses this constructor when an attribute names the converter without arguments.
    /// </summary>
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
            // With a precision of 4, 0.123456 is saved as 0.1235. Math.Round throws if the
            // precision is outside 0 to 15.
            writer.WriteValue(Math.Round((double)point.X, precision));
            writer.WritePropertyName("y");
            writer.WriteValue(Math.Round((double)point.Y, precision));
            writer.WriteEndObject();
        }
        writer.WriteEndArray();
    }

    /// <summary>Reads a list of points, skipping entries that aren't points.</summary>
    public override List<Vector2> ReadJson(JsonReader reader, Type objectType, List<Vector2>? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var points = new List<Vector2>();
        // Null, or another value that isn't an array, gives an empty list. Skip moves past its
        // children, so that the reader ends where the serializer expects it.
        if (reader.TokenType != JsonToken.StartArray)
        {
            reader.Skip();
            return points;
        }
        // Each pass must end on the last token of its entry, so that the next EndArray seen here
        // is that of the list itself: [{"x":1},[5],7] gives one point.
        while (reader.Read() && reader.TokenType != JsonToken.EndArray)
        {
            if (reader.TokenType == JsonToken.StartObject)
                points.Add(ReadPoint(reader));
            else
                reader.Skip();
        }
        return points;
    }

    // Reads the text directly, for speed: tens of thousands of points are loaded while the game starts.
    private static Vector2 ReadPoint(JsonReader reader)
    {
        Vector2 point = default;
        // Ends on the EndObject of the point, as ReadJson needs. Unknown properties are skipped
        // with their content, so {"x":1,"a":{"x":9}} gives x = 1 and y = 0.
        while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
        {
            string name = (string)reader.Value!;
            reader.Read();
            // A null value converts to 0. The invariant culture makes a quoted "1.5" read the same
            // whatever the language of the device.
            if (name == "x")
                point.X = Convert.ToSingle(reader.Value, CultureInfo.InvariantCulture);
            else if (name == "y")
                point.Y = Convert.ToSingle(reader.Value, CultureInfo.InvariantCulture);
            else
                reader.Skip();
        }
        return point;
    }
}
