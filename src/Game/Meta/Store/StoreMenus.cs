// Registers the popups in which the player can get gems.
using Orvel.Ui;

namespace Orvel.Meta.Store;

/// <summary>
/// Connects each menu type to the Build method that creates its popup, and adds the screen button
/// for the removal of ads; a menu type needs its entry here before MenuManager can open it from a
/// template.
/// </summary>
public static class StoreMenus
{
    public static void Register()
    {
        MenuTemplates.Add(MenuType.Store, StoreMenu.Build);
        MenuTemplates.Add(MenuType.RemoveAds, RemoveAdsMenu.Build);
        MenuTemplates.Add(MenuType.InsufficientBalance, InsufficientBalanceMenu.Build);
        ScreenButtons.Add(MenuEntry.RemoveAds, static () =>
            ScreenButtons.Entry("no-ads", "SCREEN.REMOVE_ADS", Look.Gold).Calls(static screen => screen.OnRemoveAdsBtnClicked()));
    }
}
