// Reads and writes a colour as JSON with channels "r", "g", "b" and "a", 0 to 1.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Foundation;

/// <summary>
/// Converts between a nullable colour with byte channels and a JSON object with fractions, where
/// null stands for no colour.
/// </summary>
public sealed class ChannelColorConverter : JsonConverter<Color?>
{
    public override Color? ReadJson(JsonReader reader, Type objectType, Color? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        // Any token other than an object, such as a string, also gives null.
        if (JToken.ReadFrom(reader) is not JObject channels)
            return null;
        // Clamps before scaling, so 1.5 gives 255 instead of overflowing the byte; 0.5 gives 128.
        byte Channel(string name, float missing) => (byte)Math.Round(Math.Clamp((float?)channels[name] ?? missing, 0, 1) * 255);
        // Without "a", the colour is fully transparent.
        return new Color(Channel("r", 0), Channel("g", 0), Channel("b", 0), Channel("a", 0));
    }

    public override void WriteJson(JsonWriter writer, Color? value, JsonSerializer serializer)
    {
        if (value is not { } color)
        {
            writer.WriteNull();
            return;
        }
        new JObject { ["r"] = color.Red / 255f, ["g"] = color.Green / 255f, ["b"] = color.Blue / 255f, ["a"] = color.Alpha / 255f }.WriteTo(writer);
    }
}
