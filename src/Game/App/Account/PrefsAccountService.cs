// Saves the player's values in the preferences, as one JSON object. Damaged values are restored from the previous save.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

public sealed class PrefsAccountService : BaseAccountService
{
    private const string Key = PrefsKeys.Account.Properties;

    private Dictionary<string, object?> _backup = [];

    public override bool HasDifferentBackup => _backup.Count > 0;

    /// <summary>Saves to memory only. The preferences are written to disk later, all at once.</summary>
    public override void Save() => PrefsUtils.Save(Key, Properties);

    protected override async Task<IReadOnlyDictionary<string, object?>> LoadAsync()
    {
        (JObject entries, JObject backup) = await StoredJson.Read(Key);
        // Never restore gems owed to the player from the backup: they may have been paid out since it was written, and would be paid twice.
        backup.Remove(PlayerDataKeys.OwedGems);
        _backup = ToValues(backup);
        if (entries.HasValues || !HasDifferentBackup)
            return ToValues(entries);
        PrefsUtils.Store.SetAside(Key, "it holds no values");
        PrefsUtils.Save(Key, _backup);
        return _backup;
    }

    protected override object? TakeFromBackup(string key) => _backup.Remove(key, out object? value) ? value : null;

    // Add the repaired values to the next write to disk, because that write also replaces the backup they were restored from.
    protected override void Mend(string reason)
    {
        PrefsUtils.Store.SetAside(Key, reason);
        if (IsLoaded)
            Save();
    }

    private static Dictionary<string, object?> ToValues(JObject entries) =>
        entries.Properties().ToDictionary(static entry => entry.Name, static entry => entry.Value is JValue plain ? plain.Value : entry.Value);
}
