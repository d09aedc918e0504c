// Describes one game to the rest of the program. Each game's folder has a definition, which is found automatically.
using Orvel.Engine.Sound;

namespace Orvel.App;

/// <summary>
/// Marks the static class whose field <c>Definition</c> describes an app's game. Only the running game's definition is created at startup.
/// </summary>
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

    /// <summary>The name of the game's square picture, used on the boot screen and in the list of games.</summary>
    public required string Emblem { get; init; }

    /// <summary>
    /// Builds the game's picture for the list of games: 800 x 1000, opaque, with the lowest 200 free for the name. Don't read the
    /// configuration or the account here: they belong to the running game, which may be a different one.
    /// </summary>
    public required Func<Picture> Poster { get; init; }

    public required GameModel Model { get; init; }

    /// <summary>Additional configuration models that only this game uses. Read them with <see cref="GameConfigs.Get{T}"/>.</summary>
    public IReadOnlyList<GameModel> MoreModels { get; init; } = [];

    /// <summary>The sounds that only this game uses. They're preloaded together with the shared ones.</summary>
    public IReadOnlyList<Clip> Sounds { get; init; } = [];

    /// <summary>Calculates the return to player for each board and risk. Uses the same lists of results that real rounds draw from.</summary>
    public required Func<object, IEnumerable<GameReturn>> Returns { get; init; }

    /// <summary>Registers the game's menus and adds its own objects to the scene.</summary>
    public required Action Build { get; init; }

    /// <summary>Returns the game that a picture belongs to: Keno for "Keno/ball", or null for a picture that games share.</summary>
    public static OrvelApp? OwnerOfPicture(string name) => name.Split('/') is [var folder, _] && Enum.TryParse(folder, out OrvelApp app) ? app : null;
}

/// <summary>The return to player for one way to play, such as one board and risk. A share of 0.95 is 95 %.</summary>
public readonly record struct GameReturn(string Name, double Share, int Board = 0, int Risk = 0)
{
    /// <summary>
    /// True if the game's rules fix the return to player, as in blackjack. It may then exceed the usual limit of 97 %, but never 100 %.
    /// </summary>
    public bool IsFixedByRules { get; init; }
}

/// <summary>A configuration model's class, and the key it's read from.</summary>
public sealed record GameModel(Type Type, string Key, Func<object> Read)
{
    public static GameModel Of<T>(string key) where T : class, new() => new(typeof(T), key, () => RemoteConfigManager.GetConfig(key, new T()));
}
