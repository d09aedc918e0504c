/*
 * Puts the scene into fixed Keno situations for the gallery: one page plays a draw with set picks,
 * and the others each start a tutorial. The draw follows the order that KenoMachine needs: set up,
 * pick, decide the numbers, play.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.Keno;

internal static class KenoPages
{
    [GalleryPage("keno-draw", App = OrvelApp.Keno)]
    private static void Draw()
    {
        KenoMachine machine = Scene.Find<KenoMachine>()!;
        machine.Setup((KenoModel)GameConfigs.Instance.MachineModel!, segmentIndex: 0, boardIndex: 2, riskIndex: 1);
        // Uses the click handler, so the maximum applies and a number picked already would be
        // removed.
        foreach (int number in (int[])[3, 7, 12, 18, 21, 29, 34, 40])
            machine.OnNumberCellClicked(machine.NumberCells[number - 1]);
        machine.SelectWinningNumbers();
        machine.Play(machine.Lifetime).Forget("a draw");
    }

    [GalleryPage("keno-tutorial", App = OrvelApp.Keno)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("keno-tutorial-boards", App = OrvelApp.Keno)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("keno-tutorial-risks", App = OrvelApp.Keno)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);
}
