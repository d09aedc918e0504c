/*
 * Registers gallery pages that show Zanthel in fixed situations. The passed and lost pages share
 * Step, which finds the machine in the scene and drives it without the menu, so no bet, timer or
 * payout takes part. The other pages start a tutorial or draw the poster.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Ladder.Zanthel;

internal static class ZanthelPages
{
    [GalleryPage("zanthel-passed", App = OrvelApp.Zanthel)]
    private static void Passed() => Step(1, isPassed: true);

    [GalleryPage("zanthel-lost", App = OrvelApp.Zanthel)]
    private static void Lost() => Step(2, isPassed: false);

    [GalleryPage("zanthel-boards", App = OrvelApp.Zanthel)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("zanthel-risks", App = OrvelApp.Zanthel)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);

    [GalleryPage("zanthel-poster", App = OrvelApp.Zanthel)]
    private static void Poster() => Scene.Root.Add(Make.Backdrop()).Add(Make.Drawing(Canyon.Poster));

    private static void Step(int lane, bool isPassed)
    {
        ZanthelMachine machine = Scene.Find<ZanthelMachine>()!;
        machine.StartGame();
        machine.SelectLane(lane);
        // Not awaited, because a page method returns at once; the machine's lifetime token ends
        // the animation with it.
        machine.PlayRockResolveAsync(machine.DecideRockLaneIndexes(isPassed), machine.Lifetime).Forget("a step for show");
    }
}
