/*
 * Gallery pages show Forge in states that would otherwise take play to reach. The won and lost
 * pages drive the scene's ForgeMachine directly, so no bet or payout of ForgeMenu is involved. The
 * swords page draws its pictures on a backdrop of its own, and the others start a tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Ladder.Forge;

internal static class ForgePages
{
    [GalleryPage("forge-won", App = OrvelApp.Forge)]
    private static void Won() => StrikeAsync(successes: 5).Forget("a finished sword");

    [GalleryPage("forge-lost", App = OrvelApp.Forge)]
    private static void Lost() => StrikeAsync(successes: 3, breaksAfterwards: true).Forget("a broken sword");

    [GalleryPage("forge-swords", App = OrvelApp.Forge)]
    private static void Swords()
    {
        SceneObject page = Scene.Root.Add(Make.Backdrop());
        for (int i = 0; i < Sword.Metals.Count * Sword.Stages; i++)
        {
            (int risk, int step) = Math.DivRem(i, Sword.Stages);
            // Each risk gets a row and each step a column: steps 0 and 1 stand at x = -425 and
            // -255, risks 0 and 1 at y = 620 and 0.
            SceneObject sword = page.Add(Make.Drawing(Sword.PictureOf(risk, step), 0.72f).At(170 * step - 425, 620 - 620 * risk));
            sword.Rotation = -90;
        }
    }

    [GalleryPage("forge-tutorial", App = OrvelApp.Forge)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("forge-boards", App = OrvelApp.Forge)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("forge-risks", App = OrvelApp.Forge)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);

    private static async Task StrikeAsync(int successes, bool breaksAfterwards = false)
    {
        ForgeMachine machine = Scene.Find<ForgeMachine>()!;
        // The selected road needs at least this many lanes, because each success reads NextLane.
        // The failing strike afterwards doesn't read it.
        for (int strike = 0; strike < successes; strike++)
            await machine.ForgeAsync(isSuccess: true, machine.Lifetime);
        if (breaksAfterwards)
            await machine.ForgeAsync(isSuccess: false, machine.Lifetime);
    }
}
