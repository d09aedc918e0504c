/*
 * Starts single Plinko tutorials from gallery pages. Three pages start theirs at once, but the
 * slot page first waits until the machine is ready and fills up a bonus slot, because
 * `BasketWithAdsTutorial` looks for a slot whose charge is completed.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Plinko;

internal static class PlinkoTutorialPages
{
    [GalleryPage("plinko-tutorial-play")]
    private static void Play() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("plinko-tutorial-rows")]
    private static void Rows() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("plinko-tutorial-risk")]
    private static void Risk() => TutorialPages.Start(TutorialType.RiskSelection);

    [GalleryPage("plinko-tutorial-slot")]
    private static void Slot() => ChargeAsync(Scene.Find<BasePlinkoMachine>()!).Forget("a charged slot");

    private static async Task ChargeAsync(BasePlinkoMachine machine)
    {
        await Frame.Until(() => machine.IsReadyToUse, machine.Lifetime);
        Slot slot = machine.SlotController.SpawnedSlots.First(static slot => slot.BonusActive);
        // Must come before the start below, which needs a fully charged slot.
        slot.CurrentCharge = slot.ChargeableSlot!.ChargeCount;
        TutorialPages.Start(TutorialType.BasketWithAds);
    }
}
