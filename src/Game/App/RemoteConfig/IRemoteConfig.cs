// A source of configuration values.
namespace Orvel.App.RemoteConfig;

public enum Provider { Embeded = 0, Firebase = 1 }

public interface IRemoteConfig
{
    /// <param name="check">Throws for a value from outside that the caller can't use.</param>
    T GetConfigValue<T>(string key, T defaultVal, Action<T>? check = null);

    /// <summary>Called on the main thread when values have changed.</summary>
    Action? OnConfigChanged { get; set; }

    /// <summary>Ends when the source has all that it gets at the start.</summary>
    Task IsSynced { get; }

    /// <summary>Ends when the values of the last run are in use, or can't be.</summary>
    Task Activated { get; }

    Provider Provider { get; }
    Task InitializeAsync();

    /// <summary>Asks for the newest values now; false when there was no answer.</summary>
    Task<bool> ForceFetchAsync();
}
