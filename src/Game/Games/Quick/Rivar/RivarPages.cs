/*
 * Gallery pages that put Rivar into states which are hard to reach by playing. Most spin pages
 * only choose an element and a starting step for each ring, and SpinAsync does the rest on the
 * machine already in the scene. The other pages show the poster, open the hyper drive menu or
 * start a tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Quick.Rivar;

internal static class RivarPages
{
    [GalleryPage("rivar-black-hole", App = OrvelApp.Rivar)]
    private static void BlackHole() => SpinAsync(ElementType.Black, [4, 2, 3]).Forget("a black hole");

    [GalleryPage("rivar-instant-reward", App = OrvelApp.Rivar)]
    private static void InstantReward() => SpinAsync(ElementType.Red, [2, 1, 5]).Forget("an instant reward");

    [GalleryPage("rivar-long-rings", App = OrvelApp.Rivar)]
    private static void LongRings()
    {
        TwistMenu menu = Scene.Find<TwistMenu>()!;
        // The rings get their new steps before SpinAsync places the planets on them. Progress is
        // dropped, because it belonged to the previous steps.
        foreach ((Ring ring, RingModel model) in menu.Machine.Rings.Zip(menu.GetRisk(2, 2).Rings))
            ring.Configure(model, keepProgress: false);
        SpinAsync(ElementType.Green, [6, 5, 6]).Forget("the longest rings");
    }

    [GalleryPage("rivar-poster", App = OrvelApp.Rivar)]
    private static SceneObject Poster() => Make.Drawing(RivarPoster.Picture).With(Make.Icon("Rivar/emblem", 200).At(0, -640));

    [GalleryPage("rivar-hyper-drive", App = OrvelApp.Rivar)]
    private static void HyperDrive()
    {
        // Raised before the menu opens, so that the booster has been granted by then.
        new HyperDriveEarnedEvent(5).Raise();
        MenuManager.Navigate(MenuType.HyperDrive);
    }

    [GalleryPage("rivar-tutorial-boards", App = OrvelApp.Rivar)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    /// <summary>
    /// Places the planets, works out each ring's move for the element as in a normal turn, and
    /// plays the spin. The positions match the rings in order, innermost first.
    /// </summary>
    private static async Task SpinAsync(ElementType element, int[] positions)
    {
        TwistMachine machine = Scene.Find<TwistMachine>()!;
        // SetStep changes the ring's step at once and only the animation runs on, so the moves
        // below already count from these positions.
        foreach ((Ring ring, int position) in machine.Rings.Zip(positions))
            ring.ShowAsync(ring.SetStep(position), machine.Lifetime).Forget("a ring of the gallery");
        // Built as a list straight away, because SetStep moves the ring: a lazy query would move
        // it again each time it was read.
        List<RingStep>[] visited =
        [
            .. machine.Rings.Select(ring =>
                ring.SetStep(ring.CurrentStepIdx + TwistRules.GetMove(element, ring.ElementType, progressMultiplier: 1))),
        ];
        await machine.SpinAsync(new TwistHistoryEntry(element, visited), static () => { }, machine.Lifetime);
    }
}
