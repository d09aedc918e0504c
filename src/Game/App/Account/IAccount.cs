// Interface of the store that holds the player's saved values.
namespace Orvel.App.Account;

/// <summary>The player's identity.</summary>
public interface IUser
{
    string ID { get; }
    string DisplayName { get; }
}

/// <summary>The player's saved values, under the keys in <see cref="PlayerDataKeys"/>.</summary>
public interface IAccount : IUser, IDisposable
{
    IReadOnlyDictionary<string, object?> Properties { get; }

    /// <summary>True once the saved values are loaded; saving earlier would overwrite them.</summary>
    bool IsLoaded { get; }

    /// <summary>True if the backup differs from the last save, so it may hold intact copies of damaged values.</summary>
    bool HasDifferentBackup { get; }

    /// <summary>Loads the saved values, but keeps those that were set while loading.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>Sets a value. Returns true if it has changed, or always with <paramref name="force"/>.</summary>
    bool UpdateProperty(string key, object? value, bool force = false);

    /// <summary>Returns a saved value, not a copy. Overwrites a damaged or invalid one with its backup, or removes it.</summary>
    T TryGetProperty<T>(string key, T defaultValue, Func<T, bool>? isValid = null);
}
