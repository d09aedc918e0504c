// The gallery: pages that show the game's widgets and screens in all their states, to look at, to try and to save as pictures.
using System.Reflection;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Ui;

namespace Orvel.Pages;

public static class Gallery
{
    /// <summary>The page that the gallery opens with: a typical game screen.</summary>
    public const string First = "game";

    private static readonly Lazy<SortedDictionary<string, MethodInfo>> s_pages = new(FindPages);

    /// <summary>The names of all pages, in the order of the arrow keys.</summary>
    public static IReadOnlyList<string> Pages => field ??= [.. s_pages.Value.Keys.OrderBy(static name => name != First)];

    /// <summary>The settings a page runs with. Pages that save data get a folder of their own, apart from the player's games.</summary>
    public static RuntimeSettings Settings(string page) =>
        s_pages.Value[page].GetCustomAttribute<GalleryPageAttribute>()!.KeepsAccount ? new() { DataFolder = DataFolder.ForApp("Gallery") } : new();

    /// <summary>Builds a page in the running scene; null if there is none with this name. The left and right arrow keys change pages.</summary>
    public static SceneObject? Show(string page)
    {
        if (!s_pages.Value.TryGetValue(page, out MethodInfo? build))
            return null;
        // Widgets read their bets, locks and prices from the configuration of a game, so choose one.
        OrvelApp app = GameConfigs.Instance.OrvelApp = build.GetCustomAttribute<GalleryPageAttribute>()!.App;
        GameConfigs.Instance.Game = GameStart.Find(app);
        SceneObject built = build.ReturnType == typeof(void)
            ? InGame(app, build.CreateDelegate<Action>())
            : build.CreateDelegate<Func<SceneObject>>()();
        SceneObject shown = Scene.Root.Add(built);
        if (!ServiceManager.TryGet<IFeedbackProvider>(out _))
            Scene.Root.Add(new SceneObject("Feedbacks") { Components = { new FeedbackManager() } });
        Host.SetTitle($"Gallery: {page}");
        shown.Add(new PageTurner(page.ToLowerInvariant()));
        return shown;
    }

    private static SceneObject InGame(OrvelApp app, Action then)
    {
        GameStart.Build(app);
        return new SceneObject("Page") { Components = { new Starter(then) } };
    }

    private sealed class PageTurner(string page) : Component
    {
        protected override void OnActivated() => Input.KeyPressed += Turn;

        protected override void OnDeactivated() => Input.KeyPressed -= Turn;

        private void Turn(string key)
        {
            int direction = key switch { "Left" => -1, "Right" => 1, _ => 0 };
            if (direction == 0)
                return;
            List<string> pages = [.. Pages];
            string next = pages[(pages.IndexOf(page) + direction + pages.Count) % pages.Count];
            Host.SwitchGame(() => Show(next), Settings(next));
        }
    }

    private sealed class Starter(Action then) : Component
    {
        protected override void OnStart() => Start().Forget("a page of the gallery");

        private async Task Start()
        {
            await Frame.Until(static () => MenuManager.Service is MenuManager { IsNavigating: false, CurrentMenu: MenuType.Main }, Lifetime);
            // Tutorials that start automatically would darken the page. The pages of tutorials start theirs later.
            GameConfigs.Instance.TutorialsConfig = new([]);
            then();
        }
    }

    private static SortedDictionary<string, MethodInfo> FindPages()
    {
        var pages = new SortedDictionary<string, MethodInfo>(StringComparer.OrdinalIgnoreCase);
        foreach (Type type in typeof(Gallery).Assembly.GetTypes())
            foreach (MethodInfo method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.GetCustomAttribute<GalleryPageAttribute>() is { } page)
                    pages.Add(page.Name, method);
        return pages;
    }
}
