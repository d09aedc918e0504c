// What an app needs to know of its game: each game's folder has one of these, and joins the program by it.
using Orvel.Engine.Sound;

namespace Orvel.App;

/// <summary>Marks the static class whose field <c>Definition</c> is the game of an app. Its statics run only when it is asked for.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GameAttribute(OrvelApp app) : Attribute
{
    public OrvelApp App { get; } = app;
}

public sealed record GameDefinition
{
    /// <summary>The app that opens the game.</summary>
    public required OrvelApp App { get; init; }

    /// <summary>Its name, as the boot screen and the window show it.</summary>
    public required LocalizedString Title { get; init; }

    /// <summary>The name of its square picture: large above its name on the boot screen, small in the list of games.</summary>
    public required string Emblem { get; init; }

    /// <summary>
    /// Its page in the list of games: 800 x 1000, opaque, without its name, which is laid over the lowest 200.
    /// It is drawn while another game runs, so it asks for no configuration and no account.
    /// </summary>
    public required Func<Picture> Poster { get; init; }

    /// <summary>The model of its machine.</summary>
    public required GameModel Model { get; init; }

    /// <summary>More configuration that only this game reads: <see cref="GameConfigs.Get{T}"/> answers it.</summary>
    public IReadOnlyList<GameModel> MoreModels { get; init; } = [];

    /// <summary>Its own clips: they are prepared ahead and checked with the common ones.</summary>
    public IReadOnlyList<Clip> Sounds { get; init; } = [];

    /// <summary>What each board and risk of a model pays back, counted over the decks that are dealt.</summary>
    public required Func<object, IEnumerable<GameReturn>> Returns { get; init; }

    /// <summary>Registers the game's menus and adds to the scene what belongs to it alone.</summary>
    public required Action Build { get; init; }

    /// <summary>"Keno/ball" belongs to Keno; null for a picture that games share.</summary>
    public static OrvelApp? OwnerOfPicture(string name) => name.Split('/') is [var folder, _] && Enum.TryParse(folder, out OrvelApp app) ? app : null;
}

/// <summary>The share of all stakes that one way of playing gets back: 0.95 is 95 %.</summary>
/// <param name="Board">The index of the board on which it is played.</param>
/// <param name="Risk">The index of its risk.</param>
public readonly record struct GameReturn(string Name, double Share, int Board = 0, int Risk = 0)
{
    /// <summary>The game's own rules make the share, as at blackjack: it may pass 97 %, never 100 %.</summary>
    public bool IsFixedByRules { get; init; }
}

/// <summary>A class that is read from a configuration key.</summary>
public sealed record GameModel(Type Type, string Key, Func<object> Read)
{
    public static GameModel Of<T>(string key) where T : class, new() => new(typeof(T), key, () => RemoteConfigManager.GetConfig(key, new T()));
}
