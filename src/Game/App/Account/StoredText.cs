// Reads what an earlier run stored as the text of a JSON object.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.App.Account;

internal static class StoredText
{
    /// <summary>
    /// The entries under a key, parsed on another thread, and those of the save before, which stand in for damaged ones. A text
    /// that can't be parsed is set aside and gives no entries; one that is missing counts as damage when the backup has it.
    /// </summary>
    public static async Task<(JObject Entries, JObject Backup)> Read(string key)
    {
        PreferenceFile store = PrefsUtils.Store;
        (string text, string backupText) = (store.GetText(key), store.GetBackupText(key));
        (JObject? entries, JObject? backup) = await Frame.Run(() => (Parse(text), backupText == text ? null : Parse(backupText)));
        if (entries == null && (store.Has(key) || backup != null))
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
            return JsonConvert.DeserializeObject<JToken>(text, ObjectUtils.PlainSettings) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
