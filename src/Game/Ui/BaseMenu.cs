// A screen or popup that is opened by its menu type.
namespace Orvel.Ui;

public abstract class BaseMenu : UserInterface
{
    /// <summary>A root menu is a full screen: opening it closes the menus beneath.</summary>
    public bool IsRoot { get; init; }

    /// <summary>The menu on which a popup stands. It is seen only while that one is shown.</summary>
    public MenuType ParentMenu { get; init; } = MenuType.Main;

    public abstract MenuType MenuType { get; }

    public virtual void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    /// <summary>Escape was pressed while this menu was on top. A popup with a question answers it with "no" here.</summary>
    public virtual void OnBackPressed() => ReturnPreviousMenu();

    public void RedirectToMoreApps() => MenuManager.Navigate(MenuType.MoreApps, closeCurrentMenu: true);
}
