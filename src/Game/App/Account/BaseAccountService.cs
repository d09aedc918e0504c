// Holds the player's saved values in memory, and converts them to the requested types.
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

/// <summary>
/// Keeps the values in a dictionary under their keys and leaves loading, saving and the backup to
/// the derived class. Changes come in through UpdateProperty, either directly or from the two
/// events subscribed to in InitializeAsync. Values keep the type they were loaded or set with;
/// TryGetProperty converts them at each read, and falls back first to the backup, then to the
/// caller's default.
/// </summary>
public abstract class BaseAccountService : IAccount
{
    private readonly Dictionary<string, object?> _properties = [];

    public string ID => TryGetProperty(PlayerDataKeys.ID, "");
    public string DisplayName => TryGetProperty(PlayerDataKeys.DisplayName, "");
    public IReadOnlyDictionary<string, object?> Properties => _properties;
    public bool IsLoaded { get; private set; }
    public abstract bool HasDifferentBackup { get; }

    public async Task InitializeAsync()
    {
        // Subscribe before loading: a change requested during the wait goes into the dictionary,
        // and TryAdd below then keeps it over the older saved value.
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().SubscribePrimary(OnPlayerDataUpdate);
        Observer.Instance.Get<LoginCompletedEvent>().SubscribePrimary(OnLoginSucceed);
        foreach ((string key, object? value) in await LoadAsync())
            _properties.TryAdd(key, value);
        IsLoaded = true;
    }

    public abstract void Save();

    public bool UpdateProperty(string key, object? value, bool force = false)
    {
        // Equals is strict about types, so an int 5 replacing a long 5 counts as a change. A
        // record changed in place equals itself and returns false unless forced.
        if (!force && Equals(_properties.GetValueOrDefault(key), value))
            return false;
        _properties[key] = value;
        return true;
    }

    public T TryGetProperty<T>(string key, T defaultValue, Func<T, bool>? isValid = null)
    {
        object? stored = _properties.GetValueOrDefault(key);
        if (TryRead(stored, isValid, out T value))
            return value;
        // The backup is asked for missing values too, not just for damaged ones.
        object? earlier = TakeFromBackup(key);
        bool isRestored = TryRead(earlier, isValid, out value);
        if (isRestored)
            _properties[key] = earlier;
        else if (stored == null)
            return defaultValue;
        else
            _properties.Remove(key);
        // Reached only if the dictionary was changed. A key found in neither place has already
        // returned the default, without a save.
        SaveRepair($"\"{key}\" {(isRestored ? "is taken from the backup" : "counts as missing")}");
        return isRestored ? value : defaultValue;
    }

    public void Dispose()
    {
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Unsubscribe(OnPlayerDataUpdate);
        Observer.Instance.Get<LoginCompletedEvent>().Unsubscribe(OnLoginSucceed);
    }

    protected abstract Task<IReadOnlyDictionary<string, object?>> LoadAsync();

    protected abstract object? TakeFromBackup(string key);

    /// <summary>Saves the values after a damaged one was restored or removed, and logs the reason.</summary>
    protected abstract void SaveRepair(string reason);

    private static bool TryRead<T>(object? stored, Func<T, bool>? isValid, out T value)
    {
        try
        {
            // The first matching case wins. A single number 3 requested as a list becomes [3],
            // JSON is parsed only for reference types, and the last case converts simple values,
            // such as the text "True" to a bool.
            value = stored switch
            {
                null => default!,
                T same => same,
                int or long when typeof(T) == typeof(List<int>) => Checked((T)(object)new List<int> { Convert.ToInt32(stored, CultureInfo.InvariantCulture) }),
                JContainer parsed when !typeof(T).IsValueType => Checked(parsed.ToObject<T>()),
                string json when !typeof(T).IsValueType => Checked(ObjectUtils.FromJson<T>(json)),
                _ => (T)Convert.ChangeType(stored, typeof(T), CultureInfo.InvariantCulture),
            };
            // A null gets a default value above but still counts as not read.
            return stored != null && (isValid == null || isValid(value));
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException
            or ArgumentException or JsonException or InvalidDataException)
        {
            value = default!;
            return false;
        }
    }

    /// <summary>
    /// Checks only freshly converted objects; an exception of a type caught in TryRead makes the
    /// value count as damaged.
    /// </summary>
    private static T Checked<T>(T? value)
    {
        ModelCheck.Run(value);
        return value!;
    }

    private void OnPlayerDataUpdate(PlayerDataUpdateRequestEvent request) => UpdateProperty(request.Key, request.Value);

    private void OnLoginSucceed(LoginCompletedEvent login)
    {
        // Linking keeps the player's current ID.
        if (login is { IsSuccess: true, IsAccountLinking: false })
            UpdateProperty(PlayerDataKeys.ID, login.UserID);
    }
}
