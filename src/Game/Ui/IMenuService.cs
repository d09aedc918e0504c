// Opens and closes menus.
namespace Orvel.Ui;

public interface IMenuService
{
    /// <summary>The menu on top, <see cref="MenuType.None"/> when none is open.</summary>
    MenuType CurrentMenu { get; }

    /// <summary>Shows the first menu.</summary>
    Task InitializeAsync(CancellationToken token = default);

    /// <summary>Menus are changing at the moment: hints, ads and popups of their own accord wait.</summary>
    bool IsNavigating { get; }

    /// <summary>Opens a menu, at once or behind the changes that are under way.</summary>
    void NavigateMenu(MenuType menuType, object? argument = null, bool closeCurrentMenu = false);

    void ReturnToPreviousMenu();

    void CloseAllMenus(MenuType? menuToNavigate = null, IReadOnlyCollection<MenuType>? exceptionMenus = null);

    /// <summary>A menu that exists already, or null.</summary>
    BaseMenu? GetMenu(MenuType menuType);
}
