// What the account model needs of a store of the player's values, whatever keeps them.
namespace Orvel.App.Account;

/// <summary>Who the player is.</summary>
public interface IUser
{
    string ID { get; }
    string DisplayName { get; }
}

/// <summary>The player's values by short keys, each of the type that its writer gave it.</summary>
public interface IAccount : IUser, IDisposable
{
    IReadOnlyDictionary<string, object?> Properties { get; }

    /// <summary>Before this there is nothing to save.</summary>
    bool IsLoaded { get; }

    /// <summary>The backup knows values that differ from those that were loaded.</summary>
    bool HasOtherBackup { get; }

    /// <summary>What is requested while the stored values are still read stays as requested.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>True when the value is another one than before, or when that is not to be asked.</summary>
    bool UpdateProperty(string key, object? value, bool force = false);

    /// <summary>
    /// The value as the reader's type, whatever type it was written with or has after a restart. One that is lost, can't be
    /// converted or makes no sense is replaced by that of the backup, or else counts as missing. Records and lists are shared, not copied.
    /// </summary>
    T TryGetProperty<T>(string key, T defaultValue, Func<T, bool>? makesSense = null);
}
