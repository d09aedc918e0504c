/*
 * Stages gallery scenes of Ice Fishing on the menu that is already in the scene. The three casts
 * share CastAsync, which plays one flight with a chosen risk, escape multiplier and optional
 * catch. The tutorial page just starts the play tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Nerve.IceFishing;

internal static class IceFishingPages
{
    [GalleryPage("ice-perch", App = OrvelApp.IceFishing)]
    private static void Perch() => CastAsync(risk: 0, escapePoint: 4.6f, catchAt: 1.3f).Forget("a cast");

    [GalleryPage("ice-salmon", App = OrvelApp.IceFishing)]
    private static void Salmon() => CastAsync(risk: 1, escapePoint: 1.6f, catchAt: null).Forget("a cast");

    [GalleryPage("ice-angler", App = OrvelApp.IceFishing)]
    private static void Angler() => CastAsync(risk: 2, escapePoint: 9, catchAt: 8).Forget("a cast");

    [GalleryPage("ice-tutorial", App = OrvelApp.IceFishing)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    private static async Task CastAsync(int risk, float escapePoint, float? catchAt)
    {
        FishingMainMenu menu = Scene.Find<FishingMainMenu>()!;
        FishingMachine machine = menu.Machine;
        FishingSigns signs = Scene.Find<FishingSigns>()!;
        FlightBoardModel board = menu.Model.ModelsByRisk[risk].Boards[^1];
        machine.UpdateConfig(menu.Model.VisualPhases, risk);
        signs.Setup(machine.Fish.Species);
        await Frame.Delay(1, menu.Lifetime);
        signs.ShowRunning(true);
        await machine.StartFishingAsync(board.CreateFlight(0) with { TargetMultiplier = escapePoint }, menu.Lifetime);
        // With catchAt null the comparison is false, so the salmon's wait lasts until CanCashOut
        // turns false. The angler is caught at 8, before its escape point of 9. Since either
        // condition can end the wait, CanCashOut is tested again before cashing out.
        await Frame.Until(() => !machine.CanCashOut || machine.MultiplierController.Value >= catchAt, menu.Lifetime);
        if (machine.CanCashOut)
            machine.Catch(machine.CashOut());
        await Frame.Until(() => machine.IsReadyToUse, menu.Lifetime);
        signs.ShowRunning(false);
    }
}
