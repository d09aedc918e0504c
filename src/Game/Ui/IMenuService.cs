// Interface of the menu manager: opens and closes menus, and tells which one is on top.
namespace Orvel.Ui;

public interface IMenuService
{
    /// <summary>The menu on top, or <see cref="MenuType.None"/> if none is open.</summary>
    MenuType CurrentMenu { get; }

    Task InitializeAsync(CancellationToken token = default);

    /// <summary>True while menus open or close, which delays hints, ads and automatic popups.</summary>
    bool IsNavigating { get; }

    /// <summary>Opens a menu, after any menu transition that is still in progress.</summary>
    void NavigateMenu(MenuType menuType, object? argument = null, bool closeCurrentMenu = false);

    void ReturnToPreviousMenu();

    void CloseAllMenus(MenuType? menuToNavigate = null, IReadOnlyCollection<MenuType>? exceptionMenus = null);

    /// <summary>Returns a menu that has been built already, or null.</summary>
    BaseMenu? GetMenu(MenuType menuType);
}
