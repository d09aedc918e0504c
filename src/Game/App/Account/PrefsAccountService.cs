// The player's values by short keys, each of the type that its writer gave it, kept as one JSON object.
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

public sealed class PrefsAccountService : IDisposable
{
    private readonly Dictionary<string, object?> _properties = [];

    /// <summary>Before this there is nothing to save.</summary>
    public bool IsLoaded { get; private set; }

    public string ID => TryGetProperty(PlayerDataKeys.ID, "");
    public string DisplayName => TryGetProperty(PlayerDataKeys.DisplayName, "");

    /// <summary>What is requested while the stored values are still read stays as requested.</summary>
    public async Task InitializeAsync()
    {
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().SubscribePrimary(OnPlayerDataUpdate);
        Observer.Instance.Get<LoginCompletedEvent>().SubscribePrimary(OnLoginSucceed);
        Dictionary<string, object?> stored = await StoredText.Read(PrefsKeys.Account.Properties, Parse);
        foreach ((string key, object? value) in stored)
            _properties.TryAdd(key, value);
        IsLoaded = true;
    }

    /// <summary>Hands the values to the preference store.</summary>
    public void Save() => PrefsUtils.Save(PrefsKeys.Account.Properties, _properties);

    /// <summary>True when the value is another one than before, or when that is not to be asked.</summary>
    public bool UpdateProperty(string key, object? value, bool force = false)
    {
        if (!force && Equals(_properties.GetValueOrDefault(key), value))
            return false;
        _properties[key] = value;
        return true;
    }

    /// <summary>
    /// The value as the reader's type, whatever type it was written with or has after a restart. One that can't be converted
    /// fails. Records and lists are shared, not copied.
    /// </summary>
    public T TryGetProperty<T>(string key, T defaultValue) => _properties.GetValueOrDefault(key) switch
    {
        null => defaultValue,
        T value => value,
        JArray numbers when typeof(T) == typeof(List<int>) || typeof(T) == typeof(List<long>) => numbers.ToObject<T>()!,
        int or long when typeof(T) == typeof(List<int>) => (T)(object)new List<int> { TryGetProperty(key, 0) },
        JObject record when !typeof(T).IsValueType => record.ToObject<T>()!,
        string json when !typeof(T).IsValueType => ObjectUtils.FromJson(json, defaultValue),
        var other => (T)Convert.ChangeType(other, typeof(T), CultureInfo.InvariantCulture),
    };

    public void Dispose()
    {
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Unsubscribe(OnPlayerDataUpdate);
        Observer.Instance.Get<LoginCompletedEvent>().Unsubscribe(OnLoginSucceed);
    }

    private static Dictionary<string, object?> Parse(string json) =>
        JsonConvert.DeserializeObject<Dictionary<string, object?>>(json, ObjectUtils.PlainSettings) ?? [];

    private void OnPlayerDataUpdate(PlayerDataUpdateRequestEvent request) => UpdateProperty(request.Key, request.Value);

    private void OnLoginSucceed(LoginCompletedEvent login)
    {
        if (login is { IsSuccess: true, IsAccountLinking: false })
            UpdateProperty(PlayerDataKeys.ID, login.UserID);
    }
}
