// Reads what an earlier run stored as the text of a JSON object.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.App.Account;

internal static class StoredText
{
    /// <summary>
    /// The entries under a key, parsed on another thread, and those of the save before, which stand in for damaged ones. A text
    /// that can't be parsed, or that only the backup has, counts as damaged and gives no entries.
    /// </summary>
    public static async Task<(JObject Entries, JObject Backup)> Read(string key)
    {
        PreferenceFile store = PrefsUtils.Store;
        (string text, string backupText) = (store.GetText(key), store.GetBackupText(key));
        if (!store.Has(key) && backupText.Length == 0)
            return ([], []);
        (JObject? entries, JObject? backup) = await Frame.Run(() => (Parse(text), backupText == text ? null : Parse(backupText)));
        if (entries == null)
            store.SetAside(key, "it holds no JSON object");
        return (entries ?? [], backup ?? []);
    }

    // The text stands in the envelope of the preferences, {"d":"..."}; earlier versions stored it bare.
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
            // The serializer would take a torn text as far as it goes, and read 51000 gems as 51.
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
