// The header menu's achievements button; it first asks players to sign in.
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel.Services.Achievements;

public static class AchievementButton
{
    public static SceneObject Build()
    {
        SceneObject entry = ScreenButtons.Entry("medal-1", "SCREEN.ACHIEVEMENTS").Out(out Button button);
        button.Clicked = OnAchievementButtonClicked;
        return entry;
    }

    /// <summary>
    /// Checks the sign-in state at each click, so the same button works before and after signing
    /// in.
    /// </summary>
    public static void OnAchievementButtonClicked()
    {
        if (AchievementService.IsAuthenticated)
            AchievementsPanel.Open();
        else
            ShowAccountLinkingPopup();
    }

    /// <summary>
    /// Accepting only opens the achievements screen; its loading step then signs the player in. A
    /// rejection has no callback, so nothing here follows it.
    /// </summary>
    public static void ShowAccountLinkingPopup() => MenuManager.Navigate(MenuType.InfoBox,
        new InfoBox.Args(AchievementsPanel.Open, OnRejected: null, "GPGS.LINK.TITLE", "GPGS.LINK.DESCRIPTION", "GPGS.LINK.ACCEPT", "GPGS.LINK.REJECT"));
}
