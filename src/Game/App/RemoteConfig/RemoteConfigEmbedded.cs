// The configuration values shipped with the game.
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.App.RemoteConfig;

/// <summary>
/// Serves configuration values from the game's shipped JSON, and is the fallback for sources
/// derived from it. InitializeAsync runs InitializeInternalAsync, which derived classes can extend,
/// and then completes IsSynced. Until the shipped values are read, GetConfigValue returns the
/// caller's default.
/// </summary>
public class RemoteConfigEmbedded : IRemoteConfig
{
    private readonly TaskCompletionSource _synced = new();
    private IReadOnlyDictionary<string, JToken> _values = new Dictionary<string, JToken>();

    public Action? OnConfigChanged { get; set; }
    public Task IsSynced => _synced.Task;
    public virtual Task Activated => IsSynced;
    public virtual Provider Provider => Provider.Embeded;

    protected static RemoteConfigSettings Settings => RemoteConfigSettings.Instance;

    public async Task InitializeAsync()
    {
        try
        {
            await InitializeInternalAsync();
        }
        finally
        {
            // Runs even if loading throws, so that code awaiting IsSynced can't hang; the
            // exception still reaches the caller.
            _synced.TrySetResult();
        }
    }

    public virtual Task<bool> ForceFetchAsync() => Task.FromResult(true);

    /// <summary>
    /// Ignores the check, which applies to remote values only.
    /// </summary>
    public virtual T GetConfigValue<T>(string key, T defaultVal, Action<T>? check = null) => ConvertTo(_values.GetValueOrDefault(key), defaultVal);

    protected virtual async Task InitializeInternalAsync()
    {
        OrvelApp app = GameConfigs.Instance.OrvelApp;
        _values = await Frame.Run(() => RemoteConfigSettings.ReadDefaults(app));
        OnConfigChanged?.Invoke();
    }

    /// <summary>Converts a configuration value to T, parsing models from nested JSON or JSON text.</summary>
    protected static T ConvertTo<T>(JToken? value, T defaultVal)
    {
        if (value is null or { Type: JTokenType.Null })
            return defaultVal;
        if (typeof(T) == typeof(int) || typeof(T) == typeof(long) || typeof(T) == typeof(bool) || typeof(T) == typeof(double))
            return value.ToObject<T>()!;
        // Other value types, such as float or enums, throw only if the key has a value: a missing
        // one has already returned the default.
        if (typeof(T).IsValueType)
            throw new NotSupportedException($"Type{typeof(T).FullName} is not supported");
        // Nested JSON is turned back into compact text, while a JSON string yields its content
        // without quotes, so models can be stored either way.
        string text = value is JContainer ? value.ToString(Formatting.None) : (string?)value ?? "";
        if (typeof(T) == typeof(string))
            return (T)(object)text;
        if (typeof(T) == typeof(byte[]))
            return (T)(object)Encoding.UTF8.GetBytes(text);
        return text.Length == 0 ? defaultVal : ObjectUtils.FromJson(text, defaultVal);
    }
}
