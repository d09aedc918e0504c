/*
 * Registers gallery pages that show Rezi Zu in fixed states: a won series, a lost one, the poster
 * and two selection tutorials. Both toss pages go through one helper, which takes the machine from
 * the scene, sets it up with the configured model and awaits the scripted tosses in order. The
 * results are given by the page, so a page shows the same sides on each run.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Quick.ReziZu;

internal static class ReziZuPages
{
    [GalleryPage("rezi-zu-won", App = OrvelApp.ReziZu)]
    private static void Won() => TossAsync(coins: 2, areDead: [false, false, false]).Forget("a series");

    [GalleryPage("rezi-zu-lost", App = OrvelApp.ReziZu)]
    private static void Lost() => TossAsync(coins: 3, areDead: [false, true]).Forget("a lost series");

    [GalleryPage("rezi-zu-poster", App = OrvelApp.ReziZu)]
    private static void Poster() => Scene.Root.Add(Make.Backdrop()).Add(Make.Drawing(Square.Poster));

    [GalleryPage("rezi-zu-boards", App = OrvelApp.ReziZu)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("rezi-zu-risks", App = OrvelApp.ReziZu)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);

    private static async Task TossAsync(int coins, params bool[] areDead)
    {
        ReziZuMachine machine = Scene.Find<ReziZuMachine>()!;
        var model = (ReziZuModel)GameConfigs.Instance.MachineModel!;
        machine.Setup(model, coins - 1, 1);
        foreach ((int step, bool isDead) in areDead.Index())
        {
            await Frame.Delay(1, machine.Lifetime);
            // The call alternates, starting with tails. On the lost page, toss 1 calls heads and
            // is dead, so coin 0 lands on tails and the other two on heads.
            await machine.SpinAsync(SpinGame.Of(model, coins, isDead, isHead: step % 2 == 1), machine.Lifetime);
        }
    }
}
