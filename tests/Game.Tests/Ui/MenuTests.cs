/*
 * Checks how the menu manager opens, stacks, queues and closes menus. The constructor registers
 * templates that build a TestMenu, puts the manager into the scene and listens for menu changes.
 * The hooks of the test menus and the change event write into one list, so a test can compare the
 * exact order of both. Start must run first in each test: it initializes the manager, opens the
 * main menu and empties the list.
 */
using Orvel.Ui;

namespace Orvel.Game.Tests.Ui;

public sealed class MenuTests : IDisposable
{
    /// <summary>
    /// Fields are initialized from top to bottom, so the runtime is already running when the
    /// manager below is created.
    /// </summary>
    private readonly Runtime _runtime = Runtime.Start();
    private readonly List<string> _calls = [];
    private readonly List<string> _logged = [];
    private readonly MenuManager _manager = new() { ConstantMenus = [MenuType.Main] };

    public MenuTests()
    {
        // A level above the highest keeps expected errors out of the output; Written still reports
        // them, which is how they get into the list.
        Log.MinimumLevel = LogLevel.Exception + 1;
        Log.Written += entry => _logged.Add(entry.Text);
        Add(MenuType.Boot, root: true);
        Add(MenuType.Main, root: true);
        Add(MenuType.Leaderboard, root: true);
        foreach (MenuType popup in (MenuType[])[MenuType.Store, MenuType.Settings, MenuType.InfoBox])
            Add(popup, root: false);
        Scene.Root.Add(new SceneObject("Menus") { Components = { _manager } }.Stretch());
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change => _calls.Add($"{change.From} > {change.To}"));
    }

    public void Dispose()
    {
        // The level is static and would otherwise stay silenced for tests that run later.
        Log.MinimumLevel = LogLevel.Warning;
        _runtime.Dispose();
    }

    private sealed class TestMenu(MenuType type, List<string> calls) : BaseMenu
    {
        public override MenuType MenuType => type;
        public Action? Failing { get; init; }

        /// <summary>
        /// A failing menu throws before it is noted, so it leaves no entry. TrimEnd removes the
        /// blank that a null argument leaves behind.
        /// </summary>
        protected override void OnBeforeShow(object? param) { Failing?.Invoke(); calls.Add($"{type} before {param}".TrimEnd()); }
        protected override void OnAfterShow(object? param) => calls.Add($"{type} shown");
        protected override void OnAfterInAnimation(object? param) => calls.Add($"{type} ready");
        protected override void OnBeforeHide() => calls.Add($"{type} leaves");
        protected override void OnAfterHide() => calls.Add($"{type} hidden");
    }

    private void Add(MenuType type, bool root) => MenuTemplates.Add(type, () =>
    {
        var menu = new TestMenu(type, _calls) { IsRoot = root };
        return root ? MenuFrame.Screen(menu, new SceneObject("Backdrop")) : MenuFrame.Popup(menu);
    });

    /// <summary>
    /// Goes forward in small frames, because transitions spread over several of them and one large
    /// step would skip what happens in between.
    /// </summary>
    private void Steps(double seconds)
    {
        for (double time = 0; time < seconds; time += 0.02)
            _runtime.Step(0.02);
    }

    private void Start()
    {
        _manager.InitializeAsync().Forget();
        MenuManager.Navigate(MenuType.Main);
        Steps(0.1);
        _calls.Clear();
    }

    /// <summary>
    /// Follows the order of the scene, so a menu lying beneath comes before the one above it.
    /// </summary>
    private string[] Shown => [.. Scene.FindAll<BaseMenu>().Select(menu => menu.MenuType.ToString())];

    [Fact]
    public void APopupOpensOverTheMainMenuAndEscapeClosesIt()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings, "argument");
        // With no transition running, all this happens inside Navigate. Only "ready" has to wait
        // for the opening animation.
        Assert.Equal(["Settings before argument", "Settings shown", "Main > Settings"], _calls);
        Steps(0.4);
        Assert.Equal("Settings ready", _calls[^1]);
        Assert.Equal(["Main", "Settings"], Shown);

        _calls.Clear();
        _runtime.Input.PressKey("Escape");
        // The second press meets a popup that is already leaving and must not start another
        // closing, hence one set of entries below.
        _runtime.Input.PressKey("Escape");
        Steps(0.3);
        Assert.Equal(["Settings leaves", "Settings hidden", "Settings > Main"], _calls);
        _runtime.Input.PressKey("Escape");
        Steps(0.3);
        Assert.Equal(["Main"], Shown);
    }

    [Fact]
    public void ARootMenuClosesWhatLiesBeneathAndGoingBackShowsTheMainMenuAgain()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings);
        MenuManager.Navigate(MenuType.Store);
        Steps(0.3);
        MenuManager.Navigate(MenuType.Leaderboard);
        Steps(0.3);
        Assert.Equal(["Leaderboard"], Shown);

        // The two popups were closed together with the main menu, so going back leads to the main
        // menu and not to the store.
        MenuManager.ReturnPreviousMenu();
        Steps(0.3);
        Assert.Equal(["Main"], Shown);
        Assert.Equal(MenuType.Main, _manager.CurrentMenu);

        // Open the leaderboard and go straight back: only the main menu must be visible.
        MenuManager.Navigate(MenuType.Leaderboard);
        MenuManager.Navigate(MenuType.Main);
        Steps(0.3);
        Assert.Equal(["Main"], Shown);
    }

    [Fact]
    public void AMenuRequestedDuringATransitionOpensOnceAfterIt()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings);
        Steps(0.3);
        _calls.Clear();
        MenuManager.ReturnPreviousMenu();
        // Closing the settings is still under way, so these requests wait. The repeated one for
        // the store is merged, and the others open in the order they were asked for.
        MenuManager.Navigate(MenuType.Store);
        MenuManager.Navigate(MenuType.Store);
        MenuManager.Navigate(MenuType.InfoBox);
        Steps(0.5);
        Assert.Equal(["Settings > Main", "Main > Store", "Store > InfoBox"], _calls.Where(call => call.Contains('>')));

        // Closes only the menu on top, the info box; the store beneath it stays.
        MenuManager.Navigate(MenuType.Settings, closeCurrentMenu: true);
        Steps(0.5);
        Assert.Equal(["Main", "Store", "Settings"], Shown);
    }

    [Fact]
    public void AMissingOrBrokenMenuIsReportedAndBlocksNothing()
    {
        Start();
        MenuTemplates.Add(MenuType.Rating, () => MenuFrame.Popup(new TestMenu(MenuType.Rating, _calls)
        {
            Failing = () => throw new InvalidOperationException("broken"),
        }));
        MenuManager.Navigate(MenuType.Jackpot);
        MenuManager.Navigate(MenuType.Rating);
        // Neither the missing template nor the exception may leave the manager in a transition, or
        // the store would wait forever.
        Assert.False(_manager.IsNavigating);
        MenuManager.Navigate(MenuType.Store);
        Assert.Equal(["Main", "Store"], Shown);
        Assert.Contains(_logged, text => text.Contains("Jackpot"));
    }

    [Fact]
    public void GoingHomeClosesAScreenThatIsJustOpeningToo()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings);
        Steps(0.3);
        MenuManager.Navigate(MenuType.Leaderboard);
        Assert.True(_manager.IsNavigating);
        // The leaderboard is still opening here, so closing has to cover the running transition as
        // well as the menus already shown.
        MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
        Steps(0.5);
        Assert.Equal(["Main"], Shown);
        MenuManager.Navigate(MenuType.Store);
        MenuManager.Navigate(MenuType.Settings);
        // The settings may still be opening; they must go, while the two listed menus stay and the
        // store becomes current.
        MenuManager.CloseAllMenusBeforeNavigate(exceptionMenus: [MenuType.Main, MenuType.Store]);
        Steps(0.5);
        Assert.Equal(["Main", "Store"], Shown);
        Assert.Equal(MenuType.Store, _manager.CurrentMenu);
    }

    [Fact]
    public void APopupClosedWhileItOpensIsNeverReadyAfterItHasLeft()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings);
        Steps(0.02);
        _runtime.Input.PressKey("Escape");
        Steps(0.5);
        // Skips the three entries made on opening. The key came after a single frame, yet "ready"
        // is still reported before "leaves", so a menu sees its hooks in their usual order.
        Assert.Equal(["Settings ready", "Settings leaves", "Settings hidden", "Settings > Main"], _calls.Skip(3));
    }

    [Fact]
    public void AMenuThatIsAskedForFromAboveItselfStaysBeneath()
    {
        Start();
        MenuManager.Navigate(MenuType.Store);
        MenuManager.Navigate(MenuType.InfoBox);
        MenuManager.Navigate(MenuType.Store);
        Assert.Equal(MenuType.InfoBox, _manager.CurrentMenu);
        // The store is already open under the info box. Asking for it must not lift it, or the
        // menu seen on top would no longer be the current one.
        Assert.True(_manager.GetMenu(MenuType.InfoBox)!.Object.SiblingIndex > _manager.GetMenu(MenuType.Store)!.Object.SiblingIndex);
    }

    [Fact]
    public void APopupThatIsClosingAsTheGameEndsTellsNobody()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings);
        Steps(0.4);
        MenuManager.ReturnPreviousMenu();
        Steps(0.04);
        _calls.Clear();
        _runtime.Quit();
        // The popup is only 0.04 into its closing, and ending the runtime must not complete it.
        // Dispose of the test runs this a second time, so the runtime has to bear that.
        _runtime.Dispose();
        Assert.DoesNotContain("Settings > Main", _calls);
    }

    [Fact]
    public void ALeavingPopupAnswersNoMoreTaps()
    {
        Start();
        MenuManager.Navigate(MenuType.Settings);
        Steps(0.3);
        SceneObject settings = _manager.GetMenu(MenuType.Settings)!.Object;
        MenuManager.ReturnPreviousMenu();
        Assert.True(settings.Active);
        // The popup is still visible while it fades, but a tap on it now could trigger its buttons
        // a second time.
        Assert.False(settings.InteractableInTree);
        Steps(0.3);
        MenuManager.Navigate(MenuType.Settings);
        // The same object is shown again, so opening has to undo the block that closing put on it.
        Assert.True(settings.InteractableInTree);
    }
}
