// In the list of games, players can open any game with two taps.
using Orvel.Meta.MoreApps;
using Orvel.Ui;
using Orvel.Ui.Scrolling;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Opens the list of games in Plinko and checks how its pages are reached, drawn and opened. The
/// class is itself the source of the games: it registers as IOtherGames, notes each poster request
/// in _drawn and each opening in _opened, and the tests judge by these two lists. Show starts the
/// game, resizes the window, registers the class and only then opens the list.
/// </summary>
public sealed class MoreAppsTests() : RestartableGame(OrvelApp.Plinko), IOtherGames
{
    private static readonly OrvelApp s_last = Enum.GetValues<OrvelApp>()[^1];

    private readonly List<OrvelApp> _opened = [], _drawn = [];
    private bool _postersFail;

    /// <summary>
    /// Leaves out the first value of the enum and copies the running game's definition, so only App
    /// and Poster differ. The request is noted before the poster can fail, so failed attempts count
    /// as well.
    /// </summary>
    public IEnumerable<GameDefinition> Games => Enum.GetValues<OrvelApp>().Skip(1).Select(app => GameConfigs.Instance.Game! with
    {
        App = app,
        Poster = () =>
        {
            _drawn.Add(app);
            return _postersFail ? throw new InvalidDataException("no poster") : Picture.Named("gem");
        },
    });

    private static ScrollPaging Paging => Scene.Find<ScrollPaging>()!;

    public bool IsOpenElsewhere(OrvelApp app) => false;

    void IOtherGames.Open(OrvelApp app) => _opened.Add(app);

    private void Show(int width = 540, int height = 960)
    {
        Start(0.5);
        Run.Resize(width, height);
        // Has to come before the tap on OtherGames, so that the menu finds these games when it
        // opens.
        MoreAppsMenu.Register(this);
        Run.Step();
        Run.Tap("OtherGames");
        Run.Step(0.6);
    }

    [Theory]
    [InlineData(360, 640)]
    [InlineData(400, 960)]
    [InlineData(1000, 900)]
    [InlineData(2520, 1080)]
    public void EveryGameIsTwoTapsAway(int width, int height)
    {
        Show(width, height);
        foreach (GameDefinition game in Games)
        {
            Rect dot = Run.Find($"{game.App}Emblem").WorldRect, window = Scene.Root.WorldRect;
            Assert.True(window.Contains(dot.Min) && window.Contains(dot.Max) && dot.Width >= 84, $"{game.App} is out of reach.");
            Run.Tap($"{game.App}Emblem");
            Run.Step(0.4);
            SceneObject open = Run.Find($"Row/{game.App}/Open");
            // World coordinates have zero in the middle, so this holds only once the page has come
            // to rest in the centre.
            Assert.Equal(0, open.WorldRect.Center.X, 0.5f);
            Assert.True(open.WorldRect.Y > Run.Find("Emblems").WorldRect.Top);
        }
        Run.Tap($"Row/{s_last}");
        Run.Step(0.3);
        // One entry only: the taps on the emblems turned pages and opened nothing.
        Assert.Equal([s_last], _opened);
    }

    [Fact]
    public void APosterIsMadeOnceAndOnlyNearThePageThatIsLookedAt()
    {
        Show();
        Run.Tap("PenaltyShootEmblem");
        Run.Step(0.5);
        // Forgets the posters made so far, so that only those for the jump to the last page count.
        // Pages passed on the way must not be drawn; the last one and the two before it may be.
        _drawn.Clear();
        Run.Tap($"{s_last}Emblem");
        Run.Step(0.5);
        Assert.All(_drawn, static app => Assert.InRange(app, s_last - 2, s_last));

        Run.Tap("Close");
        Run.Step(0.3);
        Run.Tap("OtherGames");
        Run.Step(0.3);
        Run.Tap($"{s_last}Emblem");
        Run.Step(0.5);
        // The list isn't cleared before the menu is reopened, so a poster drawn a second time
        // would show up here.
        Assert.Single(_drawn, s_last);
    }

    [Fact]
    public void OpenedBehindAFullScreenItHasAPageWhenItIsSeen()
    {
        Start(0.5);
        MenuManager.Navigate(MenuType.Loading);
        Run.Step(0.5);
        MenuManager.Navigate(MenuType.MoreApps);
        Run.Step(0.5);
        MenuManager.Navigate(MenuType.Main);
        Run.Step(0.5);
        MenuManager.Navigate(MenuType.MoreApps);
        Run.Step(0.5);
        Assert.InRange(Paging.CurrentPageIndex, 0, Paging.PageCount - 1);
    }

    [Fact]
    public void ASwipeAndATapBesideTheMiddleTurnThePageAndOpenNothing()
    {
        Show(1600, 900);
        int page = Paging.CurrentPageIndex;
        Run.Drag(Vector2.Zero, new Vector2(-500, 0));
        Run.Step(0.5);
        Assert.Equal(page + 1, Paging.CurrentPageIndex);
        // Far left of the middle, where the previous page looks in: the tap turns back instead of
        // opening that game.
        Run.Tap(new Vector2(-950, 200));
        Run.Step(0.5);
        Assert.Equal(page, Paging.CurrentPageIndex);
        Assert.Empty(_opened);
    }

    [Fact]
    public void ClickingOnPastTheLastPageOpensNoGame()
    {
        Show();
        Vector2 arrow = Run.Find("Next").WorldRect.Center - new Vector2(25, 0);
        // Three clicks more than there are pages, so the last ones fall where no next page is left
        // and must not reach the game beneath.
        for (int click = 0; click < Paging.PageCount + 3; click++)
        {
            Run.Tap(arrow);
            Run.Step(0.3);
        }
        Assert.Empty(_opened);
    }

    [Fact]
    public void AGameWithALinkIsLeftToTheBrowser()
    {
        // Written before Show, which starts the game, so the configuration is there from the
        // beginning.
        WriteFile("remote-config.json", """{ "more_apps_model": { "items": [{ "bundle": "Keno", "link": "https://example.com" }, { "bundle": "Crash" }] } }""");
        Show();
        foreach (string game in (string[])["Keno", "Crash"])
        {
            Run.Tap($"{game}Emblem");
            Run.Step(0.5);
            Run.Tap($"Row/{game}");
            Run.Step(0.5);
        }
        Assert.Equal([OrvelApp.Crash], _opened);
    }

    [Fact]
    public void TheConfigurationPicksAndOrdersTheGamesAndAFailedPosterCanBeTriedAgain()
    {
        WriteFile("remote-config.json", """{ "more_apps_model": { "items": [{ "bundle": "keno" }, { "bundle": "nothing" }, { "bundle": "Crash" }] } }""");
        FailOnErrors = false;
        _postersFail = true;
        Show();
        // The name "keno" matches despite its small letter, the unknown one is dropped, and the
        // order is that of the configuration.
        Assert.Equal(["Keno", "Crash"], Run.Find("Posters/Row").Children.Select(static page => page.Name));
        MoreAppsItem keno = Run.Find("Row/Keno").Require<MoreAppsItem>();
        // Two errors, one for each of the two pages whose poster failed.
        Assert.Equal((UIStates.Retry, 2), (keno.State, Run.Errors.Count));
        _postersFail = false;
        Run.Tap("Keno/Retry");
        Run.Step(0.3);
        Assert.Equal(UIStates.Ready, keno.State);
        Assert.Empty(_opened);
    }
}
