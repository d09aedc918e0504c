// Base class of all menus: full screens and popups.
using Orvel.App.NativeTools;
using Orvel.Services.Notifications;

namespace Orvel.Ui;

public abstract class BaseMenu : UserInterface
{
    /// <summary>True for a full screen, which closes the menus below it; false for a popup.</summary>
    public bool IsRoot { get; init; }

    /// <summary>The screen that a popup belongs to and disappears with.</summary>
    public MenuType ParentMenu { get; init; } = MenuType.Main;

    public abstract MenuType MenuType { get; }

    public virtual void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    /// <summary>Called on Escape; a popup with a question answers it with "no".</summary>
    public virtual void OnBackPressed() => ReturnPreviousMenu();

    public void RedirectToMoreApps() => MenuManager.Navigate(MenuType.MoreApps, closeCurrentMenu: true);

    /// <summary>Opens a web page, or tells the player if that isn't possible.</summary>
    protected static void OpenLink(string address)
    {
        // Confirm the tap at once: the browser may take seconds, or open behind the game.
        bool isOpening = address.Length > 0 && NativeUtilsFactory.OpenUrl(address);
        InGameNotification.AddWithLocalizationUnique(isOpening ? "LINK.OPENED" : "LINK.FAILED", 3);
    }
}
