// What an app needs to know of its game: each game's folder has one of these, and GameStart lists them.
namespace Orvel.App;

public sealed class GameDefinition
{
    /// <summary>The app that opens the game.</summary>
    public required OrvelApp App { get; init; }

    /// <summary>Its name, as the boot screen and the window show it.</summary>
    public required LocalizedString Title { get; init; }

    /// <summary>The picture above its name.</summary>
    public string Emblem { get; init; } = "gem";

    /// <summary>The model of its machine.</summary>
    public required GameModel Model { get; init; }

    /// <summary>More configuration that only this game reads: <see cref="GameConfigs.Get{T}"/> answers it.</summary>
    public IReadOnlyList<GameModel> MoreModels { get; init; } = [];

    /// <summary>Registers the game's menus and adds to the scene what belongs to it alone.</summary>
    public required Action Build { get; init; }
}

/// <summary>A class that is read from a configuration key.</summary>
public sealed record GameModel(Type Type, string Key, Func<object> Read)
{
    public static GameModel Of<T>(string key) where T : class, new() => new(typeof(T), key, () => RemoteConfigManager.GetConfig(key, new T()));
}
