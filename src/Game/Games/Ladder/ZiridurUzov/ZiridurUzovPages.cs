/*
 * Puts the game into particular situations for the gallery, without playing up to them. Some pages
 * open a menu or start a tutorial directly, while others rewrite the chances in the loaded
 * configuration and leave the hopping to the user. Those changes go through SetChances, which
 * affects only the first road at its first risk, so that combination has to be selected for them
 * to show.
 */
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Ladder.ZiridurUzov;

internal static class ZiridurUzovPages
{
    [GalleryPage("road-rabbit", App = OrvelApp.ZiridurUzov)]
    private static void Rabbit() => new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, 1).Raise();

    /// <summary>
    /// Shows the menu alone, with a sample amount: both callbacks are null, so neither answer
    /// reaches a machine.
    /// </summary>
    [GalleryPage("road-retry", App = OrvelApp.ZiridurUzov)]
    private static void Retry() => MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(
        Animals.All[0].FinishTemplate, onRejected: null, onRewardCompleted: null, "CR.FINISH.DESC_RESPAWN", [250]));

    [GalleryPage("road-tutorial", App = OrvelApp.ZiridurUzov)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("road-tutorial-board", App = OrvelApp.ZiridurUzov)]
    private static void BoardTutorial() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("road-tutorial-risk", App = OrvelApp.ZiridurUzov)]
    private static void RiskTutorial() => TutorialPages.Start(TutorialType.RiskSelection);

    [GalleryPage("road-hay", App = OrvelApp.ZiridurUzov)]
    private static void Hay() => SetChances(safeHop: 1, goldenHay: 1);

    /// <summary>Hop twice by hand to start the tutorial, which explains golden hay.</summary>
    [GalleryPage("road-tutorial-hay", App = OrvelApp.ZiridurUzov)]
    private static void HayTutorial()
    {
        // Certain hay and safe hops come first, so that the tutorial configured next finds a lane
        // to explain.
        Hay();
        GameConfigs.Instance.TutorialsConfig = new TutorialsConfig([new TutorialData(TutorialType.ZiridurUzovIronHay, true)]);
    }

    /// <summary>
    /// With a chance of 0 for golden hay as well, no lane is protected from the accident.
    /// </summary>
    [GalleryPage("road-lost", App = OrvelApp.ZiridurUzov)]
    private static void Lost() => SetChances(safeHop: 0, goldenHay: 0);

    private static void SetChances(float safeHop, float goldenHay)
    {
        // Changes the lane models in place, so the chances remain for later rounds that use this
        // configuration.
        foreach (LaneModel lane in ((ZiridurUzovModel)GameConfigs.Instance.MachineModel!).Roads[0].GetLanes(0))
        {
            lane.Probability = safeHop;
            lane.GoldenHayProbability = goldenHay;
        }
    }
}
