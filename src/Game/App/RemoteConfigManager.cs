// The one entry for configuration values: asks the source once for each key and keeps the answer until something changes.
using System.Collections.Concurrent;
using Orvel.App.RemoteConfig;

namespace Orvel.App;

public static class RemoteConfigManager
{
    /// <summary>Raised on the main thread after values have changed: who keeps something made of them reads again.</summary>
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

    /// <summary>
    /// The value of a key; its first answer, the default included, holds for every reader until the next change.
    /// A key is read as one type only. Any thread may ask.
    /// </summary>
    /// <param name="check">What <see cref="Models.JsonModel.Check"/> is to a model, for a text or a number: when it throws, the shipped value holds. Without one a number is refused below 0.</param>
    public static T GetConfig<T>(string configKey, T defaultVal, Action<T>? check = null)
    {
        State state = Current;
        // An answer that arrives behind a change lands in the old answers, which nobody reads any more.
        ConcurrentDictionary<string, object?> answers = state.Answers;
        if (answers.TryGetValue(configKey, out object? known))
            return (T)known!;
        T value = state.Source.GetConfigValue(configKey, defaultVal, check);
        answers.TryAdd(configKey, value);
        return value;
    }

    /// <summary>The same without holding up the frame: models are read on another thread.</summary>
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
