// Describes one game to the rest of the program; each game's folder has one definition.
using Orvel.Engine.Sound;

namespace Orvel.App;

/// <summary>Marks the static class whose field <c>Definition</c> describes this game.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GameAttribute(OrvelApp app) : Attribute
{
    public OrvelApp App { get; } = app;
}

public sealed record GameDefinition
{
    public required OrvelApp App { get; init; }

    /// <summary>The game's name, shown on the boot screen and in the window's title.</summary>
    public required LocalizedString Title { get; init; }

    /// <summary>Name of the game's square picture, used on the boot screen and in the list of games.</summary>
    public required string Emblem { get; init; }

    /// <summary>Page in the list of games: opaque, 800 x 1000, the lowest 200 free for the name.</summary>
    // Don't read the account or the configuration in it: another game's are loaded.
    public required Func<Picture> Poster { get; init; }

    public required GameModel Model { get; init; }

    /// <summary>Configuration models besides <see cref="Model"/>, read with <see cref="GameConfigs.Get{T}"/>.</summary>
    public IReadOnlyList<GameModel> MoreModels { get; init; } = [];

    /// <summary>Sounds that only this game uses, preloaded with the shared ones.</summary>
    public IReadOnlyList<Clip> Sounds { get; init; } = [];

    /// <summary>Calculates the return to player for each board and risk level, from the same odds that the rounds use.</summary>
    public required Func<object, IEnumerable<GameReturn>> Returns { get; init; }

    /// <summary>Registers the game's menus and adds its own objects to the scene.</summary>
    public required Action Build { get; init; }

    /// <summary>Returns the game that a picture belongs to, or null for a shared picture.</summary>
    public static OrvelApp? OwnerOfPicture(string name) => name.Split('/') is [var folder, _] && Enum.TryParse(folder, out OrvelApp app) ? app : null;
}

/// <summary>The return to player for one board and risk level, where 0.95 is 95 %.</summary>
public readonly record struct GameReturn(string Name, double Share, int Board = 0, int Risk = 0)
{
    /// <summary>True if fixed rules, as in blackjack, allow a return above the usual limit of 97 %.</summary>
    public bool IsFixedByRules { get; init; }
}

/// <summary>A configuration model's class, and the key it's read from.</summary>
public sealed record GameModel(Type Type, string Key, Func<object> Read)
{
    public static GameModel Of<T>(string key) where T : class, new() => new(typeof(T), key, () => RemoteConfigManager.GetConfig(key, new T()));
}
