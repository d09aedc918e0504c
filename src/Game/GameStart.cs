// How every host starts a game: the window, the tests and the tools call the same function.
using Orvel.App;

namespace Orvel;

public static class GameStart
{
    /// <summary>The games that can be played, by their app.</summary>
    private static readonly GameDefinition[] s_games = [];

    public static GameDefinition? Find(OrvelApp app) => Array.Find(s_games, game => game.App == app);
}
