// Interface of the store that holds the player's saved values.
namespace Orvel.App.Account;

/// <summary>The player's identity.</summary>
public interface IUser
{
    string ID { get; }
    string DisplayName { get; }
}

/// <summary>The player's saved values, each under a short key and of the type it was saved with.</summary>
public interface IAccount : IUser, IDisposable
{
    IReadOnlyDictionary<string, object?> Properties { get; }

    /// <summary>False until the saved values are loaded. Saving before that would lose them.</summary>
    bool IsLoaded { get; }

    /// <summary>True if the last save and its backup differ, so a damaged value may still be intact in the backup.</summary>
    bool HasDifferentBackup { get; }

    /// <summary>Loads the saved values, but keeps those that were set while loading.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>Sets a value and returns whether it has changed. With <paramref name="force"/>, always sets it and returns true.</summary>
    bool UpdateProperty(string key, object? value, bool force = false);

    /// <summary>
    /// Returns a value, converted to the requested type. If it's lost or invalid, returns the backup's value or else the default. All
    /// callers get the same object, not a copy.
    /// </summary>
    T TryGetProperty<T>(string key, T defaultValue, Func<T, bool>? isValid = null);
}
