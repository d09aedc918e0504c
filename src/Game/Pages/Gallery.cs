// The gallery: pages that show the game's widgets and screens in all their states, to be seen, pressed and drawn to files.
using System.Reflection;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Ui;

namespace Orvel.Pages;

public static class Gallery
{
    /// <summary>The page that the gallery opens with: the frame of a game's screen.</summary>
    public const string First = "game";

    private static readonly Lazy<SortedDictionary<string, MethodInfo>> s_pages = new(FindPages);

    /// <summary>The names of all pages, in the order in which they are turned.</summary>
    public static IReadOnlyList<string> Pages => field ??= [.. s_pages.Value.Keys.OrderBy(static name => name != First)];

    /// <summary>What a page remembers lies apart from the player's own games.</summary>
    public static RuntimeSettings Settings(string page) =>
        s_pages.Value[page].GetCustomAttribute<GalleryPageAttribute>()!.Remembers ? new() { DataFolder = DataFolder.Of("Gallery") } : new();

    /// <summary>Builds a page in the running scene; null when there is none of this name. Left and right turn the pages.</summary>
    public static SceneObject? Show(string page)
    {
        if (!s_pages.Value.TryGetValue(page, out MethodInfo? build))
            return null;
        // Bets, locks and prices read the configuration of a game.
        OrvelApp app = GameConfigs.Instance.OrvelApp = build.GetCustomAttribute<GalleryPageAttribute>()!.App;
        GameConfigs.Instance.Game = GameStart.Find(app);
        SceneObject shown = Scene.Root.Add(build.ReturnType == typeof(void) ? InGame(app, build.CreateDelegate<Action>()) : build.CreateDelegate<Func<SceneObject>>()());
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
            int by = key switch { "Left" => -1, "Right" => 1, _ => 0 };
            if (by == 0)
                return;
            List<string> pages = [.. Pages];
            string next = pages[(pages.IndexOf(page) + by + pages.Count) % pages.Count];
            Host.StartOther(() => Show(next), Settings(next));
        }
    }

    private sealed class Starter(Action then) : Component
    {
        protected override void OnStart() => Start().Forget("a page of the gallery");

        private async Task Start()
        {
            await Frame.Until(static () => MenuManager.Service is MenuManager { IsNavigating: false, CurrentMenu: MenuType.Main }, Lifetime);
            // The first tutorial would darken what the page is to show. The page of a tutorial starts its own.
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
