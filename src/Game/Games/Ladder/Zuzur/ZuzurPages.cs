/*
 * Opens Zuzur in chosen states for the gallery, without playing a round. The pages with gems and
 * mines use OpenAsync, which selects a board size and uncovers stones with given results on the
 * live wall; the others go straight to a menu or tutorial.
 */
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Ladder.Zuzur;

internal static class ZuzurPages
{
    [GalleryPage("zuzur-gems", App = OrvelApp.Zuzur)]
    private static void GemsFound() =>
        OpenAsync(risk: 1, Cell.Result.Gem, Cell.Result.Gem, Cell.Result.Gem).Forget("some gems");

    [GalleryPage("zuzur-mines", App = OrvelApp.Zuzur)]
    private static void MinesFound() =>
        OpenAsync(risk: 2, Cell.Result.Bomb, Cell.Result.ShieldedBomb, Cell.Result.Gem).Forget("some mines");

    [GalleryPage("zuzur-shield", App = OrvelApp.Zuzur)]
    private static void Shield() => MenuManager.Navigate(
        MenuType.Finish, new FinishMenu.Args(Stone.BuildShieldedMine, onRejected: null, onRewardCompleted: null, "ZUZUR.SHIELD"));

    [GalleryPage("zuzur-tutorial-mines", App = OrvelApp.Zuzur)]
    private static void MinesTutorial() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("zuzur-tutorial-size", App = OrvelApp.Zuzur)]
    private static void SizeTutorial() => TutorialPages.Start(TutorialType.RiskSelection);

    private static async Task OpenAsync(int risk, params Cell.Result[] results)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, risk).Raise();
        List<Cell> cells = Scene.Find<MineMachine>()!.ActiveCells;
        // Closes the stones first, since the preview between rounds leaves them open.
        cells.ForEach(static cell => cell.ResetCell(playAudio: false));
        // Opens places 7, 12 and 17, one after another. The remainder keeps them inside smaller
        // walls: with 9 stones they become 7, 3 and 8.
        foreach ((int index, Cell.Result result) in results.Index())
            await cells[(7 + 5 * index) % cells.Count].RevealAsync(result, isRevealedByUser: true);
    }
}
