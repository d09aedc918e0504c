// Builds and opens a game, for the window, the tests and the tools alike.
using System.Reflection;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Meta.Cities;
using Orvel.Meta.DailyReward;
using Orvel.Meta.EndlessChain;
using Orvel.Meta.Leaderboards;
using Orvel.Meta.LuckyChest;
using Orvel.Meta.PayoutInfo;
using Orvel.Meta.MoreApps;
using Orvel.Meta.Rating;
using Orvel.Meta.Store;
using Orvel.Meta.Wheels;
using Orvel.Play.Popups;
using Orvel.Services.Achievements;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel;

public static class GameStart
{
    private static readonly SortedDictionary<OrvelApp, Type> s_games = FindGames();

    /// <summary>All games that can be played. Each has a class marked with <see cref="GameAttribute"/>.</summary>
    public static IEnumerable<OrvelApp> Apps => s_games.Keys;

    public static GameDefinition? Find(OrvelApp app) => (GameDefinition?)s_games.GetValueOrDefault(app)?.GetField("Definition")!.GetValue(null);

    /// <summary>The folders with the player's saved data: one for this game, one shared by all games.</summary>
    public static RuntimeSettings Settings(OrvelApp app) => new() { DataFolder = DataFolder.ForApp(app.ToString()), SharedFolder = DataFolder.ForApp("") };

    /// <summary>Opens a game in a window, and returns the program's exit code after it has closed.</summary>
    public static int Run(OrvelApp app, Action<double>? frameDone = null) => WindowHost.Run(() => Open(app), Settings(app), new WindowSettings
    {
        Title = "Orvel",
        Background = Look.Night,
        Icon = static (canvas, size) => Picture.Named("gem").Paint(canvas, size, size),
        FrameDone = frameDone,
    });

    /// <summary>Opens a game once no other window has it open, because both would change the same saved data.</summary>
    public static void Open(OrvelApp app) => Open(app, OtherGames.For(app));

    /// <summary>Adds a game's menus and objects to the scene, which mustn't contain another game.</summary>
    public static void Build(OrvelApp app) => Build(app, Require(app));

    public static void Build(OrvelApp app, GameDefinition game) => Build(app, game, OtherGames.For(app));

    internal static void Open(OrvelApp app, OtherGames others)
    {
        if (Runtime.Get<FolderLock>().TryTake())
            Build(app, Require(app), others);
        else
            OpenLaterAsync(app, others).Forget("opening the game");
    }

    private static void Build(OrvelApp app, GameDefinition game, OtherGames others)
    {
        Logger.Init();
        GameConfigs.Instance.OrvelApp = app;
        GameConfigs.Instance.Game = game;
        Host.SetTitle(game.Title.ToString());
        // Preload the pictures of this game, and every game's emblem for the list of games.
        Picture.Preload(name =>
            (GameDefinition.OwnerOfPicture(name) ?? app) == app && !CityPictures.CanWait(name)
            || name.EndsWith("/emblem", StringComparison.Ordinal)).Forget("preloading pictures");
        ShellMenus.Register();
        RoundMenus.Register();
        StoreMenus.Register();
        RatingMenu.Register();
        LeaderboardMenu.Register();
        PayoutInfoMenu.Register();
        FortuneWheelMenu.Register();
        EndlessChainMenu.Register();
        DailyRewardMenu.Register();
        LuckyChestMenu.Register();
        ScreenButtons.Add(MenuEntry.Achievements, AchievementButton.Build);
        MoreAppsMenu.Register(others);
        Scene.Root.Add(new SceneObject("Feedbacks") { Components = { new FeedbackManager() } });
        Scene.Root.Add(new SceneObject("Menus") { Components = { new MenuManager() } }.Stretch());
        Scene.Root.Add(TutorialController.Build());
        game.Build();
        Scene.Root.Add(new SceneObject("Game") { Components = { new GameManager() } });
    }

    private static SortedDictionary<OrvelApp, Type> FindGames() => new(typeof(GameStart).Assembly.GetExportedTypes()
        .Where(static type => type is { IsAbstract: true, IsSealed: true } && type.IsDefined(typeof(GameAttribute)))
        .ToDictionary(static type => type.GetCustomAttribute<GameAttribute>()!.App));

    private static GameDefinition Require(OrvelApp app) => Find(app) ?? throw new ArgumentException($"Unknown app type for initialize data model: {app}");

    private static async Task OpenLaterAsync(OrvelApp app, OtherGames others)
    {
        GameDefinition game = Require(app);
        Host.SetTitle(game.Title.ToString());
        SceneObject screen = Scene.Root.Add(Boot.Build(game).Out(out Boot boot));
        boot.ShowNotice(Text("BOOT.OPEN_ELSEWHERE", game.Title));
        await Runtime.Get<FolderLock>().TakeAsync();
        screen.Destroy();
        Build(app, game, others);
    }
}
