// The interface to the remote configuration: fetches values, and reports when they change.
namespace Orvel.App.RemoteConfig;

public enum Provider { Embeded = 0, Firebase = 1 }

public interface IRemoteConfig
{
    /// <param name="check">Validates a remote value, and throws if the caller can't use it.</param>
    T GetConfigValue<T>(string key, T defaultVal, Action<T>? check = null);

    /// <summary>Called on the main thread when values have changed.</summary>
    Action? OnConfigChanged { get; set; }

    /// <summary>Completes when the first attempt to load all values has ended.</summary>
    Task IsSynced { get; }

    /// <summary>Completes once values can be read: those fetched in an earlier session or, if they're unusable, the shipped ones.</summary>
    Task Activated { get; }

    Provider Provider { get; }
    Task InitializeAsync();

    /// <summary>Fetches the newest values, and returns whether that worked.</summary>
    Task<bool> ForceFetchAsync();
}
