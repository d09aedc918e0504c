// Reads a saved JSON object, and its backup in case it's damaged.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.App.Account;

internal static class StoredJson
{
    /// <summary>Returns the JSON object saved under a key, and its backup from the previous save.</summary>
    public static async Task<(JObject Entries, JObject Backup)> Read(string key)
    {
        PreferenceFile store = PrefsUtils.Store;
        string text = store.GetText(key);
        string backupText = store.GetBackupText(key);
        if (!store.Has(key) && backupText.Length == 0)
            return ([], []);
        (JObject? entries, JObject? backup) = await Frame.Run(() => (Parse(text), backupText == text ? null : Parse(backupText)));
        if (entries == null)
            store.SetAside(key, "it holds no JSON object");
        return (entries ?? [], backup ?? []);
    }

    // Newer saves wrap the values in {"d":"..."}, older ones don't.
    private static JObject? Parse(string stored)
    {
        JObject? outer = ParseObject(stored);
        if (outer is { HasValues: true } && !stored.Contains("\"d\"", StringComparison.Ordinal))
            return outer;
        return outer?["d"] is JValue { Value: string text } ? ParseObject(text) : null;
    }

    private static JObject? ParseObject(string text)
    {
        try
        {
            // Parse strictly: the serializer would accept text that was cut off, and read 51000 gems as 51.
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            JObject entries = JObject.Load(reader);
            return reader.Read() ? null : entries;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
