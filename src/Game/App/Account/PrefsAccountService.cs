// The player's values by short keys, each of the type that its writer gave it, kept as one JSON object.
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

public sealed class PrefsAccountService : IDisposable
{
    private const string Key = PrefsKeys.Account.Properties;

    private readonly Dictionary<string, object?> _properties = [];
    private Dictionary<string, object?> _backup = [];

    /// <summary>Before this there is nothing to save.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>The backup knows values that differ from those that were loaded.</summary>
    public bool HasOtherBackup => _backup.Count > 0;

    /// <summary>What is requested while the stored values are still read stays as requested.</summary>
    public async Task InitializeAsync()
    {
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().SubscribePrimary(OnPlayerDataUpdate);
        Observer.Instance.Get<LoginCompletedEvent>().SubscribePrimary(OnLoginSucceed);
        (JObject entries, JObject backup) = await StoredText.Read(Key);
        // What was owed one save earlier may have been paid since.
        backup.Remove(PlayerDataKeys.OwedGems);
        _backup = ToValues(backup);
        foreach ((string key, object? value) in entries.HasValues ? ToValues(entries) : _backup)
            _properties.TryAdd(key, value);
        IsLoaded = true;
        if (!entries.HasValues && HasOtherBackup)
            Mend("it holds no values");
    }

    /// <summary>Hands the values to the preference store.</summary>
    public void Save() => PrefsUtils.Save(Key, _properties);

    /// <summary>True when the value is another one than before, or when that is not to be asked.</summary>
    public bool UpdateProperty(string key, object? value, bool force = false)
    {
        if (!force && Equals(_properties.GetValueOrDefault(key), value))
            return false;
        _properties[key] = value;
        return true;
    }

    /// <summary>
    /// The value as the reader's type, whatever type it was written with or has after a restart. One that is lost, can't be
    /// converted or makes no sense is replaced by that of the backup, or else counts as missing. Records and lists are shared, not copied.
    /// </summary>
    public T TryGetProperty<T>(string key, T defaultValue, Func<T, bool>? makesSense = null)
    {
        object? stored = _properties.GetValueOrDefault(key);
        if (TryRead(stored, makesSense, out T value))
            return value;
        bool isRestored = _backup.Remove(key, out object? earlier) && TryRead(earlier, makesSense, out value);
        if (isRestored)
            _properties[key] = earlier;
        else if (stored == null)
            return defaultValue;
        else
            _properties.Remove(key);
        Mend($"\"{key}\" {(isRestored ? "is taken from the backup" : "counts as missing")}");
        return isRestored ? value : defaultValue;
    }

    public void Dispose()
    {
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Unsubscribe(OnPlayerDataUpdate);
        Observer.Instance.Get<LoginCompletedEvent>().Unsubscribe(OnLoginSucceed);
    }

    private static Dictionary<string, object?> ToValues(JObject entries) =>
        entries.Properties().ToDictionary(static entry => entry.Name, static entry => entry.Value is JValue plain ? plain.Value : entry.Value);

    private static bool TryRead<T>(object? stored, Func<T, bool>? makesSense, out T value)
    {
        try
        {
            value = stored switch
            {
                null => default!,
                T same => same,
                int or long when typeof(T) == typeof(List<int>) => Checked((T)(object)new List<int> { Convert.ToInt32(stored, CultureInfo.InvariantCulture) }),
                JContainer parsed when !typeof(T).IsValueType => Checked(parsed.ToObject<T>()),
                string json when !typeof(T).IsValueType => Checked(ObjectUtils.FromJson<T>(json)),
                _ => (T)Convert.ChangeType(stored, typeof(T), CultureInfo.InvariantCulture),
            };
            return stored != null && (makesSense == null || makesSense(value));
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException or ArgumentException or JsonException or InvalidDataException)
        {
            value = default!;
            return false;
        }
    }

    private static T Checked<T>(T? value)
    {
        ModelCheck.Run(value);
        return value!;
    }

    // At once: the next save takes the place of the backup.
    private void Mend(string reason)
    {
        PrefsUtils.Store.SetAside(Key, reason);
        if (IsLoaded)
            Save();
    }

    private void OnPlayerDataUpdate(PlayerDataUpdateRequestEvent request) => UpdateProperty(request.Key, request.Value);

    private void OnLoginSucceed(LoginCompletedEvent login)
    {
        if (login is { IsSuccess: true, IsAccountLinking: false })
            UpdateProperty(PlayerDataKeys.ID, login.UserID);
    }
}
