/*
 * Puts Classic Tower into set situations for the gallery: climbs, the second-chance offer and
 * tutorials. The climb pages share one loop, which requests a tower and risk level, has the
 * machine in the scene decide its doors, and then clicks one door per row through the machine's
 * own click handler.
 */
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Ladder.ClassicTower;

internal static class ClassicTowerPages
{
    /// <summary>
    /// The dragon would wait in row 5, counted from 0, so a tower of five rows or fewer is climbed
    /// to the roof without meeting it.
    /// </summary>
    [GalleryPage("classic-tower-roof", App = OrvelApp.ClassicTower)]
    private static void Roof() => ClimbAsync(board: 0, gems: 5).Forget("a climb to the roof");

    [GalleryPage("classic-tower-dragon", App = OrvelApp.ClassicTower)]
    private static void Dragon() => ClimbAsync(board: 1, gems: 2).Forget("a climb to a dragon");

    /// <summary>
    /// Risk 4 is the last index a board can have, as boards hold at most five risks. Row 0 gives a
    /// gem and row 1 the dragon.
    /// </summary>
    [GalleryPage("classic-tower-highest", App = OrvelApp.ClassicTower)]
    private static void Highest() => ClimbAsync(board: 2, gems: 1, risk: 4).Forget("a climb in the highest tower");

    [GalleryPage("classic-tower-second-chance", App = OrvelApp.ClassicTower)]
    private static void SecondChance() => MenuManager.Navigate(
        MenuType.Finish,
        new FinishMenu.Args(Door.BuildSleepingDragon, onRejected: null, onRewardCompleted: null, "CLASSIC_TOWER.SECOND_CHANCE"));

    [GalleryPage("classic-tower-tutorial-floors", App = OrvelApp.ClassicTower)]
    private static void FloorsTutorial() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("classic-tower-tutorial-risk", App = OrvelApp.ClassicTower)]
    private static void RiskTutorial() => TutorialPages.Start(TutorialType.RiskSelection);

    // Plays a round: `gems` safe doors, then one with a dragon.
    private static async Task ClimbAsync(int board, int gems, int risk = 0)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, board).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, risk).Raise();
        ClassicTowerMachine machine = Scene.Find<ClassicTowerMachine>()!;
        // Decide now what's behind every door: the loop below must tell gems from dragons.
        machine.UpdateResultStrategy(DecisionType.Random);
        for (int row = 0; row <= gems && row < machine.TotalRowCount; row++)
        {
            // The next click needs a door to pick from, so wait until the machine offers some; the
            // wait is tied to the machine's lifetime.
            await Frame.Until(() => machine.PlayableCellCount > 0, machine.Lifetime);
            machine.OnCellClicked!(machine.PlayableCells.Find(cell => cell.IsBomb() == (row == gems))!, row);
        }
    }
}
