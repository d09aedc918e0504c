// Base class of the screens and popups that are opened by their menu type.
namespace Orvel.Ui;

public abstract class BaseMenu : UserInterface
{
    /// <summary>Whether the menu is a full screen, not a popup. When a full screen opens, the menus beneath it close.</summary>
    public bool IsRoot { get; init; }

    /// <summary>The screen that a popup belongs to. The popup is visible only while that screen is.</summary>
    public MenuType ParentMenu { get; init; } = MenuType.Main;

    public abstract MenuType MenuType { get; }

    public virtual void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    /// <summary>Called when Escape is pressed while this menu is on top. A popup with a question answers it with "no".</summary>
    public virtual void OnBackPressed() => ReturnPreviousMenu();

    public void RedirectToMoreApps() => MenuManager.Navigate(MenuType.MoreApps, closeCurrentMenu: true);
}
