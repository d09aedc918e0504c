/*
 * Gallery pages that show Tower Block in a chosen situation. The tower pages find the machine in
 * the scene and drop floors with results fixed in advance, without asking the model, while the
 * other two start a selection tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using GameState = Orvel.Games.Ladder.TowerBlock.TowerBlockMachine.GameState;

namespace Orvel.Games.Ladder.TowerBlock;

internal static class TowerBlockPages
{
    [GalleryPage("tower-block-won", App = OrvelApp.TowerBlock)]
    private static void Won() => BuildAsync(fallsAt: -1).Forget("a whole tower");

    [GalleryPage("tower-block-lost", App = OrvelApp.TowerBlock)]
    private static void Lost() => BuildAsync(fallsAt: 2).Forget("a floor that falls");

    [GalleryPage("tower-block-high", App = OrvelApp.TowerBlock)]
    private static void High()
    {
        TowerBlockMainMenu menu = Scene.Find<TowerBlockMainMenu>()!;
        // Takes the last board and the last risk. `Setup` also resets the machine, so it must come
        // before `Won` starts to play.
        menu.Machine.Setup(95, menu.GetMultipliers(menu.BoardOptionCount - 1, menu.RiskOptionCount - 1));
        Won();
    }

    [GalleryPage("tower-block-floors", App = OrvelApp.TowerBlock)]
    private static void Floors() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("tower-block-risks", App = OrvelApp.TowerBlock)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);

    private static async Task BuildAsync(int fallsAt)
    {
        TowerBlockMachine machine = Scene.Find<TowerBlockMachine>()!;
        machine.Play();
        // Stops at `Won` or `Lost`, and doesn't run at all if the machine wasn't ready to play.
        while (machine.CurrentState == GameState.Idle)
        {
            // The height before a drop is compared, so 2 makes the third floor fall, and -1
            // matches no height and lets the whole tower stand.
            machine.DropBlock(machine.TowerHeight != fallsAt);
            await Frame.Until(() => machine.CurrentState != GameState.BlockDropping, machine.Lifetime);
        }
    }
}
