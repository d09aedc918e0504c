// Base class of the screens and popups that are opened by their menu type.
namespace Orvel.Ui;

public abstract class BaseMenu : UserInterface
{
    /// <summary>True for a full screen, which replaces the open menus; false for a popup, which opens on top of them.</summary>
    public bool IsRoot { get; init; }

    /// <summary>The screen that a popup belongs to and disappears with.</summary>
    public MenuType ParentMenu { get; init; } = MenuType.Main;

    public abstract MenuType MenuType { get; }

    public virtual void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    /// <summary>Called on Escape; a popup with a question answers it with "no".</summary>
    public virtual void OnBackPressed() => ReturnPreviousMenu();

    public void RedirectToMoreApps() => MenuManager.Navigate(MenuType.MoreApps, closeCurrentMenu: true);
}
