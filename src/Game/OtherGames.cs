// The change from the running game to another in the same window.
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Engine.Storage;
using Orvel.Meta.MoreApps;

namespace Orvel;

/// <param name="folderOf">Where each game keeps its data.</param>
internal sealed class OtherGames(Func<OrvelApp, string> folderOf) : IOtherGames
{
    public IEnumerable<GameDefinition> Games => GameStart.Apps.Where(static app => app != GameConfigs.Instance.OrvelApp).Select(static app => GameStart.Find(app)!);

    /// <summary>
    /// The player's games lie side by side in folders of their names. A game that runs anywhere else, in a test or in the
    /// gallery, keeps the others within its own folder, so that it never touches the player's.
    /// </summary>
    public static OtherGames Beside(OrvelApp running)
    {
        string home = Runtime.Current.Settings.DataFolder;
        string parent = Path.GetFileName(home) == running.ToString() ? Path.GetDirectoryName(home)! : home;
        return new OtherGames(app => app == running ? home : Path.Combine(parent, app.ToString()));
    }

    public bool IsOpenElsewhere(OrvelApp app) => FolderLock.IsTaken(folderOf(app));

    public void Open(OrvelApp app)
    {
        GameDefinition left = GameConfigs.Instance.Game!;
        // A repeatable run stays repeatable.
        Host.StartOther(Start, new RuntimeSettings
        {
            DataFolder = folderOf(app),
            SharedFolder = DataFolder.Shared,
            Seed = Runtime.Current.Settings.Seed,
            UtcStart = Runtime.Current.Settings.UtcStart == null ? null : Time.UtcNow,
        });

        void Start()
        {
            Forget(left);
            GameStart.Open(app, this);
        }
    }

    // Sounds and drawings outlive a game's runtime, and those of all games would add up. Its emblem is in every list of games.
    private static void Forget(GameDefinition game)
    {
        foreach (Clip clip in game.Sounds)
            clip.Forget();
        Picture.Forget(name => GameDefinition.OwnerOfPicture(name) == game.App && !name.EndsWith("/emblem", StringComparison.Ordinal));
    }
}
