// Keeps the player's values in the preference store, as one JSON object, and mends them from the save before.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

public sealed class PrefsAccountService : BaseAccountService
{
    private const string Key = PrefsKeys.Account.Properties;

    private Dictionary<string, object?> _backup = [];

    public override bool HasOtherBackup => _backup.Count > 0;

    /// <summary>Hands the values to the preference store.</summary>
    public override void Save() => PrefsUtils.Save(Key, Properties);

    protected override async Task<IReadOnlyDictionary<string, object?>> LoadAsync()
    {
        (JObject entries, JObject backup) = await StoredText.Read(Key);
        // What was owed one save earlier may have been paid since.
        backup.Remove(PlayerDataKeys.OwedGems);
        _backup = ToValues(backup);
        if (entries.HasValues || !HasOtherBackup)
            return ToValues(entries);
        PrefsUtils.Store.SetAside(Key, "it holds no values");
        PrefsUtils.Save(Key, _backup);
        return _backup;
    }

    protected override object? TakeFromBackup(string key) => _backup.Remove(key, out object? value) ? value : null;

    // At once: the next save takes the place of the backup.
    protected override void Mend(string reason)
    {
        PrefsUtils.Store.SetAside(Key, reason);
        if (IsLoaded)
            Save();
    }

    private static Dictionary<string, object?> ToValues(JObject entries) =>
        entries.Properties().ToDictionary(static entry => entry.Name, static entry => entry.Value is JValue plain ? plain.Value : entry.Value);
}
