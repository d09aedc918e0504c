// The developers' gallery shows the game's widgets and screens in all their states.
using System.Reflection;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Ui;

namespace Orvel.Pages;

public static class Gallery
{
    /// <summary>The first page of the gallery: a typical game screen.</summary>
    public const string First = "game";

    private static readonly Lazy<SortedDictionary<string, MethodInfo>> s_pages = new(FindPages);

    /// <summary>The names of all pages, in the order in which the arrow keys show them.</summary>
    public static IReadOnlyList<string> Pages => field ??= [.. s_pages.Value.Keys.OrderBy(static name => name != First)];

    /// <summary>Gives pages that save data a separate folder, to protect the data of the real games.</summary>
    public static RuntimeSettings Settings(string page) =>
        s_pages.Value[page].GetCustomAttribute<GalleryPageAttribute>()!.KeepsAccount ? new() { DataFolder = DataFolder.ForApp("Gallery") } : new();

    /// <summary>Shows a page of the developers' gallery, or returns null if it doesn't exist.</summary>
    public static SceneObject? Show(string page)
    {
        if (!s_pages.Value.TryGetValue(page, out MethodInfo? build))
            return null;
        // Load the configuration of the page's game, from which the widgets read bets, locks and prices.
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
            // Turn off tutorials that start automatically, because they would darken the page.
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
