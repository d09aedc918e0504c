// Saves the player's data in the preferences, with a backup against damage.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

public sealed class PrefsAccountService : BaseAccountService
{
    private const string Key = PrefsKeys.Account.Properties;

    private Dictionary<string, object?> _backup = [];

    public override bool HasDifferentBackup => _backup.Count > 0;

    /// <summary>Updates the preferences in memory. They're written to disk automatically, within a second.</summary>
    public override void Save() => PrefsUtils.Save(Key, Properties);

    protected override async Task<IReadOnlyDictionary<string, object?>> LoadAsync()
    {
        (JObject entries, JObject backup) = await StoredJson.Read(Key);
        // Never restore owed gems from the backup: they may have been paid out since.
        backup.Remove(PlayerDataKeys.OwedGems);
        _backup = ToValues(backup);
        if (entries.HasValues || !HasDifferentBackup)
            return ToValues(entries);
        PrefsUtils.Store.SetAside(Key, "it holds no values");
        PrefsUtils.Save(Key, _backup);
        return _backup;
    }

    protected override object? TakeFromBackup(string key) => _backup.Remove(key, out object? value) ? value : null;

    protected override void SaveRepair(string reason)
    {
        PrefsUtils.Store.SetAside(Key, reason);
        // Add the repaired value to the next write to disk, which overwrites its backup.
        if (IsLoaded)
            Save();
    }

    private static Dictionary<string, object?> ToValues(JObject entries) =>
        entries.Properties().ToDictionary(static entry => entry.Name, static entry => entry.Value is JValue plain ? plain.Value : entry.Value);
}
