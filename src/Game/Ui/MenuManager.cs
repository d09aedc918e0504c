// Opens, stacks and closes the menus, one transition at a time.
namespace Orvel.Ui;

/// <summary>
/// Turns requests for menus into transitions on one stack, whose top is the menu in front.
/// Navigation runs through NavigateAsync, ShowQueued and Open; IsNavigating guards it, and requests
/// that arrive meanwhile wait in the queue until the running transition drains it. Going back is
/// refused during a transition, and closing all menus waits for its end. A root menu clears the
/// stack down to the main menu, while a popup is pushed on top. Built menus stay in the cache for
/// reuse after they are hidden.
/// </summary>
public sealed class MenuManager : OrvelBehaviour, IMenuService
{
    public const string ResourcesMenuPath = "Templates/Menu";

    private readonly Dictionary<MenuType, BaseMenu> _cache = [];
    private readonly Stack<BaseMenu> _stack = new();
    private readonly Queue<(MenuType Type, object? Argument)> _navigationQueue = new();
    private MenuType _lastRootMenu = MenuType.None;
    private bool _hasQuit;

    public static IMenuService Service => ServiceManager.Get<IMenuService>();

    public MenuType InitialMenu { get; init; } = MenuType.Boot;

    /// <summary>Menus that are always available from <see cref="GetMenu"/>, even before they have been opened.</summary>
    public IReadOnlyCollection<MenuType> ConstantMenus { get; init; } = [MenuType.Main];

    public bool IsNavigating { get; private set; }

    public MenuType CurrentMenu
    {
        get
        {
            if (_stack.Count == 0)
                Log.Warning("Can not get current menu! There is no active menu.");
            return Top;
        }
    }

    private MenuType Top => _stack.TryPeek(out BaseMenu? top) ? top.MenuType : MenuType.None;

    public static void Navigate(MenuType menuType, object? argument = null, bool closeCurrentMenu = false) =>
        Service.NavigateMenu(menuType, argument, closeCurrentMenu);

    public static void ReturnPreviousMenu() => Service.ReturnToPreviousMenu();

    public static void CloseAllMenusBeforeNavigate(MenuType? menuToNavigate = null, IReadOnlyCollection<MenuType>? exceptionMenus = null) =>
        Service.CloseAllMenus(menuToNavigate, exceptionMenus);

    public Task InitializeAsync(CancellationToken token = default) => NavigateAsync(InitialMenu, argument: null, closeCurrentMenu: false);

    public void NavigateMenu(MenuType menuType, object? argument = null, bool closeCurrentMenu = false) =>
        NavigateAsync(menuType, argument, closeCurrentMenu).Forget($"opening {menuType}");

    public void ReturnToPreviousMenu() => ReturnPreviousMenuAsync().Forget("returning to the previous menu");

    /// <summary>
    /// Returns null for a menu that hasn't been built, unless it's constant; that one is built
    /// here, inactive and without entering the stack.
    /// </summary>
    public BaseMenu? GetMenu(MenuType menuType) =>
        _cache.GetValueOrDefault(menuType) ?? (ConstantMenus.Contains(menuType) ? GetOrBuild(menuType) : null);

    public void CloseAllMenus(MenuType? menuToNavigate = null, IReadOnlyCollection<MenuType>? exceptionMenus = null) =>
        CloseAllMenusAsync(menuToNavigate, exceptionMenus ?? []).Forget("closing all menus");

    protected override void OnCreated()
    {
        base.OnCreated();
        ServiceManager.Register<IMenuService>(this);
        BackKey.Add(GoBack);
    }

    protected override void OnQuitting() => _hasQuit = true;

    protected override void OnDestroyed()
    {
        BackKey.Remove(GoBack);
        ServiceManager.Unregister<IMenuService>(this);
    }

    private void GoBack()
    {
        if (!IsNavigating && _stack.TryPeek(out BaseMenu? top))
            top.OnBackPressed();
    }

    private async Task NavigateAsync(MenuType type, object? argument, bool closeCurrentMenu)
    {
        if (IsNavigating)
        {
            // Drops a request if an equal one already waits. Either way the task ends here, before
            // the menu has opened.
            if (!_navigationQueue.Contains((type, argument)))
                _navigationQueue.Enqueue((type, argument));
            return;
        }
        IsNavigating = true;
        try
        {
            // Read before a popup is closed, so that the event names that popup as the menu left.
            MenuType from = Top;
            if (closeCurrentMenu && _stack.Count > 1 && !_stack.Peek().IsRoot)
                await _stack.Pop().Hide(token: Lifetime);
            // Queued only after the hide, so requests made during it open first.
            _navigationQueue.Enqueue((type, argument));
            await ShowQueued(from);
        }
        finally
        {
            IsNavigating = false;
        }
    }

    // Opens the queued menus one after another, and skips those that can't be built.
    private async Task ShowQueued(MenuType from)
    {
        while (IsAlive && _navigationQueue.TryDequeue(out (MenuType Type, object? Argument) next))
        {
            try
            {
                // The starting menu changes only after a success: if A is in front, B fails and C
                // opens, the event reports A to C.
                if (!await Open(next.Type, next.Argument))
                    continue;
                RaiseMenuChanged(from, next.Type);
                from = Top;
            }
            catch (Exception error)
            {
                Log.Exception(error, $"opening {next.Type}");
            }
        }
    }

    private async Task<bool> Open(MenuType type, object? argument)
    {
        BaseMenu menu = GetOrBuild(type);
        // Escape closes the menu opened last, so don't move an older one in front of it.
        if (!menu.IsShowing || !_stack.Contains(menu))
            MoveToParent(menu);
        // A false result counts as failure only if the menu is hidden or already stacked. One that
        // is showing but not on the stack is still pushed, because going back couldn't reach it
        // otherwise.
        if (!await menu.Show(argument, Lifetime) && (_stack.Contains(menu) || !menu.IsShowing))
            return false;
        if (menu.IsRoot)
        {
            _lastRootMenu = type;
            await HideMenusBeneath(menu);
        }
        _stack.Push(menu);
        return true;
    }

    // Closes the menus below a full-screen one, but only hides the main menu.
    private Task HideMenusBeneath(BaseMenu opened)
    {
        List<Task> hides = [];
        while (_stack.TryPeek(out BaseMenu? top))
        {
            // Tested before the main menu, because that may itself be the one being opened and
            // mustn't be hidden. Popping it here keeps Open's push from adding it twice.
            if (top == opened)
            {
                _stack.Pop();
                break;
            }
            hides.Add(top.Hide(token: Lifetime));
            // The main menu stays on the stack: with a popup over Main, opening a root menu G
            // leaves Main and G, so going back finds Main again.
            if (top.MenuType == MenuType.Main)
                break;
            _stack.Pop();
        }
        return Task.WhenAll(hides);
    }

    // Raises the event, except while the game quits, because its listeners may be destroyed by then.
    private void RaiseMenuChanged(MenuType from, MenuType to)
    {
        if (!_hasQuit)
            new MenuChangedEvent { From = from, To = to }.Raise();
    }

    private async Task ReturnPreviousMenuAsync()
    {
        if (IsNavigating || _stack.Count <= 1)
            return;
        BaseMenu current = _stack.Pop();
        if (current.IsRoot)
        {
            // Removed as well, because NavigateAsync pushes it again when it reopens it with
            // LatestParams.
            BaseMenu beneath = _stack.Pop();
            await NavigateAsync(beneath.MenuType, beneath.LatestParams, closeCurrentMenu: false);
            // Keep the closing screen in front, so that its animation stays visible.
            current.Object.MoveToFront();
        }
        // Set here too, as NavigateAsync clears it at its end; requests made during the hide are
        // queued and opened afterwards.
        IsNavigating = true;
        try
        {
            await current.Hide(token: Lifetime);
            RaiseMenuChanged(current.MenuType, _lastRootMenu);
            if (_navigationQueue.Count > 0)
                await ShowQueued(Top);
        }
        finally
        {
            IsNavigating = false;
        }
    }

    private async Task CloseAllMenusAsync(MenuType? menuToNavigate, IReadOnlyCollection<MenuType> exceptionMenus)
    {
        // Wait, so that a menu that is just opening is closed, too.
        await Frame.Until(() => !IsNavigating, Lifetime);
        BaseMenu[] open = [.. _stack];
        _stack.Clear();
        // The array runs from top to bottom, so it's reversed to keep the order: of A, B, C with C
        // on top, keeping A and C pushes A, then C.
        foreach (BaseMenu menu in open.Reverse().Where(menu => exceptionMenus.Contains(menu.MenuType)))
            _stack.Push(menu);
        // Not awaited, so the next menu can start to open while these are still closing.
        foreach (BaseMenu menu in open.Except(_stack))
            menu.Hide(token: Lifetime).Forget();
        if (menuToNavigate is { } next)
            NavigateMenu(next);
    }

    private BaseMenu GetOrBuild(MenuType type)
    {
        if (_cache.TryGetValue(type, out BaseMenu? menu))
            return menu;
        // Throws if no template is registered; during navigation, ShowQueued logs that and goes on
        // with the next request.
        menu = MenuTemplates.Build(type);
        _cache.Add(type, menu);
        // Add the menu while it's still active, so that it initialises before its opening animation.
        Object.Add(menu.Object);
        menu.Object.Active = false;
        return menu;
    }

    private void MoveToParent(BaseMenu menu)
    {
        SceneObject parent = Object;
        if (!menu.IsRoot)
        {
            // The parent is only looked up, not built: if it isn't in the cache, the popup goes
            // under the manager's own object.
            if (_cache.TryGetValue(menu.ParentMenu, out BaseMenu? parentMenu))
                parent = parentMenu.Object;
            else
                Log.Error($"Parent menu not found for {menu.MenuType}");
        }
        menu.Object.SetParent(parent);
        menu.Object.MoveToFront();
    }
}
