// Registers the menus that all mini-games have, such as the settings.
namespace Orvel.Ui.Shell;

/// <summary>
/// Hands over builders for four shared menus and for the settings button, rather than finished
/// objects.
/// </summary>
public static class ShellMenus
{
    public static void Register()
    {
        // The game is looked up when the boot screen is built, not at registration.
        MenuTemplates.Add(MenuType.Boot, static () => Boot.Build(GameConfigs.Instance.Game));
        MenuTemplates.Add(MenuType.Loading, LoadingMenu.Build);
        MenuTemplates.Add(MenuType.InfoBox, InfoBox.Build);
        MenuTemplates.Add(MenuType.Settings, SettingsMenu.Build);
        ScreenButtons.Add(MenuEntry.Settings, static () =>
            ScreenButtons.Entry("gear", "SCREEN.SETTINGS").Calls(static screen => screen.OnSettingsBtnClicked()));
    }
}
