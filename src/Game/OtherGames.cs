// Switches from the running game to another one in the same window.
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Engine.Storage;
using Orvel.Meta.MoreApps;

namespace Orvel;

/// <param name="folderOf">Returns the folder with a mini-game's saved data.</param>
internal sealed class OtherGames(Func<OrvelApp, string> folderOf) : IOtherGames
{
    public IEnumerable<GameDefinition> Games => GameStart.Apps
        .Where(static app => app != GameConfigs.Instance.OrvelApp)
        .Select(static app => GameStart.Find(app)!);

    /// <summary>Returns an instance that finds the other games' saved data next to the running game's.</summary>
    public static OtherGames For(OrvelApp running)
    {
        string home = Runtime.Current.Settings.DataFolder;
        // A test or a gallery page keeps the other games inside its own folder, so that it never touches the player's.
        string parent = Path.GetFileName(home) == running.ToString() ? Path.GetDirectoryName(home)! : home;
        return new OtherGames(app => app == running ? home : Path.Combine(parent, app.ToString()));
    }

    public bool IsOpenElsewhere(OrvelApp app) => FolderLock.IsTaken(folderOf(app));

    public void Open(OrvelApp app)
    {
        GameDefinition previous = GameConfigs.Instance.Game!;
        // Pass on the random seed and the clock, so that a test run stays reproducible.
        Host.SwitchGame(Start, new RuntimeSettings
        {
            DataFolder = folderOf(app),
            SharedFolder = DataFolder.Shared,
            Seed = Runtime.Current.Settings.Seed,
            UtcStart = Runtime.Current.Settings.UtcStart == null ? null : Time.UtcNow,
        });

        void Start()
        {
            Forget(previous);
            GameStart.Open(app, this);
        }
    }

    // Frees the previous game's sounds and pictures, or memory would grow with every switch. The list of games still needs its emblem.
    private static void Forget(GameDefinition game)
    {
        foreach (Clip clip in game.Sounds)
            clip.Unload();
        Picture.Unload(name => GameDefinition.OwnerOfPicture(name) == game.App && !name.EndsWith("/emblem", StringComparison.Ordinal));
    }
}
