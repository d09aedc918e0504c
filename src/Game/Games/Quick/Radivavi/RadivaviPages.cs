/*
 * Gallery pages that show Radivavi's poster, or bring the running game into a certain state. A
 * page that returns a SceneObject supplies the picture itself, while a void page names the app and
 * acts on it through events, menus or tutorials.
 */
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Quick.Radivavi;

internal static class RadivaviPages
{
    [GalleryPage("radivavi-five", App = OrvelApp.Radivavi)]
    private static void FiveCups()
    {
        // All three indexes count from 0, so 2 means the third entry. For the character it is the
        // last one, as Cup.Skins is 3.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 2).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, 2).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, 2).Raise();
    }

    [GalleryPage("radivavi-poster")]
    private static SceneObject Poster() => Make.Drawing(RadivaviPoster.Picture).With(Make.Icon("Radivavi/emblem", 200).At(0, -640));

    [GalleryPage("radivavi-remove-cup", App = OrvelApp.Radivavi)]
    private static void RemoveCup() => MenuManager.Navigate(MenuType.RemoveCup, new BaseRewardedFeatureMenu.Args(null, null));

    [GalleryPage("radivavi-multi-select", App = OrvelApp.Radivavi)]
    private static void MultiSelect() => MenuManager.Navigate(MenuType.MultiSelect, new BaseRewardedFeatureMenu.Args(null, null));

    [GalleryPage("radivavi-tutorial-balls", App = OrvelApp.Radivavi)]
    private static void BallsTutorial() => TutorialPages.Start(TutorialType.RiskSelection);
}
