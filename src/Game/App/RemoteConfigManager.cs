// Reads configuration values, each cached until the configuration changes.
using System.Collections.Concurrent;
using Orvel.App.RemoteConfig;

namespace Orvel.App;

public static class RemoteConfigManager
{
    /// <summary>Raised on the main thread after values have changed: anything derived from them must be updated.</summary>
    public static event EventHandler? OnConfigChanged
    {
        add => Current.Changed += value;
        remove => Current.Changed -= value;
    }

    public static Task Activated => Current.Source.Activated;
    public static Task IsSynced => Current.Source.IsSynced;
    public static Provider Provider => Current.Source.Provider;

    private static State Current => Runtime.Get<State>();

    public static Task InitializeAsync() => Current.Source.InitializeAsync();

    public static Task<bool> ForceFetchAsync() => Current.Source.ForceFetchAsync();

    /// <summary>Caches the first result: all calls for a key need the same type and default.</summary>
    /// <param name="check">Throws if a remote value is invalid; replaces the general rules of ModelCheck.</param>
    public static T GetConfig<T>(string configKey, T defaultVal, Action<T>? check = null)
    {
        State state = Current;
        // Keep this cache: if the configuration changes meanwhile, the outdated value mustn't get into the new one.
        ConcurrentDictionary<string, object?> answers = state.Answers;
        if (answers.TryGetValue(configKey, out object? known))
            return (T)known!;
        T value = state.Source.GetConfigValue(configKey, defaultVal, check);
        answers.TryAdd(configKey, value);
        return value;
    }

    /// <summary>Returns a configuration value without delaying the frame: objects are parsed on another thread.</summary>
    public static async Task<T> GetConfigAsync<T>(string configKey, bool waitUntilSynced = true, T defaultVal = default!, Action<T>? check = null)
    {
        if (waitUntilSynced)
            await IsSynced;
        return typeof(T).IsValueType ? GetConfig(configKey, defaultVal, check) : await Frame.Run(() => GetConfig(configKey, defaultVal, check));
    }

    private sealed class State
    {
        public State() => Source.OnConfigChanged += () =>
        {
            Answers = new ConcurrentDictionary<string, object?>();
            Changed.FireEventInTryCatch(this, EventArgs.Empty);
        };

        public IRemoteConfig Source { get; } = new RemoteConfigFirebase();
        public ConcurrentDictionary<string, object?> Answers { get; private set; } = new();
        public EventHandler? Changed { get; set; }
    }
}
